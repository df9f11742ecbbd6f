import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { globalStyles } from '@/core/ui/globalStyles';
import { tapOnGround } from '@/core/ui/modals/tapOnGround';
import { normalize } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { LabelWheel, type LabelRowProps, type LabelWheelProps } from './LabelWheel';

/** How far from the middle, as a share of the wheel's reach, a row is still bold. */
const IN_THE_MIDDLE = 0.1;

/** Both faces are mounted and only their opacity changes, so scrolling renders nothing. */
function FadingRow({ item: { label, reach }, index, position, onPress }: LabelRowProps) {
  const bold = useAnimatedStyle(() => {
    const away = Math.abs(position.get() - index) / reach;
    return { opacity: away < IN_THE_MIDDLE ? 1 - away : 0 };
  });
  const regular = useAnimatedStyle(() => {
    const away = Math.abs(position.get() - index) / reach;
    return { opacity: away < IN_THE_MIDDLE ? 0 : Math.max(1 - away, 0) };
  });
  return (
    <View aria-hidden {...tapOnGround(onPress)} style={globalStyles.fill}>
      <Animated.View style={[styles.face, regular]}>
        <MyTextSm autolink={false} numberOfLines={1}>
          {label}
        </MyTextSm>
      </Animated.View>
      <Animated.View style={[styles.face, bold]}>
        <MyTextBold autolink={false} numberOfLines={2} style={styles.chosen}>
          {label}
        </MyTextBold>
      </Animated.View>
    </View>
  );
}

interface VereriziFlatListPickerProps extends Omit<LabelWheelProps, 'onDrag'> {
  listHeaderComponent?: ReactNode;
  listFooterComponent?: ReactNode;
  /** Lets a scrolling parent hold still while the wheel is dragged. */
  setParentScrollEnabled?: (isEnabled: boolean) => void;
}

/** A wheel for a list of labelled choices. */
export const VereriziFlatListPicker = ({
  listHeaderComponent,
  listFooterComponent,
  setParentScrollEnabled,
  ...props
}: VereriziFlatListPickerProps) => (
  <View>
    {listHeaderComponent}
    <LabelWheel {...props} Row={FadingRow} onDrag={isDragging => setParentScrollEnabled?.(!isDragging)} />
    {listFooterComponent}
  </View>
);

const styles = StyleSheet.create({
  face: { ...globalStyles.absoluteFill, ...globalStyles.center },
  // Two lines fit into a row.
  chosen: { textAlign: 'center', lineHeight: normalize(19) },
});
