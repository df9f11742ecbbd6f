/** Which media the photo picker lists. */
export const AssetType = { All: 'All', Videos: 'Videos', Photos: 'Photos' } as const;
export type AssetType = (typeof AssetType)[keyof typeof AssetType];

/** What a picture is cropped to, in pixels, unless its form asks for another size. */
export const DEFAULT_IMAGE_WIDTH = 1000;
export const DEFAULT_IMAGE_HEIGHT = 1000;
