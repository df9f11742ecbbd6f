import type { MapService } from '@/core/platform/map/types';
import { laterCode } from '@/core/utils/laterCode';

/** The device's map. Its library is downloaded when the first map opens. */
export const mapCode = laterCode(async () => {
  const map: MapService = await import('@/core/platform/map');
  await map.prepare?.();
  return map;
});

/** Call it as soon as a map is certain to open, also if its place isn't known yet. */
export const loadMap = () =>
  void mapCode.load().catch(error => console.warn('CheckCode: the map could not be loaded', error));
