import { createRoot } from 'react-dom/client';
import { View } from 'react-native';
import { CITY, samplePoints } from '@/app/devGallery/samplePoints';
import { regionAt } from '@/core/platform/map/geometry';
import { createClusterer } from '@/features/mapView/functions/clusterer';

const POINTS = samplePoints(10_000);

/** What a map's markers can't do without: clustering the points, and drawing as many plain views. Milliseconds. */
export async function timePlainMarkers(width: number, height: number) {
  const place = document.body.appendChild(document.createElement('div'));
  const root = createRoot(place);
  const begun = performance.now();
  const clusterer = createClusterer([...POINTS], { minZoom: 3, maxZoom: 20, radius: 83 });
  const region = regionAt(CITY, 12, { width, height });
  const markers = clusterer.markersInView({ region, zoom: 12, heading: 0, width, height });
  root.render(markers.map(({ id }) => <View key={id} style={{ width: 70, height: 70 }} />));
  await new Promise(requestAnimationFrame);
  while (place.childElementCount < markers.length) await new Promise(requestAnimationFrame);
  const time = performance.now() - begun;
  root.unmount();
  place.remove();
  return { time, count: markers.length };
}
