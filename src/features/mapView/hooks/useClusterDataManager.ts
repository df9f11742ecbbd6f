import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { MapRegion } from '@/core/platform/map/types';
import { SCREEN_WIDTH } from '@/core/ui/sizes';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { haversineDistanceKm } from '@/core/utils/distance';
import { useNetWorkStatus } from '@/core/utils/hooks/useNetWorkStatus';
import type { MapMarkerFeature } from '../constants/markers';
import { getRadiusFromRegion, getZoomFromRegion } from '../functions/region';

/** `zoom` is a whole number, `radius` in whole kilometres. */
export type FetchMarkers = (
  region: MapRegion,
  zoom: number,
  radius: number,
) => Promise<MapMarkerFeature[] | undefined> | MapMarkerFeature[] | undefined;

interface Circle {
  latitude: number;
  longitude: number;
  radius: number;
}

/** A map that nobody has moved tells its centre a little differently. In kilometres. */
const ROUNDING = 0.001;

export const isWithin = (inner: Circle, outer: Circle | undefined) =>
  outer !== undefined &&
  haversineDistanceKm(inner.latitude, inner.longitude, outer.latitude, outer.longitude) + inner.radius <=
    outer.radius + ROUNDING;

interface ClusterDataManagerOptions {
  region: MapRegion | undefined;
  fetchData: FetchMarkers;
  debounceTime?: number;
}

/** The points of the region on the screen. Asks for them once it rests, unless what was fetched last covers it. */
export function useClusterDataManager({ region, fetchData, debounceTime = 300 }: ClusterDataManagerOptions) {
  const [clusterData, setClusterData] = useState<MapMarkerFeature[]>([]);
  const [order] = useState(() => new AnswerOrder());
  const lastFetched = useRef<Circle>(undefined);
  /** The newest request. A map that comes to rest for the first time may tell nearly the same region again. */
  const underWay = useRef<Circle>(undefined);
  /** Answers that come within one frame are drawn once: the first at once, and of the others the last. */
  const frame = useRef<number>(undefined);
  const waiting = useRef<MapMarkerFeature[]>(undefined);

  function apply(list: MapMarkerFeature[]) {
    if (frame.current !== undefined) {
      waiting.current = list;
      return;
    }
    setClusterData(list);
    frame.current = requestAnimationFrame(() => {
      frame.current = undefined;
      const next = waiting.current;
      waiting.current = undefined;
      if (next) apply(next);
    });
  }
  useEffect(() => () => cancelAnimationFrame(frame.current ?? 0), []);

  /** When a region is fetched, it may be another one than when the map came to rest there. */
  const newestFetch = useRef(fetchData);
  useEffect(() => void (newestFetch.current = fetchData), [fetchData]);

  async function fetchRegion(wanted: MapRegion) {
    // The radius drops its fraction, and would be 0 at street level.
    const radius = getRadiusFromRegion(wanted) + 1;
    const circle = { latitude: wanted.latitude, longitude: wanted.longitude, radius };
    if (isWithin(circle, lastFetched.current) || isWithin(circle, underWay.current)) return;
    const askedAt = order.ask();
    underWay.current = circle;
    try {
      const list = await newestFetch.current(wanted, getZoomFromRegion(wanted, SCREEN_WIDTH), radius);
      if (!list || !order.accept('region', askedAt)) return;
      lastFetched.current = circle;
      apply(list);
    } catch (error) {
      console.warn('The markers of this region could not be fetched', error);
    } finally {
      if (underWay.current === circle) underWay.current = undefined;
    }
  }

  // What failed without a connection is fetched once there is one, also if the map rests.
  const [, isReachable] = useNetWorkStatus();
  const fetchShown = useEffectEvent(fetchRegion);
  useEffect(() => {
    if (!region) return undefined;
    const timer = setTimeout(() => void fetchShown(region), debounceTime);
    return () => clearTimeout(timer);
  }, [region, isReachable, debounceTime]);

  return {
    clusterData,
    /** Replaces the points at once, also in place of an answer that waits to be drawn. */
    setClusterData(list: MapMarkerFeature[] = []) {
      waiting.current = undefined;
      setClusterData(list);
    },
    /** Has the next region fetched even if it lies within what was fetched last. */
    forgetFetchedArea() {
      lastFetched.current = undefined;
      underWay.current = undefined;
    },
  };
}
