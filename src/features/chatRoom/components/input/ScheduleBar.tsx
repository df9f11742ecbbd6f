/*
 * Shows the time for which a message is scheduled, as a button that lets the caller change it,
 * followed by one that removes it. It keeps no state: the date comes in as a prop and both presses
 * go back to the caller. When locked, it only displays the time.
 */
import Clock from 'lucide-react-native/icons/clock';
import ClockFading from 'lucide-react-native/icons/clock-fading';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmmE } from '@/core/utils/dates';

interface ScheduleBarProps {
  date: Date;
  /** While a text is edited, its time can't be changed. */
  isLocked: boolean;
  /**
   * Called by a press on the time, which is disabled while the bar is locked.
   */
  onPress: () => void;
  /**
   * Its button isn't rendered at all while the bar is locked.
   */
  onClose: () => void;
}

export function ScheduleBar({ date, isLocked, onPress, onClose }: ScheduleBarProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Ink and icon follow the same flag, so a locked time looks muted as well as being disabled.
  const ink = isLocked ? color.text[60] : color.primary;
  const Icon = isLocked ? ClockFading : Clock;
  return (
    <View style={styles.bar}>
      <MyTouchableOpacity disabled={isLocked} onPress={onPress} style={styles.time}>
        <Icon size={normalize(18)} color={ink} />
        <MyTextMediumSm autolink={false} numberOfLines={1} style={{ color: ink }}>
          {formatDateMMDDYYYYHHmmE(date)}
        </MyTextMediumSm>
      </MyTouchableOpacity>
      {!isLocked && (
        <MyIconButton
          aria-label={t('label_chat_cancel_schedule')}
          icon={<X size={normalize(20)} color={color.text[60]} />}
          onPress={onClose}
        />
      )}
    </View>
  );
}

/**
 * The time takes all the width that is left, so the whole bar up to the close button can be
 * pressed.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, paddingHorizontal: Spacing.md },
  time: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, paddingVertical: Spacing.xs },
});
