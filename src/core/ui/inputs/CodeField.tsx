import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View, type TextInput } from 'react-native';
import { keyboard } from '@/core/platform/keyboard';
import { digitsOf } from '@/core/utils/digits';
import { DOT } from '@/core/utils/globalVariable';
import { FontSizes, normalize, Spacing } from '../sizes';
import { MyCommonTextInput, MyTextMedium } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { useProblem } from './useProblem';

export const CODE_LENGTH = 6;

interface CodeFieldProps {
  /** Digits only. */
  value: string;
  onChange: (value: string) => void;
  /** Masks the digits, for a PIN. */
  isMasked?: boolean;
  /** What is wrong with the code. Screen readers say it with the field; the caller shows it. */
  error?: string;
  'aria-label': string;
}

/** In milliseconds. */
const BLINK = 500;

function Cursor() {
  const { color } = useTheme();
  const [isOn, setIsOn] = useState(true);
  useEffect(() => {
    const blinking = setInterval(() => setIsOn(wasOn => !wasOn), BLINK);
    return () => clearInterval(blinking);
  }, []);
  return <View style={[styles.cursor, isOn && { backgroundColor: color.secondary }]} />;
}

/** One cell per digit, backed by a single hidden input so that a whole code can be pasted or autofilled. */
export function CodeField({ value, onChange, isMasked = false, ...props }: CodeFieldProps) {
  const { color } = useTheme();
  const input = useRef<TextInput>(null);
  const [isFocused, setIsFocused] = useState(false);
  const problem = useProblem(input, props.error);

  const type = (text: string) => {
    const digits = digitsOf(text).slice(0, CODE_LENGTH);
    if (digits.length === CODE_LENGTH) keyboard.dismiss();
    if (digits !== value) onChange(digits);
  };

  /** Tapping a cell clears it and the cells after it. */
  const typeFrom = (cell: number) => () => {
    onChange(value.slice(0, cell));
    input.current?.focus();
  };

  return (
    <View style={styles.field}>
      <MyCommonTextInput
        ref={input}
        {...problem}
        aria-label={props['aria-label']}
        autoFocus
        autoComplete={isMasked ? 'off' : 'one-time-code'}
        inputMode="numeric"
        secureTextEntry={isMasked}
        value={value}
        onChangeText={type}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={styles.input}
      />
      {Array.from({ length: CODE_LENGTH }, (_, cell) => {
        const digit = value[cell];
        const isNext = isFocused && cell === value.length;
        return (
          <Pressable
            key={cell}
            aria-hidden
            focusable={false}
            tabIndex={-1}
            onPress={typeFrom(cell)}
            style={[
              styles.cell,
              { borderColor: digit ? color.interface[80] : color.interface[40] },
              isNext && { borderColor: color.secondary, borderBottomWidth: normalize(3) },
            ]}
          >
            {digit && <MyTextMedium style={styles.digit}>{isMasked ? DOT : digit}</MyTextMedium>}
            {isNext && <Cursor />}
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', justifyContent: 'center', gap: Spacing.xsm, marginVertical: Spacing.xsl },
  input: { position: 'absolute', width: 1, height: 1, opacity: 0, padding: 0 },
  cell: {
    width: normalize(40),
    height: normalize(52),
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: normalize(1.5),
  },
  digit: { fontSize: FontSizes.xls },
  cursor: { width: normalize(2), height: normalize(24) },
});
