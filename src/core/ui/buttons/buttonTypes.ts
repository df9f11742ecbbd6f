import { withKeyOfValue } from '../sizes';

/** Thickness in design points. */
export const DividerType = withKeyOfValue({ xxxs: 0.5, xxs: 1, xs: 2, xsm: 3, sm: 4, md: 8, lg: 16 });

/** Which of the two buttons is the narrow one: the left, the right, or neither. */
export enum TwoButtonAtBottomType {
  LEFT,
  RIGHT,
  CENTER,
}
