import { useState } from 'react';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import type { MapDisplayType } from '../constants/markers';
import { MapMarkers } from '../data/MapMarkers';
import type { MapRequests } from '../functions/mapQuery';

/** Hears of every successful fetch. With `isPostChange`, the page has to show the points itself. */
export type OnMarkersChanged = (markers: MapMarkers, isPostChange?: true) => void;

/** A map page's points. */
export function useFetchMapData(display: MapDisplayType, onChanged: OnMarkersChanged) {
  const [markers] = useState(() => new MapMarkers(display));
  const followsPosts = display === 'POST_LIST';

  useEmitter(
    followsPosts ? EmitEventConstant.MAP_POST_DELETED : undefined,
    ({ postId }) => {
      if (!postId) return;
      markers.removePost(postId);
      onChanged(markers, true);
    },
    [onChanged],
  );
  useEmitter(
    followsPosts ? EmitEventConstant.MAP_POST_CREATE_UPDATE : undefined,
    ({ post }) => {
      if (!post.id) return;
      markers.showPost(post);
      onChanged(markers, true);
    },
    [onChanged],
  );

  const fetchData = async (requests: MapRequests) => {
    const found = await markers.fetch(requests);
    if (found) onChanged(markers);
    return found;
  };

  return { fetchData, getBusinessMarkers: markers.getBusinesses };
}
