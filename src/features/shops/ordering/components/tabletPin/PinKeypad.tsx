/*
 * Draws a keypad of digits with a clear and a delete key, and keeps the typed string. A press
 * works out the next string, and a real change is stored and reported in one step, so the parent's
 * copy follows the keypad's. The parent can't set the value; through the ref it can empty it.
 */
import Delete from 'lucide-react-native/icons/delete';
import { useImperativeHandle, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXl } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { PIN_CELL_COUNT } from '../../constants/tabletPin';

export interface PinEntryHandle {
  /** Empties the entry, which is reported like every other change. */
  resetValue(): void;
}

interface PinKeypadProps {
  /**
   * Keeps the keys at their fixed size and stops the keypad from filling its parent.
   */
  isModal?: boolean;
  /**
   * Gets the whole entry after the change, not the key that was pressed.
   */
  onChange: (value: string) => void;
  maxSize?: number;
  /** While the entry is being checked, no key does anything. */
  isBusy?: boolean;
  ref?: Ref<PinEntryHandle>;
}

const CLEAR = 'C';
const BACK = '⌫';
/**
 * The first key of each row also identifies the row in the list, so these must differ. The number
 * of rows goes into the key height as well.
 */
const rows = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
  [CLEAR, '0', BACK],
];
const KEY_SIZE = normalize(80);

function typeKey(value: string, key: string, maxSize: number): string {
  if (key === CLEAR) return '';
  // On an empty value this gives an empty string again, which press treats as no change.
  if (key === BACK) return value.slice(0, -1);
  return value.length < maxSize ? value + key : value;
}

/** Digits to press, for tablets that strangers watch: the system's keyboard stays closed. */
export function PinKeypad({ isModal, onChange, maxSize = PIN_CELL_COUNT, isBusy = false, ref }: PinKeypadProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const [value, setValue] = useState('');
  const [height, setHeight] = useState(0);
  // In a modal the height would come from the keys themselves, so it can't be used to size them.
  // It is also 0 until the first layout.
  const isMeasured = !isModal && height > 0;
  // Each row gets an equal share of the height, less three gaps. With a height of 400 and a gap of
  // 8, a key is 400 / 4 - 24 = 76 high; the four rows and their gaps then take 328, and the rest
  // is split above and below by the centring.
  const keyHeight = isMeasured ? Math.trunc(height / rows.length - 3 * Spacing.xs) : KEY_SIZE;
  const labels: Record<string, string> = {
    [CLEAR]: t('label_app_clear_text'),
    [BACK]: t('label_tablet_pin_delete_digit'),
  };

  function change(next: string) {
    setValue(next);
    onChange(next);
  }
  // Without a dependency list the handle is renewed on each render, so a reset calls the current
  // onChange. It reports an empty value even if the entry was empty already.
  useImperativeHandle(ref, () => ({ resetValue: () => change('') }));

  function press(key: string) {
    const next = typeKey(value, key, maxSize);
    // A digit on a full entry, or a delete or clear on an empty one, reports nothing. So a full
    // PIN isn't reported a second time when more digits are pressed.
    if (next !== value) change(next);
  }
  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.keypad, !isModal && globalStyles.fill]}
    >
      {rows.map(row => (
        <View key={row[0]} style={styles.row}>
          {row.map(key => (
            // Presses aren't debounced: two quick ones on a digit are two digits.
            <TouchableOpacity
              key={key}
              role="button"
              aria-label={labels[key]}
              aria-disabled={isBusy}
              onPress={() => !isBusy && press(key)}
              style={[styles.key, { height: keyHeight, borderColor: color.interface[40] }]}
            >
              {key === BACK ? (
                <Delete size={normalize(24)} color="#0A0A0A" />
              ) : (
                <MyTextMediumXl autolink={false} style={styles.digit}>
                  {key}
                </MyTextMediumXl>
              )}
            </TouchableOpacity>
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  keypad: { justifyContent: 'center', gap: Spacing.xs },
  row: { flexDirection: 'row', justifyContent: 'center', gap: Spacing.xs },
  key: {
    ...globalStyles.center,
    flex: 1,
    minWidth: KEY_SIZE,
    maxWidth: normalize(100),
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: RadiusSizes.md,
    backgroundColor: 'white',
  },
  digit: { color: '#0A0A0A' },
});
