/*
 * Picks saturation and brightness on a plane, and the hue on a slider below it. The plane is the
 * pure hue under two gradients, one fading from white and one fading to black. Both controls
 * report the whole colour with just their own parts replaced, so the alpha passes through
 * unchanged.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { useTranslation } from '@/core/i18n/useTranslation';
import { fingerOn } from '../controls/fingerOn';
import { normalize, RadiusSizes, Spacing } from '../sizes';
import { ColorSlider } from './ColorSlider';
import { toHex, type Hsva } from './hsva';
import { Shade } from './Shade';
import { Thumb } from './Thumb';

interface SpectrumPanelProps {
  color: Hsva;
  onPick: (color: Hsva) => void;
}

const pure = (hue: number) => toHex({ hue, saturation: 1, value: 1, alpha: 1 });
/**
 * Stops lie 60 degrees apart because a single channel changes between neighbours, which a linear
 * gradient reproduces. Red stands at both ends.
 */
const rainbow = [0, 60, 120, 180, 240, 300, 360].map(hue => ({ color: pure(hue) }));
const toWhite = [{ color: 'white' }, { color: 'white', opacity: 0 }];
/**
 * Laid over the white gradient, so the whole lower edge is black, whatever the saturation.
 */
const toBlack = [{ color: 'black', opacity: 0 }, { color: 'black' }];

/**
 * Keeps a drag that leaves the panel at its edge.
 */
const within = (value: number) => Math.min(Math.max(value, 0), 1);

/** A saturation and brightness panel for one hue, with a hue slider below it. */
export function SpectrumPanel({ color, onPick }: SpectrumPanelProps) {
  const { t } = useTranslation();
  // A size of 1 avoids dividing by zero before the first layout.
  const [{ width, height }, setSize] = useState({ width: 1, height: 1 });
  // y grows downwards while brightness grows upwards: on a panel 200 high, y = 50 gives 1 - 0.25 =
  // 0.75.
  const touch = ({ x, y }: { x: number; y: number }) =>
    onPick({ ...color, saturation: within(x / width), value: 1 - within(y / height) });
  // The slider's right end gives a hue of 359.9, just short of the full turn.
  return (
    <View style={{ gap: Spacing.md }}>
      <GestureDetector gesture={fingerOn({ onTouch: touch, onMove: touch })}>
        <View
          onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
          style={[styles.panel, { backgroundColor: pure(color.hue) }]}
        >
          <Shade colors={toWhite} />
          <Shade colors={toBlack} isUpright />
          <Thumb x={color.saturation * width} y={(1 - color.value) * height} />
        </View>
      </GestureDetector>
      <ColorSlider
        label={t('title_edit_task_status_color')}
        value={color.hue / 360}
        colors={rainbow}
        onChange={part => onPick({ ...color, hue: Math.min(part * 360, 359.9) })}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { height: normalize(240), borderRadius: RadiusSizes.md, overflow: 'hidden' },
});
