import { useRef, useState } from 'react';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import type { MapDisplayType } from '@/features/mapView/constants/markers';
import { fetchPoints } from '../data/fetchPoints';
import { MapMarkers } from '../data/MapMarkers';
import type { MapRequests } from '../functions/mapQuery';

/** Hears of every successful fetch. With `isUnasked` nobody awaits the points, so the page has to show them itself. */
export type OnMarkersChanged = (markers: MapMarkers, isUnasked: boolean) => void;

/** A map page's points. */
export function useFetchMapData(display: MapDisplayType, onChanged: OnMarkersChanged) {
  const [markers] = useState(() => new MapMarkers(display));
  const lastRequests = useRef<MapRequests>(undefined);
  const followsPosts = display === 'POST_LIST';

  useEmitter(followsPosts ? EmitEventConstant.MAP_POST_DELETED : undefined, ({ postId }) => {
    if (!postId) return;
    markers.removePost(postId);
    onChanged(markers, true);
  });
  useEmitter(followsPosts ? EmitEventConstant.MAP_POST_CREATE_UPDATE : undefined, ({ post }) => {
    if (!post.id) return;
    markers.showPost(post);
    onChanged(markers, true);
  });

  const fetchData = async (requests: MapRequests) => {
    lastRequests.current = requests;
    const ask = () => markers.fetch(requests);
    const found = await fetchPoints(`markers of the map ${display}`, ask, () => onChanged(markers, true));
    if (found) onChanged(markers, false);
    return found;
  };

  /** The pictures don't say whose they are, so only the server can leave out those of whoever was blocked. */
  async function fetchPostsAnew() {
    markers.renewPosts();
    if (lastRequests.current && (await fetchData(lastRequests.current))) onChanged(markers, true);
  }
  useEmitter(followsPosts ? EmitEventConstant.ACTION_BLOCK : undefined, () => void fetchPostsAnew());

  return { fetchData, getBusinessMarkers: markers.getBusinesses };
}
