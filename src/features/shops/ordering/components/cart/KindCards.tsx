/*
 * Draws a row of cards that acts as a radio group: each card has an optional icon, a title and a
 * circle that is filled on the chosen one. The choice belongs to the parent, which passes
 * `selected` and hears of presses through `onSelect`. The type parameter keeps cards, selection
 * and callback to the same set of kinds.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { EmptyCircle, FilledCircle } from '@/core/ui/controls/boxes';
import { InActiveContainer, MyRow } from '@/core/ui/layout/containers';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';

export interface KindCard<Kind extends string> {
  /**
   * Key of the card and the value reported on a press, so it must be unique in the row.
   */
  type: Kind;
  title: string;
  icon?: ReactNode;
  /**
   * Blocks presses and lays a half-transparent cover over the card. It does not affect the mark: a
   * disabled card that is `selected` still shows as chosen.
   */
  isDisabled?: boolean;
}

interface KindCardsProps<Kind extends string> {
  cards: readonly KindCard<Kind>[];
  selected?: Kind;
  onSelect: (kind: Kind) => void;
  businessId?: string;
}

/** A row of cards with pictures, one of which can be chosen. */
export function KindCards<Kind extends string>({ cards, selected, onSelect, businessId }: KindCardsProps<Kind>) {
  const { color } = useCustomTheme(businessId);
  // Two or more cards share the row equally, so three get a third each, less the gaps. A single
  // card would stretch across the whole row that way, so it gets a fixed width and is centred.
  const width = cards.length > 1 ? { flex: 1 } : { width: normalize(120) };
  return (
    <MyRow role="radiogroup" style={styles.row}>
      {cards.map(({ type, title, icon, isDisabled = false }) => (
        <MyTouchableOpacity
          key={type}
          role="radio"
          aria-label={title}
          aria-checked={type === selected}
          disabled={isDisabled}
          onPress={() => onSelect(type)}
          style={[styles.card, width, { borderColor: type === selected ? color.primary : color.interface[40] }]}
        >
          {icon}
          <MyTextMediumSm numberOfLines={2} style={styles.title}>
            {title}
          </MyTextMediumSm>
          {type === selected ? <FilledCircle fill={color.primary} contrast={color.primaryContrast} /> : <EmptyCircle />}
          {isDisabled && <InActiveContainer opacity={0.5} borderRadius={RadiusSizes.md} style={{ top: 0, start: 0 }} />}
        </MyTouchableOpacity>
      ))}
    </MyRow>
  );
}

/**
 * The title grows into the spare height of its card, which keeps the circle at the bottom edge.
 */
const styles = StyleSheet.create({
  row: { justifyContent: 'center', gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  card: {
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.xxs,
    paddingVertical: Spacing.md,
    borderWidth: normalize(1),
    borderRadius: RadiusSizes.md,
  },
  title: { flexGrow: 1, textAlign: 'center' },
});
