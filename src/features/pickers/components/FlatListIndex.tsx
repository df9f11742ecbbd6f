/*
 * Gives the label wheel the look of a turning drum and lets one text replace the label of zero.
 * LabelWheel does the scrolling, settling and announcing; the row drawn here only derives its look
 * from the wheel's moving position.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { clamp, useAnimatedStyle } from 'react-native-reanimated';
import { globalStyles } from '@/core/ui/globalStyles';
import { tapOnGround } from '@/core/ui/modals/tapOnGround';
import { FontSizes } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { LabelWheel, type LabelRowProps, type LabelWheelProps } from './LabelWheel';

/** Turns away from the reader as it leaves the middle, as on a drum. */
function DrumRow({ item: { label, reach }, index, position, onPress }: LabelRowProps) {
  const turned = useAnimatedStyle(() => {
    // Zero in the middle and 1 or -1 once faded out. With three visible rows `reach` is 2, so a
    // neighbour of the middle row gets 0.5: half opacity, a 45 degree turn and a scale of 0.95.
    const away = clamp((position.get() - index) / reach, -1, 1);
    return {
      opacity: 1 - Math.abs(away),
      transform: [
        { perspective: (reach - 1) * 100 },
        { rotateX: `${90 * away}deg` },
        { scale: 1 - 0.1 * Math.abs(away) },
      ],
    };
  });
  return (
    <View aria-hidden {...tapOnGround(onPress)} style={globalStyles.fill}>
      <Animated.View style={[globalStyles.fill, globalStyles.center, turned]}>
        <MyTextBold autolink={false} numberOfLines={1} style={styles.label}>
          {label}
        </MyTextBold>
      </Animated.View>
    </View>
  );
}

/** The wheel of hours, minutes or numbers. `zeroTitle` replaces the label of 0. */
export function FlatListIndex({ data, zeroTitle, ...props }: LabelWheelProps & { zeroTitle?: string }) {
  // The match is strict, so an entry whose value is the text "0" keeps its label. Entries are
  // copied and never dropped, which keeps the reported indexes valid for the caller's `data`.
  const entries = data.map(entry => (zeroTitle && entry.value === 0 ? { ...entry, label: zeroTitle } : entry));
  return <LabelWheel {...props} data={entries} Row={DrumRow} />;
}

const styles = StyleSheet.create({ label: { fontSize: FontSizes.xxsl, textAlign: 'center' } });
