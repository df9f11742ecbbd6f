/** The `pinned` of a folder or chat that isn't pinned. */
export const NON_PIN = -1;

export const ChannelFeeType = { FREE: 'FREE', PAID: 'PAID' } as const;

export const CreateFolderScreenType = { EDIT: 'EDIT', CREATE: 'CREATE' } as const;
export type CreateFolderScreenType = keyof typeof CreateFolderScreenType;
