export const MenuStatus = { AVAILABLE: 'AVAILABLE', NOT_AVAILABLE: 'NOT_AVAILABLE', INACTIVE: 'INACTIVE' } as const;
export type MenuStatus = (typeof MenuStatus)[keyof typeof MenuStatus];

/** What a menu group holds: the ordinary menu, or the goods of the mall. */
export const MenuItemType = { NORMAL: 'NORMAL', GOODS_MALL: 'GOODS_MALL' } as const;
export type MenuItemType = (typeof MenuItemType)[keyof typeof MenuItemType];
