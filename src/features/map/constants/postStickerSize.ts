/**
 * Names two sizes, as values and as a type.
 */
export const PostStickerSize = { MEDIUM: 'MEDIUM', SMALL: 'SMALL' } as const;
export type PostStickerSize = keyof typeof PostStickerSize;
