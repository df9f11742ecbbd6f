import { useMapStore } from '../data/mapStore';

/** A map post as the map store has it now. */
export const usePost = (postId: string | undefined) => useMapStore(state => state.postList.byId[postId ?? '']);
