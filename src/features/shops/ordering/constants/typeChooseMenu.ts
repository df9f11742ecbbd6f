/** Who looks at a list of menu items. To the shop that edits them, all count as available. */
export const TypeChooseMenu = { TYPE_CLIENT_NORMAL: 'TYPE_CLIENT_NORMAL', TYPE_ADMIN_EDIT: 'TYPE_ADMIN_EDIT' } as const;
export type TypeChooseMenu = keyof typeof TypeChooseMenu;
