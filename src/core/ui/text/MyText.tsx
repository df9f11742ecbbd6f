import type { Ref } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { GestureResponderEvent, TextProps, TextStyle } from 'react-native';
import type { MarkupText } from '@/core/i18n/format';
import { getFontScale } from '@/core/storage/settings';
import { forText } from '../androidNames';
import { getInputFontSize, useFontScale } from '../fontScale';
import { getFontStyleFromWeight } from '../globalStyles';
import { FontSizes, normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { foldChildren } from './LimitedText';
import { limitChildren } from './limitText';
import { Markup, type MarkupOptions } from './Markup';
import { mayHoldMarkup, mayHoldPhone } from './markupRules';
import type { PieceHandler } from './openPiece';

type PressHandler = (event: GestureResponderEvent) => void;

interface MyTextOptions extends Omit<TextProps, 'onPress' | 'onLongPress'>, MarkupOptions {
  ref?: Ref<Text>;
  /**
   * A text of ours, rendered with its markup in place of the children. The type keeps out what people have written:
   * anybody could hide a link behind a harmless title.
   */
  markup?: MarkupText;
  /** Scales with the user's text size setting. `minFontSize` and `maxFontSize` apply only if both are set. */
  enableScaleFont?: boolean;
  minFontSize?: number;
  maxFontSize?: number;
}

/** With `autolink={false}` no numbers and addresses become links, and `onPress` is an ordinary press handler. */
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

function useTextStyle(props: MyTextOptions) {
  const { color } = useTheme();
  const own = StyleSheet.flatten(props.style) ?? {};
  const fontSize = useFontSize(own, props);
  const paddingBottom = own.paddingBottom ?? own.paddingVertical ?? Math.max(0.12 * fontSize, normalize(2));
  // On Android a `marginTop` wins over the caller's `margin` or `marginVertical`.
  const hasMargin = own.margin !== undefined || own.marginVertical !== undefined;
  const lift = !hasMargin && { marginTop: -normalize(1) };
  const base = { color: color.text[80], includeFontPadding: false, ...lift };
  // Labels (with `numberOfLines`) stay left-aligned in any script. Running text follows its script's direction.
  const alignment: TextStyle | undefined = props.numberOfLines ? { textAlign: 'left' } : undefined;
  // Otherwise a long word in a browser pushes its siblings out of the row, or runs off the screen.
  const room: TextStyle | undefined = props.numberOfLines || own.flex ? { minWidth: 0 } : undefined;
  return [base, alignment, room, getFontStyleFromWeight(own.fontWeight), own, { fontSize, paddingBottom }];
}

/** The string to search for pieces, if it can have any. */
function textToCut({ markup, autolink = true, children, url, email, matchers, mentions, hits }: MyTextProps) {
  const text = markup ?? (autolink && typeof children === 'string' ? children : '');
  const mayHoldPieces = markup ? mayHoldMarkup : mayHoldPhone;
  return url || email || matchers || mentions || hits || mayHoldPieces(text) ? text : '';
}

/**
 * The app's text component. Children are shown as written, but for phone numbers and, on request, addresses, which
 * become links. `markup` renders the app's own markup (see `markupRules`). `limitText` bounds the layout cost.
 */
export function MyText(given: MyTextProps) {
  const { autolink = true, markup, children, onPress, onLongPress, ...props } = given;
  const style = useTextStyle(props);
  const text = textToCut(given);
  const wholeText = !autolink && ({ onPress, onLongPress } as { onPress?: PressHandler; onLongPress?: PressHandler });
  const pieces = autolink && ({ onPress, onLongPress } as { onPress?: PieceHandler; onLongPress?: PieceHandler });
  const shown = markup ?? children;
  return (
    <Text {...props} {...forText(props)} {...wholeText} style={style}>
      {text ? (
        <Markup {...props} {...pieces} text={text} isOurs={markup !== undefined} autolink={autolink} />
      ) : (
        limitChildren(props.numberOfLines ? shown : foldChildren(shown), props.numberOfLines)
      )}
    </Text>
  );
}
