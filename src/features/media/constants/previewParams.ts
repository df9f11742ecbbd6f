import type { ReactNode } from 'react';
import type { AssetTypes, PreviewEntry } from '../functions/previewEntry';

export interface PreviewParams {
  images?: readonly PreviewEntry[];
  /** The page that is shown first. */
  index?: number;
  /** One for each entry. A type that contains "video" marks a video whose address doesn't say so. */
  assetTypes?: AssetTypes;
  /** Defaults to true. */
  canZoom?: boolean;
  /** Replaces the thumbnails and the counter. */
  renderBottom?: ReactNode;
  /** The chat that the media came from. An entry's own `messageId` goes first. */
  groupId?: string;
  messageId?: string | number | null;
  /** Lets the person crop each picture. `callback` gets the entries, with the addresses of the cropped copies. */
  isCanEdit?: boolean;
  callback?: (images: readonly PreviewEntry[]) => unknown;
  /** The size of a cropped picture in pixels, unless `aspectRatio` (height divided by width) is given. */
  width?: number;
  height?: number;
  aspectRatio?: number;
}
