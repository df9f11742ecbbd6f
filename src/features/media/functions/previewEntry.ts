import { getNow, isSBefore2DateByMinute, type DateInput } from '@/core/utils/dates';
import { isVideo } from '@/core/utils/files/kinds';
import { PHOTO_HOST } from '@/core/utils/files/mediaHosts';
import { getCorrectMediaUrl, type MediaRecord } from '@/core/utils/files/mediaRecords';
import { getPhotoUrl, getThumbnailUrl, getVideoStreamUrl } from '@/core/utils/files/mediaUrls';
import { getFileName } from '@/core/utils/files/paths';
import type { getUserDisplayName } from '@/features/people/functions/userDisplayName';

export interface PreviewRecord extends MediaRecord {
  id?: string | number | null;
  origin_name?: string | null;
  /** A copy on this device, preferred for the thumbnail. */
  localPath?: string | null;
  expired_at?: DateInput;
  /** The number of the chat message that carried it. */
  messageId?: string | number | null;
  /** Of the map post that it belongs to. */
  creator?: Parameters<typeof getUserDisplayName>[0];
  created_at?: DateInput;
}

/** An address, a name on the media host, or a record. */
export type PreviewEntry = string | PreviewRecord | null | undefined;

export type AssetTypes = readonly (string | null | undefined)[];

export const recordOf = (entry: PreviewEntry): PreviewRecord => (typeof entry === 'object' && entry) || {};

export function addressOf(entry: PreviewEntry): string {
  const found = getCorrectMediaUrl(entry);
  return typeof found === 'string' ? found : '';
}

export function isExpired(entry: PreviewEntry) {
  const end = recordOf(entry).expired_at;
  return !!end && isSBefore2DateByMinute(end, getNow());
}

export const isVideoEntry = (entry: PreviewEntry, assetType?: string | null) =>
  !!assetType?.includes('video') || isVideo(addressOf(entry));

/** What the entry's page loads. */
export const sourceOf = (entry: PreviewEntry, assetType?: string | null) =>
  (isVideoEntry(entry, assetType) ? getVideoStreamUrl : getPhotoUrl)(addressOf(entry));

/** Unlike `getThumbnailUrl`, also finds the thumbnail of a picture that is given by its full address. */
export function thumbnailOf(entry: PreviewEntry) {
  const address = getThumbnailUrl(addressOf(entry)) ?? '';
  const isFullSize = address.startsWith(PHOTO_HOST) && !address.startsWith(`${PHOTO_HOST}/thumbnail_`);
  return isFullSize ? (getThumbnailUrl(getFileName(address)) ?? '') : address;
}
