import { MapPostPrivacyType } from '../constants/audiences';
import { useMapStore } from '../data/mapStore';

/** The ids of the person's unsent posts, where their own posts are shown. */
export function usePendingUploadPost(audiences: readonly MapPostPrivacyType[] = []): readonly string[] {
  // A text stays equal while a post's progress changes.
  const ids = useMapStore(state => Object.keys(state.pendingMapPost).join());
  const showsOwn = audiences.includes(MapPostPrivacyType.ALL) || audiences.includes(MapPostPrivacyType.MINE);
  return showsOwn && ids ? ids.split(',') : [];
}
