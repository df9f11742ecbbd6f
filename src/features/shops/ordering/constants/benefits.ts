export const BenefitRoleItemType = { BENEFIT: 'BENEFIT', ROLE: 'ROLE' } as const;

/** Which business pays at a benefit's QR code: the one used last, or one chosen for good. */
export const DefaultBenefitSettingType = {
  RECENT_BUSINESS: 'RECENT_BUSINESS',
  FIX_BUSINESS: 'FIX_BUSINESS',
} as const;

export const KioskProductSortType = { TIME: 'TIME', CODE: 'CODE' } as const;
export type KioskProductSortType = keyof typeof KioskProductSortType;
