import { FileType } from './fileType';
import { getFileKind, isVideo } from './kinds';
import { getPhotoUrl, getVideoUrl } from './mediaUrls';

type Name = string | null | undefined;

/** What messages, posts, albums and pickers know of a photo or video. */
export interface MediaRecord {
  /** Local address of a cropped copy. */
  cropUri?: string | null;
  /** Local address. */
  uri?: string | null;
  /** The server's name for it, or a full address. */
  url?: string | null;
  file_data?: { url?: string | null } | null;
  file_type?: string | null;
  post_id?: string | number | null;
  /** The server's name for a copy with a watermark. */
  watermark_file?: string | null;
  ratio?: number | null;
  width?: number | null;
  height?: number | null;
}

/** Width over height. The server keeps some ratios in hundredths. */
export function getAspectRatio({ ratio, width, height }: MediaRecord) {
  if (ratio) return ratio >= 100 ? ratio / 100 : ratio;
  return width && height ? width / height : 1;
}

export const getImageUrl = (image: Name | MediaRecord) =>
  getPhotoUrl(typeof image === 'object' && image ? image.url : (image as Name));

/** One URL for each record; empty if the record is neither photo nor video. */
export const getImageUrls = (records: readonly MediaRecord[] | null | undefined) =>
  (records ?? []).map(record => {
    const kind = getFileKind(record);
    if (kind === FileType.PHOTO) return getImageUrl(record);
    return kind === FileType.VIDEO ? getVideoUrl(record.url) : '';
  });

/** Prefers the cropped copy, then the local file, then the server's. Returns `media` itself if it has none. */
export function getCorrectMediaUrl<T extends MediaRecord | Name>(media: T) {
  if (typeof media !== 'object' || media === null) return media as Extract<T, Name>;
  return media.cropUri ?? media.uri ?? media.url ?? media.file_data?.url ?? (media as Exclude<T, Name>);
}

export function getOriginMediaDownloadUrl(media: MediaRecord | Name) {
  const found = getCorrectMediaUrl(media);
  const url = typeof found === 'object' ? undefined : found;
  return isVideo(url) ? getVideoUrl(url) : getPhotoUrl(url);
}

export const getWatermarkMediaDownloadUrl = (media: MediaRecord) => getPhotoUrl(media.watermark_file);

/** Only pictures of map posts have such a copy. */
export const hasWatermark = ({ post_id, watermark_file }: MediaRecord) => !!post_id && !!watermark_file;
