/** Which media the photo picker lists. */
export const AssetType = { All: 'All', Videos: 'Videos', Photos: 'Photos' } as const;
export type AssetType = (typeof AssetType)[keyof typeof AssetType];

/** The default crop size in pixels. */
export const DEFAULT_IMAGE_WIDTH = 1000;
export const DEFAULT_IMAGE_HEIGHT = 1000;
