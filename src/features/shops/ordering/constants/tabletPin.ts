/** Digits of the PIN that opens a shop's tablet. */
export const PIN_CELL_COUNT = 4;

/** A new PIN takes the old one, and is typed twice. */
export enum PinChangeStep {
  VALIDATE,
  NEW_PIN_CODE,
  VERIFY,
}
