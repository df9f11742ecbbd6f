import type { MapMarkerFeature } from '@/features/mapView/constants/markers';
import { samplePicture } from './samplePicture';

export const CITY = { latitude: 37.5606, longitude: 126.9256 };
/** Degrees over which the points are spread. */
const SPREAD = 0.4;
const SKIES = ['#8EC5FF', '#FFB38E', '#B39DFF', '#8EDFB5'];

/** Pictures around a city, the denser the closer to it, and always in the same places. */
export function samplePoints(count: number): MapMarkerFeature[] {
  return Array.from({ length: count }, (_, i) => {
    const angle = i * 2.399963;
    const distance = SPREAD * (i / count) ** 1.5;
    const longitude = CITY.longitude + distance * Math.cos(angle);
    const latitude = CITY.latitude + distance * Math.sin(angle);
    const id = `${i}`;
    return {
      type: 'Feature',
      geometry: { type: 'Point', coordinates: [longitude, latitude] },
      properties: {
        id: `ALBUM-${id}`,
        markerType: 'ALBUM',
        data: { id, post_id: id, latitude, longitude },
        url: samplePicture(SKIES[i % SKIES.length]!),
      },
    };
  });
}
