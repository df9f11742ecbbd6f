/** What the PIN screen asks for, and what happens with the six digits. */
export const PinCodeSetupType = {
  /** The first PIN of the account. */
  TYPE_SETUP: 'TYPE_SETUP',
  /** Hands the PIN to whoever takes the payment; the server judges it with the payment. */
  TYPE_PAYMENT: 'TYPE_PAYMENT',
  /** A new PIN after the password, from the settings. */
  TYPE_FORGET: 'TYPE_FORGET',
  /** The same, on the way to a payment or a locked chat. */
  TYPE_FORGET_FOR_PAYMENT: 'TYPE_FORGET_FOR_PAYMENT',
  /** The present PIN, before a new one. */
  TYPE_CHANGE: 'TYPE_CHANGE',
  TYPE_CHANGE_NEW: 'TYPE_CHANGE_NEW',
  /** The server judges the PIN before what it guards is opened. */
  TYPE_VALIDATE: 'TYPE_VALIDATE',
} as const;
export type PinCodeSetupType = keyof typeof PinCodeSetupType;
