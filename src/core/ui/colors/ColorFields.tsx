/*
 * Lets a colour be typed as a hex code or as three decimal channels. Each field parses its own
 * text and passes a valid result up through `onPick` as a complete HSVA value. The new colour then
 * returns as a prop and refreshes the fields that aren't being typed in.
 */
import { useState } from 'react';
import { withPlainDigits } from '@/core/utils/digits';
import { TextInputView } from '../inputs/TextInputView';
import { MyRow } from '../layout/containers';
import { Spacing } from '../sizes';
import { fromHex, fromRgb, toHex, toRgb, type Hsva, type Rgb } from './hsva';

interface ColorFieldProps {
  label: string;
  /** The colour component to display. */
  text: string;
  /** Parses the text; returns undefined if it is invalid. */
  read: (text: string) => Hsva | undefined;
  onPick: (color: Hsva) => void;
  share: number;
  isNumber?: boolean;
}

/** Calls `onPick` as soon as the input is valid, and keeps showing the raw input until blur. */
function ColorField({ label, text, read, onPick, share, isNumber }: ColorFieldProps) {
  // While this is undefined the field shows `text`. Without it, typing "#f80" would be rewritten
  // as "#FF8800" under the user's cursor.
  const [typed, setTyped] = useState<string>();
  const type = (next: string) => {
    setTyped(next);
    const color = read(next);
    if (color) onPick(color);
  };
  return (
    <TextInputView
      label={label}
      value={typed ?? text}
      onTextChanged={type}
      onBlur={() => setTyped(undefined)}
      maxLength={isNumber ? 3 : 7}
      keyboardType={isNumber ? 'numeric' : 'default'}
      autoCapitalize="characters"
      isShowClearAll={false}
      isNonMarginTop
      style={{ flex: share, marginHorizontal: 0 }}
      textInputStyle={{ minWidth: 0 }}
    />
  );
}

const channels = ['R', 'G', 'B'];

/**
 * Replaces one channel and keeps the other two. The pattern is needed besides the range check
 * because `Number('')` is 0, so an emptied field would otherwise turn the channel to 0. "256" is
 * rejected, not clamped.
 */
function withChannel(rgb: Rgb, index: number, typed: string): Rgb | undefined {
  const text = withPlainDigits(typed);
  const part = Number(text);
  if (!/^\d+$/.test(text) || part > 255) return undefined;
  const [red, green, blue] = rgb.map((old, channel) => (channel === index ? part : old));
  return [red!, green!, blue!];
}

/** Hex and RGB inputs. They leave the opacity unchanged. */
export function ColorFields({ color, onPick }: { color: Hsva; onPick: (color: Hsva) => void }) {
  const { alpha } = color;
  const rgb = toRgb(color);
  const readHex = (text: string) => {
    // Codes with 4 or 8 digits carry their own alpha and are ignored here. "#12" also fits the
    // pattern, as three characters, but `fromHex` then rejects its two digits.
    const isWithoutAlpha = /^#?(?:.{3}|.{6})$/.test(text);
    const read = isWithoutAlpha ? fromHex(text) : undefined;
    return read && { ...read, alpha };
  };
  return (
    <MyRow style={{ gap: Spacing.xs }}>
      <ColorField label="HEX" text={toHex({ ...color, alpha: 1 })} read={readHex} onPick={onPick} share={1.8} />
      {channels.map((label, index) => (
        <ColorField
          key={label}
          label={label}
          isNumber
          text={String(rgb[index])}
          read={text => {
            // `fromRgb` gets the current alpha, because the typed channels contain none.
            const next = withChannel(rgb, index, text);
            return next && fromRgb(next, alpha);
          }}
          onPick={onPick}
          share={1}
        />
      ))}
    </MyRow>
  );
}
