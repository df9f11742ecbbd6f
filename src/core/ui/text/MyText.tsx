import { StyleSheet, Text } from 'react-native';
import type { GestureResponderEvent, TextProps, TextStyle } from 'react-native';
import { getFontScale } from '@/core/storage/settings';
import { getInputFontSize, useFontScale } from '../fontScale';
import { getFontStyleFromWeight } from '../globalStyles';
import { FontSizes, normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { Markup, type MarkupOptions } from './Markup';
import { mayHoldMarkup } from './markupRules';
import type { PieceHandler } from './openPiece';

type PressHandler = (event: GestureResponderEvent) => void;

interface MyTextOptions extends Omit<TextProps, 'onPress' | 'onLongPress'>, MarkupOptions {
  /** Follow the size that the person has chosen for texts; the two bounds hold only together. */
  enableScaleFont?: boolean;
  minFontSize?: number;
  maxFontSize?: number;
}

/** With `autolink` off the text is drawn as it is, and a tap on it is an ordinary tap. */
export type MyTextProps = MyTextOptions &
  (
    | { autolink?: true; onPress?: PieceHandler; onLongPress?: PieceHandler }
    | { autolink: false; onPress?: PressHandler; onLongPress?: PressHandler }
  );

function useFontSize(style: TextStyle, { enableScaleFont, minFontSize, maxFontSize }: MyTextOptions) {
  const { fontScale } = useFontScale();
  const base = style.fontSize ?? FontSizes.md;
  if (!enableScaleFont) return base;
  const size = getInputFontSize(fontScale ?? getFontScale(), base);
  return minFontSize && maxFontSize ? Math.min(Math.max(size, minFontSize), maxFontSize) : size;
}

/** Without the least width, a browser lets one long word push the label's neighbours out of their row. */
const BESIDE: TextStyle = { textAlign: 'left', minWidth: 0 };

function useTextStyle(props: MyTextOptions) {
  const { color } = useTheme();
  const own = StyleSheet.flatten(props.style) ?? {};
  const fontSize = useFontSize(own, props);
  const paddingBottom = own.paddingBottom ?? own.paddingVertical ?? Math.max(0.12 * fontSize, normalize(2));
  const base = { color: color.text[80], marginTop: -normalize(1), includeFontPadding: false };
  // A label stays beside what it names, whichever way it is read. Running text is aligned as its script asks for.
  const alignment = props.numberOfLines ? BESIDE : undefined;
  return [base, alignment, getFontStyleFromWeight(own.fontWeight), own, { fontSize, paddingBottom }];
}

const needsCutting = (text: string, { url, email, matchers }: MarkupOptions) =>
  url || email || matchers || mayHoldMarkup(text);

/** The app's text. Markup in it is only what the app itself made; see `markupRules`. */
export function MyText({ autolink = true, children, onPress, onLongPress, ...props }: MyTextProps) {
  const style = useTextStyle(props);
  if (autolink && typeof children === 'string' && needsCutting(children, props)) {
    const handlers = { onPress, onLongPress } as { onPress?: PieceHandler; onLongPress?: PieceHandler };
    return (
      <Text {...props} style={style}>
        <Markup {...props} {...handlers} text={children} />
      </Text>
    );
  }
  const handlers = { onPress, onLongPress } as { onPress?: PressHandler; onLongPress?: PressHandler };
  return (
    <Text {...props} {...(!autolink && handlers)} style={style}>
      {children}
    </Text>
  );
}
