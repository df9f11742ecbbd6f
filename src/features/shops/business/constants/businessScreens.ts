/** How the screens about a business are opened. */
export const ViewEditType = { VIEW: 'VIEW', EDIT: 'EDIT' } as const;
export type ViewEditType = (typeof ViewEditType)[keyof typeof ViewEditType];

export const SourceScreenFrom = { CREATE_BUSINESS: 'CREATE_BUSINESS', OTHER: 'OTHER' } as const;
export type SourceScreenFrom = (typeof SourceScreenFrom)[keyof typeof SourceScreenFrom];

/** What a business is picked for. */
export const BusinessSelectorType = { BENEFIT: 'benefit', FRANCHISE: 'FRANCHISE' } as const;
export type BusinessSelectorType = (typeof BusinessSelectorType)[keyof typeof BusinessSelectorType];
