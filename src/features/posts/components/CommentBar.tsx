import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MarkupText } from '@/core/i18n/format';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { LineSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/** Says whom a comment answers. Its children are the button that takes this back. */
export const ReplyBanner = ({ text, children }: { text: MarkupText; children: ReactNode }) => (
  <View style={styles.banner}>
    <MyTextXsGray markup={text} numberOfLines={1} style={styles.bannerText} />
    {children}
  </View>
);

interface CommentBarProps {
  banner?: ReactNode;
  /** What stands before the send button: the field, and perhaps a like button. */
  children: ReactNode;
  canSend: boolean;
  onSend: () => void;
}

/** The frame of the bars in which comments are written. */
export function CommentBar({ banner, children, canSend, onSend }: CommentBarProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={[styles.bar, { borderColor: color.text[20], backgroundColor: color.background.primary }]}>
      {banner}
      <View style={styles.row}>
        {children}
        <MyIconButton
          aria-label={t('btn_reaction_bottom_sheet_send')}
          disable={!canSend}
          icon={<SendHorizontal size={normalize(24)} color={canSend ? color.primary : color.interface[40]} />}
          onPress={onSend}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs, borderTopWidth: LineSizes.xs },
  banner: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xls },
  bannerText: { flexShrink: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
});
