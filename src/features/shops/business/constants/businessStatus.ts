/** Where a business stands on its way into the listing. */
export const BusinessStatus = {
  DRAFT: 'draft',
  WAITING_PAYMENT: 'waiting_payment',
  IS_WAITING_VALIDATE: 'is_waiting_validate',
  VALIDATED: 'validated',
  REFUSED: 'refused',
  /** Locked. */
  SUSPENSE: 'suspense',
  DELETED: 'deleted',
} as const;
export type BusinessStatus = (typeof BusinessStatus)[keyof typeof BusinessStatus];

export const BusinessOpenState = { OPEN: 'OPEN', CLOSE: 'CLOSE', REST: 'REST' } as const;
export type BusinessOpenState = (typeof BusinessOpenState)[keyof typeof BusinessOpenState];
