/*
 * Holds three parts of a product form: tiles for QR codes, a stepper for a number of people and a
 * list of prices by day. None of them keeps state. Values come in as props and changes go out
 * through callbacks, so the form that uses them owns the data. Each can also be shown read-only:
 * QrTiles and PriceList when onPress is absent, PeopleRow when canEdit is false.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Plus from 'lucide-react-native/icons/plus';
import QrCodeIcon from 'lucide-react-native/icons/qr-code';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { QuantityStepper } from '@/core/ui/controls/QuantityStepper';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm, MyTextXxsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatNumber } from '@/core/utils/number';
import { getDaysNameOfWeek } from '@/features/shops/business/functions/openingTimes';
import type { PriceOfDays } from '../functions/productForm';

/**
 * One entry per slot, in order. A null or empty entry is a slot without a code, and the array's
 * length sets how many tiles there are.
 */
interface QrTilesProps {
  links: readonly (string | null)[];
  /** Absent for people who may only look. */
  onPress?: (slot: number) => void;
}

/**
 * Serves as keys and accessibility labels, and limits the tiles to four: two links show "QR 1" and
 * "QR 2", while six would still show four tiles.
 */
const SLOT_NAMES = ['QR 1', 'QR 2', 'QR 3', 'QR 4'];

/** The QR codes on a table, or on a room's door. */
export function QrTiles({ links, onPress }: QrTilesProps) {
  // A tile has three looks. With a link it shows the QR icon; without one it shows a plus and a
  // number if it can be pressed, and otherwise just its border. onPress gets the slot counted from
  // 0, while the text counts from 1, so slot 2 reads as number 3.
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.field}>
      <MyLabel>{t('title_product_create_add_qr_table')}</MyLabel>
      <View style={styles.tiles}>
        {SLOT_NAMES.slice(0, links.length).map((name, slot) => (
          <MyTouchableOpacity
            key={name}
            aria-label={name}
            disabled={!onPress}
            onPress={() => onPress?.(slot)}
            style={[styles.tile, { borderColor: color.interface[30] }]}
          >
            {links[slot] ? (
              <QrCodeIcon size={normalize(40)} color={color.text[100]} />
            ) : (
              onPress && (
                <>
                  <Plus size={normalize(24)} color={color.interface[60]} />
                  <MyTextXxsGray numberOfLines={2} style={styles.centred}>
                    {t('title_product_create_add_qr_number').format(slot + 1)}
                  </MyTextXxsGray>
                </>
              )
            )}
          </MyTouchableOpacity>
        ))}
      </View>
    </View>
  );
}

/**
 * The count is controlled by the caller: it must feed the value from onChange back in, or the row
 * keeps showing the old one.
 */
interface PeopleProps {
  label: string;
  count: number;
  onChange: (count: number) => void;
  canEdit: boolean;
}

/**
 * The lower limit is one person. canEdit governs both typing and the buttons, so the two can't
 * disagree. The label is used a second time as the stepper's title when editing.
 */
export const PeopleRow = ({ label, count, onChange, canEdit }: PeopleProps) => (
  <View style={[styles.field, styles.row]}>
    <MyLabel isRequired style={styles.rowLabel}>
      {label}
    </MyLabel>
    <QuantityStepper
      keepMinusButton
      quantityNumber={count}
      onQuantityChanged={onChange}
      minNumber={1}
      canInput={canEdit}
      disableButton={!canEdit}
      titleWhenEdit={label}
    />
  </View>
);

/**
 * The days of an entry, joined with commas, are its key: days 1 and 2 give "1,2". Two entries with
 * the same days would clash, so each set of days should appear once.
 */
interface PriceListProps {
  label: string;
  prices: readonly PriceOfDays[];
  currency: string;
  /** Absent where there is nothing to open. */
  onPress?: () => void;
  /**
   * Shown below the prices. An empty string counts as no error.
   */
  error?: string;
}

/** What a room costs on which days. */
export function PriceList({ label, prices, currency, onPress, error }: PriceListProps) {
  // Just the heading is a button; the prices under it don't react to a press. The chevron appears
  // together with onPress, so a heading that opens nothing doesn't look as if it did. An empty
  // list leaves the heading alone, with the error below it if there is one.
  const { color } = useTheme();
  return (
    <View style={styles.field}>
      <MyTouchableOpacity disabled={!onPress} onPress={onPress} style={styles.row}>
        <MyLabel isRequired style={styles.rowLabel}>
          {label}
        </MyLabel>
        {onPress && <ChevronRight size={normalize(20)} color={color.interface[60]} />}
      </MyTouchableOpacity>
      <View style={styles.prices}>
        {prices.map(entry => (
          <View key={entry.days_of_week.join()} style={[styles.price, { borderColor: color.interface[30] }]}>
            <MyTextMediumSm autolink={false}>{`${currency} ${formatNumber(entry.price)}`}</MyTextMediumSm>
            <MyTextSm autolink={false} style={styles.days}>
              {getDaysNameOfWeek(entry)}
            </MyTextSm>
          </View>
        ))}
      </View>
      {error ? <MyErrorMessageComponent errorMessage={error} errorStyle={styles.error} /> : null}
    </View>
  );
}

/**
 * Four tiles at 23% take up 92% of the row, which leaves 8% for the three gaps between them. Wider
 * tiles or a larger gap could push the last one past the edge. rowLabel takes the free width, so
 * the stepper or chevron sits at the end of the row.
 */
const styles = StyleSheet.create({
  field: { marginTop: Spacing.smd, marginHorizontal: Spacing.md },
  tiles: { flexDirection: 'row', gap: Spacing.xs },
  tile: {
    ...globalStyles.center,
    width: '23%',
    aspectRatio: 1,
    padding: Spacing.xxs,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
  },
  centred: { textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  rowLabel: { flex: 1, marginBottom: 0 },
  prices: { gap: Spacing.xs, marginTop: Spacing.xs },
  price: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    padding: Spacing.sm,
    borderWidth: 1,
    borderRadius: normalize(6),
  },
  days: { flex: 1, textAlign: 'right' },
  error: { marginHorizontal: 0 },
});
