import type { LucideIcon } from 'lucide-react-native';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface FormRowProps {
  Icon: LucideIcon;
  /** The colour of the icon. */
  accent?: string;
  /** Without it the row only shows its value. */
  onPress?: () => void;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  'aria-label'?: string;
}

/** A value of the form that is chosen on another screen. */
export function FormRow({ Icon, accent, onPress, children, style, ...props }: FormRowProps) {
  const { color } = useTheme();
  return (
    <MyPressable
      {...props}
      role={onPress ? 'button' : 'group'}
      disabled={!onPress}
      onPress={onPress}
      style={[styles.row, { backgroundColor: color.interface[20], borderColor: color.interface[30] }, style]}
    >
      <Icon size={normalize(20)} color={accent ?? color.primary} />
      <View style={globalStyles.fill}>{children}</View>
      {onPress && <ChevronRight size={normalize(18)} color={color.interface[40]} />}
    </MyPressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xsm,
    minHeight: normalize(48),
    paddingVertical: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
  },
});
