import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { GestureResponderEvent, StyleProp, TextProps, TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getFontScale } from '@/core/storage/settings';
import { getInputFontSize, useFontScale } from '../fontScale';
import { getFontStyleFromWeight } from '../globalStyles';
import { FontSizes, normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { cutText, type Piece, type TextPart } from './cutText';
import { linkRule } from './linkRules';
import { markupRules, type MarkupRule } from './markupRules';
import { openPiece, OPENS_BY_ITSELF, type PieceHandler } from './openPiece';
import { pieceStyles, type PieceLooks } from './pieceStyles';
import { pressPiece } from './pressPiece';

type PressHandler = (event: GestureResponderEvent) => void;

/** A rule of a caller's own, tried after the built-in ones. */
export interface Matcher extends MarkupRule {
  style?: StyleProp<TextStyle>;
  isTappable?: boolean;
  onPress?: PieceHandler;
}

interface MyTextOptions extends Omit<TextProps, 'onPress' | 'onLongPress'>, PieceLooks {
  /** Detect web addresses; `email`: e-mail addresses. */
  url?: boolean;
  email?: boolean;
  stripPrefix?: boolean;
  /** Makes highlighted pieces tappable, too. */
  enableClickHighlight?: boolean;
  /** Follow the size that the person has chosen for texts; the two bounds hold only together. */
  enableScaleFont?: boolean;
  minFontSize?: number;
  maxFontSize?: number;
  matchers?: readonly Matcher[];
}

/** With `autolink` off the text is drawn as it is, and a tap on it is an ordinary tap. */
export type MyTextProps = MyTextOptions &
  (
    | { autolink?: true; onPress?: PieceHandler; onLongPress?: PieceHandler }
    | { autolink: false; onPress?: PressHandler; onLongPress?: PressHandler }
  );

const HIGHLIGHTS = new Set(['Name', 'Color', 'MessageHighlight']);

function useFontSize(style: TextStyle, { enableScaleFont, minFontSize, maxFontSize }: MyTextOptions) {
  const { fontScale } = useFontScale();
  const base = style.fontSize ?? FontSizes.md;
  if (!enableScaleFont) return base;
  const size = getInputFontSize(fontScale ?? getFontScale(), base);
  return minFontSize && maxFontSize ? Math.min(Math.max(size, minFontSize), maxFontSize) : size;
}

function cutSafely(text: string, rules: readonly MarkupRule[]): TextPart[] {
  try {
    return cutText(text, rules);
  } catch {
    return [];
  }
}

/** The app's text. Markup in it is only what the app itself made; see `markupRules`. */
export function MyText({ autolink = true, children, onPress, onLongPress, ...props }: MyTextProps) {
  const {
    url = false,
    email = false,
    stripPrefix = true,
    linkStyle,
    colorHighlight,
    backgroundColorHighlight,
    mentionHighlight,
    highlightStyle,
    textActionHighlightStyle,
    enableClickHighlight = false,
    enableScaleFont: _enableScaleFont,
    minFontSize: _minFontSize,
    maxFontSize: _maxFontSize,
    matchers = [],
    style,
    ...textProps
  } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  const own = StyleSheet.flatten(style) ?? {};
  const fontSize = useFontSize(own, props);
  const paddingBottom = own.paddingBottom ?? own.paddingVertical ?? Math.max(0.12 * fontSize, normalize(2));
  const wholeStyle = [
    { color: color.text[80], marginTop: -normalize(1) },
    styles.whole,
    getFontStyleFromWeight(own.fontWeight),
    own,
    { fontSize, paddingBottom },
  ];

  if (!autolink || typeof children !== 'string') {
    const press = autolink ? undefined : { onPress: onPress as PressHandler, onLongPress: onLongPress as PressHandler };
    return (
      <Text {...textProps} {...press} style={wholeStyle}>
        {children}
      </Text>
    );
  }

  const looks: Record<string, StyleProp<TextStyle>> = pieceStyles(color, {
    linkStyle,
    colorHighlight,
    backgroundColorHighlight,
    mentionHighlight,
    highlightStyle,
    textActionHighlightStyle,
  });
  const report = onPress as PieceHandler | undefined;
  const reportLong = onLongPress as PieceHandler | undefined;

  const drawPiece = (piece: Piece, key: number): ReactNode => {
    const matcher = matchers.find(({ type }) => type === piece.type);
    const mayBeTapped = matcher ? matcher.isTappable : enableClickHighlight || !HIGHLIGHTS.has(piece.type);
    // A piece that does nothing must not look like a link to screen readers and the tab key.
    const isTappable = mayBeTapped && (matcher?.onPress || report || reportLong || OPENS_BY_ITSELF.has(piece.type));
    const press =
      isTappable &&
      pressPiece(
        () => openPiece(piece, matcher?.onPress ?? report),
        reportLong && (() => reportLong(piece.address, piece)),
      );
    return (
      <Text key={key} {...press} style={matcher ? matcher.style : looks[piece.type]}>
        {draw(piece.shown)}
      </Text>
    );
  };
  const draw = (parts: TextPart[]) =>
    parts.map((part, index) => (typeof part === 'string' ? part : drawPiece(part, index)));

  const rules = [
    ...(url || email ? [linkRule({ url, email, stripPrefix })] : []),
    ...markupRules(t('title_chat_my_name')),
    ...matchers,
  ];
  return (
    <Text {...textProps} style={wholeStyle}>
      {draw(cutSafely(children, rules))}
    </Text>
  );
}

const styles = StyleSheet.create({
  whole: { includeFontPadding: false },
});
