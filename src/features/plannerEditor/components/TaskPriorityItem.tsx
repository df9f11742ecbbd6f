import type { StyleProp, ViewStyle } from 'react-native';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MOBILE_WIDTH, normalize, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';

interface TaskPriorityItemProps {
  /** The letter of the level. */
  priority?: string | null;
  backgroundColor?: string | null;
  titleColor?: string | null;
  /** Without it the chip is only a picture. */
  onPress?: () => void;
  /** Ignored. */
  index?: number;
  /** Replaces the size and the margins. */
  containerStyle?: StyleProp<ViewStyle>;
  isSelected?: boolean;
  /** What the level means, for screen readers. */
  'aria-label'?: string;
}

/** Six of them fill a phone's width. */
const SIZE = Math.min(SCREEN_WIDTH, MOBILE_WIDTH) / 6 - Spacing.md;
const USUAL_SIZE: ViewStyle = { width: SIZE, marginHorizontal: normalize(8) };

/** A round chip with the letter of a priority. */
export function TaskPriorityItem(props: TaskPriorityItemProps) {
  const { priority, backgroundColor, titleColor, onPress, isSelected, containerStyle = USUAL_SIZE } = props;
  return (
    <MyTouchableOpacity
      role={onPress ? 'radio' : 'img'}
      aria-checked={onPress && !!isSelected}
      aria-label={props['aria-label'] ?? priority ?? undefined}
      disabled={!onPress}
      onPress={onPress}
      {...spaceKey(onPress)}
      style={[
        globalStyles.center,
        { aspectRatio: 1, borderRadius: SIZE, backgroundColor: backgroundColor ?? undefined },
        containerStyle,
      ]}
    >
      <MyTextBold
        autolink={false}
        style={{
          fontSize: normalize(36),
          lineHeight: normalize(40),
          marginTop: 0,
          paddingBottom: 0,
          color: titleColor ?? undefined,
        }}
      >
        {priority}
      </MyTextBold>
    </MyTouchableOpacity>
  );
}
