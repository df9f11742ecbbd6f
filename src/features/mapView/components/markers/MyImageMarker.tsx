/*
 * Draws a picture on the map in a white frame that grows with the zoom, plus a video icon and, for
 * a cluster, a count. The zoom arrives as a shared value that the animated style reads, so
 * resizing needs no render. Unlike the other markers, a cluster keeps the look of a single
 * picture.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming, type SharedValue } from 'react-native-reanimated';
import type { Position } from '@/core/platform/position/types';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { AbsoluteVideoIcon } from '@/core/ui/media/AbsoluteVideoIcon';
import { normalize, RadiusSizes } from '@/core/ui/sizes';
import { MapMarkerView } from '../MapView';
import { CountBadge } from './MarkerFrame';
import { MarkerImage } from './MarkerImage';

const MIN_SIZE = normalize(60);
const MAX_SIZE = normalize(80);

interface MyImageMarkerProps {
  coordinate: Position;
  url?: string;
  /** Shown before `url`. */
  imageBase64?: string | null;
  /**
   * The badge appears from 2 upward; 0 and 1 look alike.
   */
  totalPoints?: number;
  /** 0 at the map's smallest zoom, 1 at the largest. */
  scaleShared: SharedValue<number>;
  label: string;
  onPressed: () => void;
}

export function MyImageMarker(props: MyImageMarkerProps) {
  const { coordinate, url, imageBase64, totalPoints = 0, scaleShared, label, onPressed } = props;
  // Goes evenly from the smallest to the largest side: before `normalize`, 0 gives 60, 0.5 gives
  // 70 and 1 gives 80. The timing starts from the side the frame has at that moment, so a change
  // of zoom doesn't make it jump.
  const size = useAnimatedStyle(() => {
    const side = withTiming(MIN_SIZE + (MAX_SIZE - MIN_SIZE) * scaleShared.get(), { duration: 150 });
    return { width: side, height: side };
  }, [scaleShared]);
  // `isLive` holds for a cluster too, as that also has a picture to load and a changing size.
  return (
    <MapMarkerView position={coordinate} label={label} onPress={onPressed} isLive>
      <View style={styles.area}>
        <Animated.View style={[styles.frame, size]}>
          <MarkerImage
            source={{ uri: imageBase64 || url }}
            containerStyle={globalStyles.absoluteFill}
            style={styles.picture}
            resizeMode="cover"
            errorImage={<ErrorImageDefault />}
          />
          <AbsoluteVideoIcon url={url} iconSize={normalize(40)} />
        </Animated.View>
        {totalPoints > 1 && <CountBadge count={totalPoints} />}
      </View>
    </MapMarkerView>
  );
}

/**
 * The frame cuts the picture to its round corners, and would cut the badge as well; that is why
 * the badge lies beside the frame, in the padded area.
 */
const styles = StyleSheet.create({
  area: { padding: normalize(10) },
  frame: {
    ...globalStyles.shadow,
    overflow: 'hidden',
    borderWidth: normalize(2),
    borderColor: 'white',
    borderRadius: RadiusSizes.md,
    backgroundColor: 'white',
  },
  picture: { width: '100%', height: '100%' },
});
