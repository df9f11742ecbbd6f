import Supercluster from 'supercluster';
import { boundsInView } from '@/core/platform/map/geometry';
import type { MapViewport } from '@/core/platform/map/types';
import type { MapMarker, MapMarkerFeature, MapMarkerItem } from '../constants/markers';

export interface ClusterOptions {
  minZoom: number;
  maxZoom: number;
  /** Points on the screen within which markers are joined. */
  radius: number;
}

interface Overview {
  /** How many different things a cluster holds. */
  count: number;
  /** The point whose look the cluster has. */
  firstMarker?: MapMarkerFeature;
}

/** The clusterer counts its levels from an earth that is 512 points wide, the app from one of 256. */
const LEVELS_AHEAD = 1;
/** Half of the largest marker: one whose edge is in view counts as in view. */
const MARKER_REACH = 50;
/** An animation may end a hair below the level that it was to reach. */
const ROUNDING = 0.01;

/** The pictures of one post are one thing, and so are the addresses of one card. */
function keyOf({ id, data }: MapMarker) {
  const { post_id: postId, business_card_id: cardId } = data as { post_id?: unknown; business_card_id?: unknown };
  return String(postId || cardId || id);
}

export function describeCluster(leaves: readonly MapMarkerFeature[]): Overview {
  return {
    count: new Set(leaves.map(leaf => keyOf(leaf.properties))).size,
    firstMarker: leaves.find(leaf => leaf.properties.markerType === 'ALBUM') ?? leaves[0],
  };
}

export function createClusterer(points: readonly MapMarkerFeature[], { minZoom, maxZoom, radius }: ClusterOptions) {
  const index = new Supercluster<MapMarker, object>({
    minZoom: minZoom - LEVELS_AHEAD,
    maxZoom: maxZoom - LEVELS_AHEAD,
    minPoints: 2,
    extent: 512,
    radius,
  }).load([...points]);
  const overviews = new Map<number, Overview>();

  /** All points of a cluster; none if there is no such cluster any more. */
  function getChildrenMarkerList(clusterId: number | undefined): MapMarkerFeature[] {
    if (clusterId === undefined) return [];
    try {
      return index.getLeaves(clusterId, Infinity) as MapMarkerFeature[];
    } catch {
      return [];
    }
  }

  function getMarkersOverview(clusterId: number): Overview {
    const known = overviews.get(clusterId) ?? describeCluster(getChildrenMarkerList(clusterId));
    overviews.set(clusterId, known);
    return known;
  }

  function toItem(point: ReturnType<typeof index.getClusters>[number]): MapMarkerItem | undefined {
    const [longitude, latitude] = point.geometry.coordinates as [number, number];
    const coordinate = { latitude, longitude };
    if (!('cluster' in point.properties)) {
      const marker = point.properties as MapMarker;
      return { ...marker, id: `${marker.markerType}.${marker.id}`, coordinate };
    }
    const clusterId = Number(point.id);
    const { count, firstMarker } = getMarkersOverview(clusterId);
    const id = `${latitude}.${longitude}.${count}`;
    return firstMarker && { ...firstMarker.properties, id, coordinate, pointsCount: count, clusterId };
  }

  return {
    getChildrenMarkerList,
    /** What there is to draw. */
    markersInView(viewport: MapViewport): MapMarkerItem[] {
      const level = Math.floor(viewport.zoom + ROUNDING) - LEVELS_AHEAD;
      return index.getClusters(boundsInView(viewport, MARKER_REACH), level).flatMap(point => toItem(point) ?? []);
    },
  };
}
