import { useState } from 'react';
import { getOriginNumberValue, MAX_NUMBER_LONG_VALUE, type NumberInput } from '@/core/utils/number';

export interface AmountOptions {
  value?: string | number | null;
  decimalScale?: number;
  maxValueNumber?: number;
  onTextChanged?: (text: string) => void;
}

/**
 * The text of an amount field: shown with group separators, reported as a plain number. The typed text is kept while it
 * equals `value` numerically, so that "1." and "1.0" can become 1.05.
 */
export function useAmountText({ value, decimalScale = 0, maxValueNumber, onTextChanged }: AmountOptions) {
  const [typed, setTyped] = useState<NumberInput>();
  const read = (text: string) =>
    getOriginNumberValue(text, undefined, decimalScale, true, maxValueNumber ?? MAX_NUMBER_LONG_VALUE);
  const report = (text: string) => {
    const result = read(text);
    setTyped(result);
    onTextChanged?.(result.floatValue);
  };
  const owned = String(value ?? '');
  const isTyped = typed && decimalScale > 0 && Number(typed.floatValue) === Number(owned);
  return {
    text: isTyped ? typed.display : read(owned).display,
    onChangeText: report,
    /** Normalises the text on blur. */
    settle: () => report(owned),
  };
}
