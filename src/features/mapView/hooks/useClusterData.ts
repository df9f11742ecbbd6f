/*
 * Joins the fetching of markers to their grouping. The manager asks for the points around a region
 * that has come to rest, and a clusterer made from these points picks what the current viewport
 * shows. When a new list of points arrives, the first of their pictures are preloaded.
 */
import { useEffect } from 'react';
import { preloadPictures } from '@/core/platform/cachedPicture/preload';
import type { MapViewport } from '@/core/platform/map/types';
import { normalize } from '@/core/ui/sizes';
import { isUrl } from '@/core/utils/values';
import { createClusterer } from '../functions/clusterer';
import { useClusterDataManager, type FetchMarkers } from './useClusterDataManager';

const CLUSTER_RADIUS = normalize(80);
/** Pictures that are fetched ahead of what is in view. */
const AHEAD = 30;

/** The markers to draw for what is on the screen. */
export function useClusterData(viewport: MapViewport, fetchData: FetchMarkers, minZoom: number, maxZoom: number) {
  const { clusterData, ...manager } = useClusterDataManager({ region: viewport.region, fetchData });
  const clusterer = createClusterer(clusterData, { minZoom, maxZoom, radius: CLUSTER_RADIUS });
  const markerList = clusterer.markersInView(viewport);

  useEffect(() => {
    const pictures = clusterData.map(({ properties }) => properties.url).filter(url => url && isUrl(url)) as string[];
    // Repeats are dropped before the cut, so points that share a picture take up one of the 30
    // places.
    preloadPictures([...new Set(pictures)].slice(0, AHEAD));
  }, [clusterData]);

  return { ...manager, markerList, getChildrenMarkerList: clusterer.getChildrenMarkerList };
}
