/*
 * Joins the colour inputs around one piece of state and reports each change as hex text. The grid,
 * spectrum, sliders and fields hand over an HSVA value, from which the text is derived; a recent
 * colour arrives as text and is parsed instead. The grid and the spectrum both stay mounted, and
 * `isGrid` merely decides which is displayed.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getColorListSelected } from '@/core/storage/settings';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { Spacing } from '../sizes';
import { ColorFields } from './ColorFields';
import { ColorGrid } from './ColorGrid';
import { ColorSlider } from './ColorSlider';
import { fromHex, toHex, type Hsva } from './hsva';
import { NO_COLOR, RecentColorList } from './RecentColorList';
import { SpectrumPanel } from './SpectrumPanel';

interface ColorPickerComponentProps {
  initialColor?: string;
  /** Shows the preset grid if true, the spectrum otherwise. */
  isGrid?: boolean;
  /** Also called on mount, with the initial colour. */
  onColorChanged?: (color: string) => void;
}

const white = fromHex(NO_COLOR)!;

/** State holds both the hex text and the HSVA value, because a grey's hex code loses the hue. */
const readColor = (text: string) => ({ text, color: fromHex(text) ?? white });

/** The complete colour picker. */
export function ColorPickerComponent({ initialColor, isGrid = true, onColorChanged }: ColorPickerComponentProps) {
  const { t } = useTranslation();
  // Read once, on the first render, so the list stays put while colours are being picked.
  const [recent] = useState(getColorListSelected);
  // Starts with the first candidate that can be parsed: the initial colour, then the newest recent
  // one, then white.
  const [{ text, color }, setPicked] = useState(() =>
    readColor([initialColor, recent[0]].find(candidate => fromHex(candidate)) ?? NO_COLOR),
  );
  useDidMount(() => onColorChanged?.(text));

  // Text and colour are replaced together, so they can't drift apart.
  const change = (picked: ReturnType<typeof readColor>) => {
    setPicked(picked);
    onColorChanged?.(picked.text);
  };
  const pick = (next: Hsva) => change({ text: toHex(next), color: next });
  // The grid's presets have no alpha, so they are compared with the colour at full opacity. A
  // picked preset takes over the current alpha.
  const opaque = toHex({ ...color, alpha: 1 });
  return (
    <View style={{ padding: Spacing.md, gap: Spacing.md }}>
      <View style={{ display: isGrid ? 'flex' : 'none' }}>
        <ColorGrid color={opaque} onPick={preset => pick({ ...fromHex(preset)!, alpha: color.alpha })} />
      </View>
      <View style={{ display: isGrid ? 'none' : 'flex' }}>
        <SpectrumPanel color={color} onPick={pick} />
      </View>
      <ColorSlider
        label={t('title_sketch_note_extend_object_opacity')}
        value={color.alpha}
        colors={[{ color: opaque, opacity: 0 }, { color: opaque }]}
        onChange={alpha => pick({ ...color, alpha })}
      />
      <ColorFields color={color} onPick={pick} />
      <RecentColorList color={text} colorList={recent} onSelected={taken => change(readColor(taken))} />
    </View>
  );
}
