/*
 * Lays out the row of round icon buttons under a QR code. QrActionRow is the padded horizontal
 * container, and the QrAction items placed in it share its width equally. ShareChannelBottomSheet
 * fills such a row with its save, copy and share actions.
 */
import type { LucideIcon } from 'lucide-react-native';
import { StyleSheet, View } from 'react-native';
import type { ViewProps, ViewStyle } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { styled } from '@/core/ui/layout/styled';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

export const QrActionRow = styled<ViewProps, ViewStyle>(View, {
  flexDirection: 'row',
  paddingHorizontal: Spacing.md,
  paddingBottom: Spacing.md,
});

interface QrActionProps {
  Icon: LucideIcon;
  label: string;
  /**
   * Goes to the touchable and also fades the whole action to an opacity of 0.4.
   */
  disabled?: boolean;
  /**
   * May be async: the result is thrown away, so the handler has to deal with its own failures.
   */
  onPress: () => unknown;
}

/** Something to do with a QR code: an icon in a circle, with its label below. */
export function QrAction({ Icon, label, disabled, onPress }: QrActionProps) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      disabled={disabled}
      style={[styles.action, disabled && styles.off]}
      onPress={() => void onPress()}
    >
      <View style={[styles.circle, { borderColor: color.interface[30] }]}>
        <Icon size={normalize(22)} color={color.text[80]} strokeWidth={1.8} />
      </View>
      <MyTextXs style={styles.label}>{label}</MyTextXs>
    </MyTouchableOpacity>
  );
}

/**
 * Half of this side is the corner radius, which turns the square into a circle.
 */
const CIRCLE = normalize(48);

const styles = StyleSheet.create({
  action: { flex: 1, alignItems: 'center', gap: Spacing.xls },
  off: { opacity: 0.4 },
  circle: { ...globalStyles.center, width: CIRCLE, height: CIRCLE, borderRadius: CIRCLE / 2, borderWidth: 1 },
  label: { textAlign: 'center' },
});
