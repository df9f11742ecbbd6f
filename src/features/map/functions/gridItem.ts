import { getCorrectMediaUrl, type MediaRecord } from '@/core/utils/files/mediaRecords';

/** What a tile of the grid can show: a business has an `address`, an open chat `info`; anything else is a picture. */
export interface GridItem extends MediaRecord {
  id?: string | number;
  name?: string | null;
  avatar?: string | null;
  address?: object | null;
  info?: object | null;
  settings?: { is_has_password?: boolean | null } | null;
  post_media?: { file_data?: { url?: string | null } | null } | null;
  images?: readonly { url?: string | null }[] | null;
}

export function kindOfItem({ address, info }: GridItem) {
  if (address) return 'business';
  return info ? 'community' : 'media';
}

export function urlOfItem(item: GridItem): string | undefined {
  const own = item.post_media?.file_data?.url ?? item.images?.[0]?.url ?? item.avatar;
  if (own !== undefined && own !== null) return own;
  const url = getCorrectMediaUrl(item);
  return typeof url === 'string' ? url : undefined;
}
