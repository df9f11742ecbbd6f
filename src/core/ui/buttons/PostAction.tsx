/*
 * Shows an icon that can be pressed, with a formatted count beside it when there is something to
 * count. The same count is added to the accessible name, so that what is seen and what is read out
 * agree.
 */
import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { formatNumber } from '@/core/utils/number';
import { normalize, Spacing } from '../sizes';
import { MyTextSm } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { hitSlop } from './hitSlop';
import { MyTouchableOpacity } from './touchables';

export interface PostActionIconProps {
  size: number;
  color: string;
}

interface PostActionProps {
  /**
   * Gets its size and colour from the button, so a component with a fixed look would ignore
   * `iconSize` and `fillColor`.
   */
  Icon: ComponentType<PostActionIconProps>;
  /**
   * A missing total counts as 0 and shows no number.
   */
  total?: number;
  onPressed?: () => void;
  /**
   * Used as given, while the default of 24 is scaled by `normalize`. Callers must scale their own
   * value.
   */
  iconSize?: number;
  fillColor?: string;
  style?: StyleProp<ViewStyle>;
  'aria-label': string;
  'aria-pressed'?: boolean;
}

/** An icon button below a post, followed by its count once that is above 0. */
export function PostAction({ Icon, total = 0, onPressed, iconSize, fillColor, style, ...aria }: PostActionProps) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      {...aria}
      // What stands in a button must be part of its name.
      aria-label={total > 0 ? `${aria['aria-label']} ${formatNumber(total)}` : aria['aria-label']}
      hitSlop={hitSlop}
      style={[styles.button, style]}
      onPress={() => onPressed?.()}
    >
      <Icon size={iconSize ?? normalize(24)} color={fillColor ?? color.text[80]} />
      {total > 0 && <MyTextSm>{formatNumber(total)}</MyTextSm>}
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({ button: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs } });
