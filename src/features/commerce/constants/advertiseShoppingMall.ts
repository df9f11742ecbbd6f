/** Where a person sets up the shop that is shown: in their profile, or in one chat. */
export const AdvertiseShoppingMallScreenType = { PROFILE: 'PROFILE', CHAT: 'CHAT' } as const;
export type AdvertiseShoppingMallScreenType = keyof typeof AdvertiseShoppingMallScreenType;
