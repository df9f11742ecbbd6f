import { getAllowDecimalByCurrency } from '@/core/utils/number';
import { TextInputView, type TextInputViewProps } from './TextInputView';

interface MyNumberInputProps extends TextInputViewProps {
  /** Some currencies have cents. */
  currency?: string;
}

/** A field for an amount. */
export const MyNumberInput = ({ decimalScale, currency = '', style, ...props }: MyNumberInputProps) => (
  <TextInputView
    placeholder="0"
    isFormatNumber
    onlyNumber
    keyboardType="numeric"
    isShowClearAll={false}
    decimalScale={decimalScale || (getAllowDecimalByCurrency(currency) ? 2 : 0)}
    {...props}
    style={[{ marginTop: 0 }, style]}
  />
);
