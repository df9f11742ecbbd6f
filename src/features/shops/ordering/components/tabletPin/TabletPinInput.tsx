/*
 * Puts a label, an error and a row of cells together with the keypad, and shows how many digits
 * are typed without showing which. The keypad owns the entry; this component mirrors it to fill
 * the cells and to decide what the parent hears. Without onGoback each change goes straight up,
 * while with it the value waits here until the continue button is pressed. The ref is handed on to
 * the keypad, so a reset from outside comes back through the same change path and empties the
 * cells too.
 */
import { useEffect, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import Animated, { interpolateColor, useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMedium } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError } from '@/core/utils/feedback';
import { PIN_CELL_COUNT } from '../../constants/tabletPin';
import { PinKeypad, type PinEntryHandle } from './PinKeypad';

interface TabletPinInputProps {
  isModal?: boolean;
  /** Hears of every change, or with `onGoback` only of a whole PIN that has been confirmed. */
  onChanged: (value: string) => void;
  /** The cells stand beside the keypad, not above it. */
  isRow?: boolean;
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  /**
   * An empty string shows no message, just like an absent one.
   */
  errorMessage?: string;
  /** Adds buttons to go back and to go on. */
  onGoback?: () => void;
  isBusy?: boolean;
  ref?: Ref<PinEntryHandle>;
}

const CELL = normalize(40);
/**
 * The share of its size that a filled cell shrinks to.
 */
const DOT = 0.4;
const INK = '#0A0A0A';
/**
 * Positions from 0 upwards. A cell is filled while its position is below the number of digits, so
 * two digits fill positions 0 and 1.
 */
const places = Array.from({ length: PIN_CELL_COUNT }, (_, place) => place);

/** A digit turns into a dot, so nobody can read it. */
function Cell({ isFilled }: { isFilled: boolean }) {
  const { color } = useTheme();
  // Runs from 0 for an empty cell to 1 for a dot. Size, corners and both colours follow this one
  // value, so they change in step.
  const filled = useSharedValue(0);
  useEffect(() => {
    // Filling takes slightly longer than emptying: 300 against 250 milliseconds.
    filled.set(withSpring(isFilled ? 1 : 0, { duration: isFilled ? 300 : 250 }));
  }, [isFilled, filled]);
  // Taken out of the theme first, so the animated style depends on this one colour and is rebuilt
  // when it changes.
  const border = color.interface[40];
  const look = useAnimatedStyle(() => {
    const share = filled.get();
    // Halfway, the scale is 1 - 0.6 * 0.5 = 0.7, and at the end 0.4. The corner radius grows to
    // half the cell's width, which makes the square a circle, and border and fill end in the same
    // ink.
    return {
      transform: [{ scale: 1 - (1 - DOT) * share }],
      borderRadius: RadiusSizes.md + (CELL / 2 - RadiusSizes.md) * share,
      backgroundColor: interpolateColor(share, [0, 1], ['white', INK]),
      borderColor: interpolateColor(share, [0, 1], [border, INK]),
    };
  }, [filled, border]);
  return <Animated.View style={[styles.cell, look]} />;
}

/** Asks for the PIN of a shop's tablet. */
export function TabletPinInput(props: TabletPinInputProps) {
  const { isModal, onChanged, isRow, label, errorMessage, onGoback } = props;
  const { t } = useTranslation();
  // A copy of the keypad's entry. Setting it here wouldn't change the keypad, so a reset has to go
  // through the ref.
  const [value, setValue] = useState('');

  function change(typed: string) {
    setValue(typed);
    // With onGoback even a reset isn't passed on, so the parent hears nothing until a full PIN is
    // confirmed.
    if (!onGoback) onChanged(typed);
  }
  function goOn() {
    // An exact match is enough, as the keypad gets no maxSize here and stops at the same count by
    // default. A shorter entry stays as it is, and the error names the number of digits needed.
    if (value.length === PIN_CELL_COUNT) onChanged(value);
    else showError(t('error_setting_password_selection_continue').format(PIN_CELL_COUNT));
  }
  // Screen readers get the progress as a count, such as "2 / 4" for two digits of four, and not
  // the digits. The buttons below exist only with onGoback: left goes back, right runs the length
  // check.
  return (
    <View style={!isModal && globalStyles.fill}>
      <View style={[styles.entry, !isModal && globalStyles.fill, isRow && styles.sideBySide]}>
        <View style={[styles.head, isRow && globalStyles.fill]}>
          <MyTextMedium style={[styles.label, props.labelStyle]}>{label}</MyTextMedium>
          {!!errorMessage && (
            <MyErrorMessageComponent
              errorMessage={errorMessage}
              errorStyle={styles.error}
              errorMessageStyle={styles.label}
            />
          )}
          <View role="img" aria-label={`${value.length} / ${PIN_CELL_COUNT}`} style={styles.cells}>
            {places.map(place => (
              <Cell key={place} isFilled={place < value.length} />
            ))}
          </View>
        </View>
        <PinKeypad ref={props.ref} isModal={isModal} isBusy={props.isBusy} onChange={change} />
      </View>
      {onGoback && (
        <MyTwoButtonAtBottom
          type={TwoButtonAtBottomType.LEFT}
          btnLeft={t('btn_setting_back')}
          btnRight={t('btn_setting_continue')}
          onPress={isLeft => (isLeft ? onGoback() : goOn())}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  entry: { gap: Spacing.xsl, padding: Spacing.md },
  sideBySide: { flexDirection: 'row', alignItems: 'center' },
  head: { alignItems: 'center', gap: Spacing.xs },
  label: { textAlign: 'center' },
  error: { alignSelf: 'center', paddingVertical: 0 },
  cells: { flexDirection: 'row', gap: Spacing.sm, marginTop: Spacing.xs },
  cell: { width: CELL, height: CELL, borderWidth: 1 },
});
