import type { ReactNode } from 'react';
import { Text } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useTheme } from '../theme/ThemeProvider';
import { cutText, type Piece, type TextPart } from './cutText';
import { LimitedText } from './LimitedText';
import { linkRule } from './linkRules';
import { markHits } from './markHits';
import { markupRules, phoneRule, type MarkupRule } from './markupRules';
import { openPiece, OPENS_BY_ITSELF, type PieceHandler } from './openPiece';
import { pieceStyles, type PieceLooks } from './pieceStyles';
import { pressPiece } from './pressPiece';

/** A custom rule, tried after the built-in ones. */
export interface Matcher extends MarkupRule {
  style?: StyleProp<TextStyle>;
  isTappable?: boolean;
  onPress?: PieceHandler;
}

export interface MarkupOptions extends PieceLooks {
  /** Detect web addresses; `email`: e-mail addresses. */
  url?: boolean;
  email?: boolean;
  stripPrefix?: boolean;
  /** Makes highlighted pieces tappable, too. */
  enableClickHighlight?: boolean;
  matchers?: readonly Matcher[];
  /** Finds the people mentioned in the text, whom only the caller knows. */
  mentions?: MarkupRule['find'];
  /** Handles a tap on a mention, which otherwise opens the account's profile. */
  onMentionPress?: (userId: string) => void;
  /** What a search has found. It is highlighted last, since tags within an address would end the link early. */
  hits?: RegExp;
}

interface MarkupProps extends MarkupOptions {
  text: string;
  /** Only then is its markup rendered. */
  isOurs: boolean;
  autolink: boolean;
  numberOfLines?: number;
  onPress?: PieceHandler;
  onLongPress?: PieceHandler;
}

const HIGHLIGHTS = new Set(['Name', 'Color', 'MessageHighlight']);
const NO_MATCHERS: never[] = [];

function cutSafely(text: string, rules: readonly MarkupRule[]): TextPart[] {
  try {
    return cutText(text, rules);
  } catch {
    return [];
  }
}

/** Renders a string as plain runs and a nested `Text` for each piece of markup. */
export function Markup({
  text,
  isOurs,
  autolink,
  onPress,
  onLongPress,
  matchers = NO_MATCHERS,
  ...options
}: MarkupProps): ReactNode {
  const { url = false, email = false, stripPrefix = true, enableClickHighlight = false } = options;
  const { color } = useTheme();
  const { t } = useTranslation();
  const looks: Record<string, StyleProp<TextStyle>> = pieceStyles(color, options);

  const drawPiece = (piece: Piece, key: number): ReactNode => {
    const matcher = matchers.find(rule => rule === piece.rule);
    const mayBeTapped = matcher ? matcher.isTappable : enableClickHighlight || !HIGHLIGHTS.has(piece.type);
    // A piece without a handler must not be focusable or announced as a link.
    const doesSomething = onPress || onLongPress || (matcher ? matcher.onPress : OPENS_BY_ITSELF.has(piece.type));
    const press =
      mayBeTapped &&
      doesSomething &&
      pressPiece(
        () =>
          matcher
            ? (matcher.onPress ?? onPress)?.(piece.address, piece)
            : openPiece(piece, onPress, options.onMentionPress),
        onLongPress && (() => onLongPress(piece.address, piece)),
      );
    return (
      <Text key={key} {...press} style={matcher ? matcher.style : looks[piece.type]}>
        {draw(piece.shown)}
      </Text>
    );
  };
  const draw = (parts: TextPart[]): ReactNode =>
    parts.map((part, index) => (typeof part === 'string' ? part : drawPiece(part, index)));

  const links = url || email ? [linkRule({ url, email, stripPrefix })] : [];
  // Before phone numbers, because somebody may be called by theirs.
  const people = options.mentions ? [{ type: 'CustomUser', find: options.mentions }] : [];
  const rules = isOurs ? markupRules(t('title_chat_my_name')) : [phoneRule];
  const wanted = autolink ? [...links, ...people, ...rules] : rules.filter(rule => rule !== phoneRule);
  const parts = markHits(cutSafely(text, [...wanted, ...matchers]), options.hits);
  return <LimitedText text={text} parts={parts} draw={draw} numberOfLines={options.numberOfLines} />;
}
