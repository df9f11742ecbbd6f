/** Where a person sets up the shop that is shown: in their profile, or in one chat. */
export const AdvertiseShoppingMallScreenType = { PROFILE: 'PROFILE', CHAT: 'CHAT' } as const;
export type AdvertiseShoppingMallScreenType = keyof typeof AdvertiseShoppingMallScreenType;

/** An outside link costs points; a business on the Tovik platform is free. */
export const AdvertiseShoppingMallType = { LINK: 'LINK', TOVIK_BUSINESS: 'TOVIK_BUSINESS' } as const;
export type AdvertiseShoppingMallType = keyof typeof AdvertiseShoppingMallType;

export const AdvertiseShoppingMallVisibleType = { NOT_VISIBLE: 'NOT_VISIBLE', VISIBLE: 'VISIBLE' } as const;
export type AdvertiseShoppingMallVisibleType = keyof typeof AdvertiseShoppingMallVisibleType;
