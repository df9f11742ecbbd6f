import { Children, useState, type ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { globalStyles } from '../globalStyles';
import type { TextPart } from './cutText';
import { limitParts, LONGEST_LINE } from './limitText';
import { pressPiece } from './pressPiece';

/** An extended message or a task may be this long, and is always shown whole. */
export const LONGEST_UNFOLDED = 5000;

interface LimitedTextProps {
  /** The source of `parts`. A recycled row that gets another text is folded again. */
  text: string;
  parts: TextPart[];
  draw: (parts: TextPart[]) => ReactNode;
  numberOfLines?: number;
}

/**
 * Goes inside a `Text`. A very long text is folded: it ends in "See more", and each press doubles what is shown, so a
 * slow layout only ever follows the reader's own request.
 */
export function LimitedText({ text, parts, draw, numberOfLines }: LimitedTextProps) {
  const { t } = useTranslation();
  const [unfolded, setUnfolded] = useState<{ text: string; length: number }>();
  if (numberOfLines) return draw(limitParts(parts, numberOfLines * LONGEST_LINE).shown);

  const length = unfolded?.text === text ? unfolded.length : LONGEST_UNFOLDED;
  const { shown, isCut } = limitParts(parts, length);
  return (
    <>
      {draw(shown)}
      {isCut && '…\n'}
      {isCut && (
        <Text {...pressPiece(() => setUnfolded({ text, length: 2 * length }))} style={styles.more}>
          {t('btn_business_image_list_more')}
        </Text>
      )}
    </>
  );
}

const isLong = (child: ReactNode): child is string => typeof child === 'string' && child.length > LONGEST_UNFOLDED;
const drawPlain = (parts: TextPart[]) => parts.join('');

/** Folds the long strings among the children of a text without markup. */
export function foldChildren(children: ReactNode): ReactNode {
  if (!(Array.isArray(children) ? children.some(isLong) : isLong(children))) return children;
  return Children.map(children, child =>
    isLong(child) ? <LimitedText text={child} parts={[child]} draw={drawPlain} /> : child,
  );
}

const styles = StyleSheet.create({
  // It keeps the text's colour, which is legible on whatever the text stands on.
  more: { ...globalStyles.fontWeightBold, textDecorationLine: 'underline' },
});
