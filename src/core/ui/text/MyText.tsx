import { StyleSheet, Text } from 'react-native';
import type { GestureResponderEvent, TextProps, TextStyle } from 'react-native';
import { getFontScale } from '@/core/storage/settings';
import { getInputFontSize, useFontScale } from '../fontScale';
import { getFontStyleFromWeight } from '../globalStyles';
import { FontSizes, normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { foldChildren } from './LimitedText';
import { limitChildren } from './limitText';
import { Markup, type MarkupOptions } from './Markup';
import { mayHoldMarkup } from './markupRules';
import type { PieceHandler } from './openPiece';

type PressHandler = (event: GestureResponderEvent) => void;

interface MyTextOptions extends Omit<TextProps, 'onPress' | 'onLongPress'>, MarkupOptions {
  /** Scales with the user's text size setting. `minFontSize` and `maxFontSize` apply only if both are set. */
  enableScaleFont?: boolean;
  minFontSize?: number;
  maxFontSize?: number;
}

/** With `autolink={false}` markup isn't parsed, and `onPress` is an ordinary press handler. */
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

/** Without `minWidth: 0`, a long word in a browser pushes the label's siblings out of the row. */
const BESIDE: TextStyle = { textAlign: 'left', minWidth: 0 };

function useTextStyle(props: MyTextOptions) {
  const { color } = useTheme();
  const own = StyleSheet.flatten(props.style) ?? {};
  const fontSize = useFontSize(own, props);
  const paddingBottom = own.paddingBottom ?? own.paddingVertical ?? Math.max(0.12 * fontSize, normalize(2));
  const base = { color: color.text[80], marginTop: -normalize(1), includeFontPadding: false };
  // Labels (with `numberOfLines`) stay left-aligned in any script. Running text follows its script's direction.
  const alignment = props.numberOfLines ? BESIDE : undefined;
  return [base, alignment, getFontStyleFromWeight(own.fontWeight), own, { fontSize, paddingBottom }];
}

const needsCutting = (text: string, { url, email, matchers }: MarkupOptions) =>
  url || email || matchers || mayHoldMarkup(text);

/**
 * The app's text component. It renders the app's own markup (see `markupRules`); `limitText` bounds the layout cost.
 */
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
      {limitChildren(props.numberOfLines ? children : foldChildren(children), props.numberOfLines)}
    </Text>
  );
}
