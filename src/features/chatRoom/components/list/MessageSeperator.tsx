import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getDayChatDisplay } from '@/core/utils/dates';
import { useByClock } from '@/core/utils/hooks/useClock';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { getChipDate } from '../../functions/messageRows';

function Chip({ label, ink, fill }: { label: string; ink: string; fill: string }) {
  const line = <View style={[styles.line, { backgroundColor: fill }]} />;
  return (
    <View style={styles.chip}>
      {line}
      <View style={[styles.pill, { backgroundColor: fill }]}>
        <MyTextXs autolink={false} style={{ color: ink }}>
          {label}
        </MyTextXs>
      </View>
      {line}
    </View>
  );
}

function MessageDay({ date }: { date: Date }) {
  // The label is in the app's language.
  useTranslation();
  const { color } = useTheme();
  // In a room that stays open overnight, "Today" becomes "Yesterday".
  const label = useByClock(() => getDayChatDisplay(date));
  return <Chip label={label} ink={color.text[125]} fill={color.chat.line_date} />;
}

function ReadUpToHere() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return <Chip label={t('title_chat_section_unread')} ink={color.primaryContrast} fill={color.primary} />;
}

interface MessageSeperatorProps {
  message: ChatMessage;
  previousMessage: ChatMessage;
  /** The person had read up to `previousMessage` when the room opened. */
  isFirstUnread: boolean;
}

/** What stands between two messages: the chip of a new day, and the mark where the unread ones begin. */
export function MessageSeperator({ message, previousMessage, isFirstUnread }: MessageSeperatorProps) {
  const date = getChipDate(previousMessage, message);
  return (
    <>
      {date && <MessageDay date={date} />}
      {isFirstUnread && <ReadUpToHere />}
    </>
  );
}

const styles = StyleSheet.create({
  chip: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  line: { flex: 1, height: 1 },
  pill: { flexShrink: 1, borderRadius: normalize(12), paddingHorizontal: Spacing.sm, paddingVertical: Spacing.xxxs },
});
