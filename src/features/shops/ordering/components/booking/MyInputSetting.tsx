/*
 * Lays out a row with an optional icon, a title that fills the free width and a `QuantityStepper`
 * at the end. The number belongs to the parent: it is passed down, and changes go back through
 * `onNumberChange`.
 */
import type { ComponentProps, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { QuantityStepper } from '@/core/ui/controls/QuantityStepper';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyRow } from '@/core/ui/layout/containers';
import { SectionHeight, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';

/**
 * The two omitted props are renamed to `number` and `onNumberChange`. The stepper's other props,
 * such as `minNumber`, can be given here and are handed on. They are spread last, so a caller can
 * also override `keepMinusButton`.
 */
interface InputSettingProps extends Omit<
  ComponentProps<typeof QuantityStepper>,
  'quantityNumber' | 'onQuantityChanged'
> {
  title?: string;
  /** An icon before the title. */
  leftComponent?: ReactNode;
  number?: number;
  onNumberChange: (value: number) => void;
  style?: StyleProp<ViewStyle>;
}

/** A row to set a number with. */
export function MyInputSetting({ title, leftComponent, number, onNumberChange, style, ...stepper }: InputSettingProps) {
  return (
    <MyRow
      role="group"
      aria-label={title}
      style={[
        { minHeight: SectionHeight, alignItems: 'center', gap: Spacing.xs, paddingHorizontal: Spacing.md },
        style,
      ]}
    >
      {leftComponent}
      <MyTextSm style={globalStyles.fill}>{title}</MyTextSm>
      <QuantityStepper keepMinusButton quantityNumber={number} onQuantityChanged={onNumberChange} {...stepper} />
    </MyRow>
  );
}
