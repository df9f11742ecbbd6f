import type { AssetType } from '@/core/ui/media/assetType';
import type { DateInput } from '@/core/utils/dates';
import type { FileList, FileSelectedModel } from '../functions/selectedFile';
import type { PhotoPickerType } from './photoPickerType';

export interface PhotoPickerParams {
  /** 1 means that a new pick replaces the old one. */
  maxSelection: number;
  /** Gets the files in the order of picking. `sendAllInOne` is false only if a chat's picker was told so. */
  callback: (list: FileSelectedModel[], sendAllInOne: boolean) => unknown;
  /** The selection to start with. */
  selected?: FileList;
  /** Defaults to photos. */
  assetType?: AssetType;
  /** Whether GIFs may be picked, and together with other media. Both default to true. */
  isAgreeGifFile?: boolean;
  bothGiftAndImage?: boolean;
  /** Whether pictures go through cropping before they are handed back. Defaults to true. */
  canCrop?: boolean;
  /** The size of a cropped picture in pixels, unless `aspectRatio` is given. */
  width?: number;
  height?: number;
  /** Defaults to true. */
  cropperCircleOverlay?: boolean;
  /** The crop frame's height divided by its width. */
  aspectRatio?: number;
  isFromChat?: boolean;
  /** Passed on to the album list. */
  groupId?: string;
  scheduleAt?: DateInput;
  /** Whether the picker closes after the callback. Defaults to true. */
  canGoBack?: boolean;
  photoPickerType?: PhotoPickerType;
}
