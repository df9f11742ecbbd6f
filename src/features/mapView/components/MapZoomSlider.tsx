/*
 * Draws a vertical zoom control: a plus button, a track with a thumb, and a minus button. The zoom
 * is kept twice, as React state and as the thumb's offset in a shared value, and the two have to
 * be changed together. Buttons and keys go through `step`, drags through `drag`, and both report
 * to `onZoomChange`. A zoom that comes from the map enters through the ref and isn't reported
 * back, which keeps map and slider from answering each other in a circle.
 */
import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import { useImperativeHandle, useState, type Ref } from 'react';
import { PanResponder, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { stepKeys } from '@/core/ui/controls/stepKeys';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { clampZoom, offsetOfZoom, zoomAtOffset } from '../functions/zoomTrack';

/**
 * Track length for one zoom level, before `normalize`: from 3 to 20 there are 17 levels, which
 * makes 170.
 */
const LEVEL_HEIGHT = 10;
const THUMB = normalize(20);
const STEP = { duration: 150 };

export interface ZoomSliderHandle {
  /** Tells the slider the map's zoom. False if it stands there already. */
  onSetZoom(zoom: number): boolean;
}

interface MapZoomSliderProps {
  ref?: Ref<ZoomSliderHandle>;
  initialZoom?: number;
  minZoom?: number;
  maxZoom?: number;
  /** With each press and each step of a drag, also if the zoom stays the same. */
  onZoomChange: (zoom: number) => void;
}

export function MapZoomSlider({ ref, initialZoom = 15, minZoom = 3, maxZoom = 20, onZoomChange }: MapZoomSliderProps) {
  const { t } = useTranslation();
  const height = normalize(LEVEL_HEIGHT * (maxZoom - minZoom));
  // Offsets are measured at the thumb's top edge, so its way is the track less its own height: 170
  // - 20 = 150 before `normalize`.
  const track = { minZoom, maxZoom, maxY: height - THUMB };
  // `initialZoom` counts at the first render; later zooms have to come through the ref.
  const [zoom, setZoom] = useState(initialZoom);
  const thumbY = useSharedValue(offsetOfZoom(initialZoom, track));
  const thumb = useAnimatedStyle(() => ({ transform: [{ translateY: thumbY.get() }] }), [thumbY]);

  // Doesn't tell the owner; a caller that needs that does it itself.
  function slideTo(next: number) {
    setZoom(next);
    thumbY.set(withTiming(offsetOfZoom(next, track), STEP));
  }
  // Rounds before it steps, so a zoom between two levels lands on a whole one: from 14.4 a step up
  // gives 15, from 14.6 it gives 16.
  function step(by: 1 | -1) {
    const next = clampZoom(Math.round(zoom) + by, track);
    slideTo(next);
    onZoomChange(next);
  }

  // Compares whole levels: with the zoom at 15, a 15.3 is refused and the thumb stays, while 15.6
  // moves it. A map that repeats the level just dragged to therefore doesn't pull the thumb from
  // under the finger. Without a dependency list the handle is renewed with each render and sees
  // the current zoom.
  useImperativeHandle(ref, () => ({
    onSetZoom(next) {
      if (Math.round(next) === Math.round(zoom)) return false;
      slideTo(next);
      return true;
    },
  }));

  const drag = useShadowValue((y: number) => {
    // The thumb follows the finger without an animation, held within the track, while the zoom
    // below is worked out from the unclamped offset.
    thumbY.set(Math.min(Math.max(y, 0), track.maxY));
    const next = zoomAtOffset(y, track);
    setZoom(next);
    onZoomChange(next);
  });
  // Made once, so that a render in the middle of a drag doesn't replace the responder. That is why
  // the moves go through `drag.current`: a direct closure would keep the first render's track and
  // callback.
  const [responder] = useState(() => {
    let start = 0;
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      // Refuses to give up the touch, so a view around the slider can't take over a drag halfway.
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: () => {
        start = thumbY.get();
      },
      // `dy` counts from the start of the touch, not from the last move, so it is added to a fixed
      // start: 50 and -40 give 10.
      onPanResponderMove: (_, { dy }) => drag.current(start + dy),
    });
  });

  // The column claims touches that none of its children take, so one beside a button isn't offered
  // to the views around it.
  return (
    <View style={styles.column} onStartShouldSetResponder={() => true}>
      <MyTouchableOpacity aria-label={t('label_map_zoom_in')} onPress={() => step(1)} style={styles.button}>
        <Plus size={normalize(16)} color="#4A4658" />
      </MyTouchableOpacity>
      <View style={[styles.track, { height }]}>
        <Animated.View
          {...responder.panHandlers}
          {...stepKeys(step)}
          role="slider"
          aria-label={t('label_map_zoom')}
          aria-valuemin={minZoom}
          aria-valuemax={maxZoom}
          aria-valuenow={Math.round(zoom)}
          style={[styles.thumb, thumb]}
        />
      </View>
      <MyTouchableOpacity aria-label={t('label_map_zoom_out')} onPress={() => step(-1)} style={styles.button}>
        <Minus size={normalize(16)} color="#4A4658" />
      </MyTouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', paddingHorizontal: Spacing.md },
  button: {
    ...globalStyles.center,
    ...globalStyles.shadow,
    width: normalize(24),
    height: normalize(24),
    borderRadius: normalize(12),
    backgroundColor: 'white',
  },
  track: {
    ...globalStyles.shadow,
    alignItems: 'center',
    width: normalize(8),
    marginVertical: normalize(8),
    borderRadius: normalize(4),
    backgroundColor: 'white',
  },
  thumb: {
    position: 'absolute',
    top: 0,
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    borderWidth: normalize(2),
    borderColor: 'white',
    backgroundColor: '#8653F5',
    cursor: 'pointer',
    ...globalStyles.shadow,
  },
});
