/*
 * Draws a white icon as a button that can be touched a little beyond its edges. Other touchable
 * props are passed on after the defaults, so a caller can replace `activeOpacity` or `hitSlop`,
 * while `style` is merged last and wins over the dimming of a disabled button.
 */
import type { LucideIcon } from 'lucide-react-native';
import type { ComponentType } from 'react';
import { StyleSheet, type TouchableOpacityProps } from 'react-native';
import { HitArea } from '@/core/ui/buttons/HitArea';
import { TouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';

interface IconButtonProps extends TouchableOpacityProps {
  Icon: LucideIcon;
  label: string;
  size?: number;
  /** By default quick presses all count, as for a few steps of undo. */
  TouchableComponent?: ComponentType<TouchableOpacityProps>;
}

/**
 * Four more on each side: a button 36 wide takes touches over 44. `hitSlop` and `HitArea` share
 * these numbers so that both describe the same area.
 */
const SLOP = { top: 4, bottom: 4, left: 4, right: 4 };

/** A bare icon on the editor's dark ground. */
export const IconButton = ({
  Icon,
  label,
  size = normalize(22),
  TouchableComponent = TouchableOpacity,
  disabled,
  style,
  ...props
}: IconButtonProps) => (
  <TouchableComponent
    role="button"
    aria-label={label}
    disabled={disabled}
    hitSlop={SLOP}
    activeOpacity={0.6}
    {...props}
    style={[styles.button, disabled && styles.disabled, style]}
  >
    <HitArea slop={SLOP} />
    <Icon size={size} color="white" />
  </TouchableComponent>
);

const styles = StyleSheet.create({
  button: { ...globalStyles.center, width: normalize(36), height: normalize(36), borderRadius: normalize(8) },
  disabled: { opacity: 0.35 },
});
