import type { Position } from '../../position/types';
import { clipRing, isInBox, type Box } from './clip';
import { textToLine, thin, type Line } from './lines';
import { readPlaces, type PlaceRow } from './places';
import { places } from './places.json';
import shapes from './shapes.json';

type Sources<T> = Record<'land' | 'lakes' | 'borders' | 'rivers' | 'places', T>;
/** What the map's sources show, or where its worker can read that. */
export type GroundData = Sources<GeoJSON.FeatureCollection | string>;

const toFeature = (geometry: GeoJSON.Geometry, properties = {}): GeoJSON.Feature => ({
  type: 'Feature',
  properties,
  geometry,
});
const area = (coordinates: Line[]) => toFeature({ type: 'Polygon', coordinates });
const line = (coordinates: Line) => toFeature({ type: 'LineString', coordinates });
const ringsOf = (text: string) => text.split(' ').map(textToLine);

/** The zoom from which on a place has its name on the map. */
function firstZoom({ kind, weight }: PlaceRow) {
  if (kind === 'country') return weight > 1000 ? 0 : weight > 100 ? 1.5 : weight > 20 ? 3 : 4;
  if (kind === 'district') return 9.5;
  if (kind === 'capital') return 3.5;
  return weight > 3_000_000 ? 4 : weight > 900_000 ? 5 : weight > 250_000 ? 6.5 : weight > 60_000 ? 8 : 9.5;
}

/** Makes a place's name on the map. `language` as browsers write it: "ko". */
function nameWriter(language: string) {
  const countries = new Intl.DisplayNames([language, 'en'], { type: 'region' });
  const own = language.split('-')[0] === 'ko' ? 'KR' : language.split('-')[0] === 'vi' ? 'VN' : '';
  const nameOf = ({ kind, name, localName, country }: PlaceRow) =>
    kind === 'country' ? countries.of(name) : country === own && localName ? localName : name;
  return (place: PlaceRow) =>
    toFeature(
      { type: 'Point', coordinates: [place.longitude, place.latitude] },
      { kind: place.kind, name: nameOf(place), weight: place.weight, from: firstZoom(place) },
    );
}

/** Degrees to each side, which is more than a screen shows from `CLOSE_ZOOM` on. */
const REACH = 4;
/** Of the map's library. */
export const CLOSE_ZOOM = 8;

/** Milliseconds of work after which the page may draw and answer. */
const SLICE = 8;
const pause = () => new Promise<void>(resolve => void setTimeout(resolve, 0));

async function collect<Item>(items: Item[], make: (item: Item) => GeoJSON.Feature | undefined) {
  const features: GeoJSON.Feature[] = [];
  let start = performance.now();
  for (const item of items) {
    const feature = make(item);
    if (feature) features.push(feature);
    if (performance.now() - start < SLICE) continue;
    await pause();
    start = performance.now();
  }
  return { type: 'FeatureCollection', features } satisfies GeoJSON.FeatureCollection;
}

/** What a map needs of the ground. Of what it doesn't need, no points are left. */
interface Needs {
  edge(ring: Line): Line;
  line(points: Line): Line;
  hasPlace(place: PlaceRow): boolean;
}

async function selectGround(language: string, needs: Needs) {
  const toArea = (text: string) => {
    const rings = ringsOf(text).map(needs.edge);
    return rings[0]!.length > 0 ? area(rings.filter(ring => ring.length > 0)) : undefined;
  };
  const toLine = (text: string) => {
    const points = needs.line(textToLine(text));
    return points.length > 0 ? line(points) : undefined;
  };
  const toName = nameWriter(language);
  return {
    land: await collect(shapes.land.split(','), toArea),
    lakes: await collect(shapes.lakes.split(','), toArea),
    borders: await collect(shapes.borders.split(' '), toLine),
    rivers: await collect(shapes.rivers.split(' '), toLine),
    places: await collect(readPlaces(places), place => (needs.hasPlace(place) ? toName(place) : undefined)),
  } satisfies GroundData;
}

/** What lies around a place. The whole earth takes a hundred times the work, so a map that opens there begins with this. */
export function groundAround({ latitude, longitude }: Position, language: string) {
  const box: Box = [longitude - REACH, latitude - REACH, longitude + REACH, latitude + REACH];
  return selectGround(language, {
    edge: ring => clipRing(ring, box),
    line: points => (points.some(point => isInBox(point, box)) ? points : []),
    hasPlace: place => isInBox([place.longitude, place.latitude], box),
  });
}

/** The zoom up to which a map shows so much of the earth that its finer lines can't be seen. */
export const AFAR_ZOOM = 3;
/** Degrees: one or two points of the screen there. */
const AFAR_DETAIL = 0.15;

/** The whole earth, roughly. */
export const groundFromAfar = (language: string) =>
  selectGround(language, {
    edge(ring) {
      const rough = thin(ring, AFAR_DETAIL);
      return rough.length > 3 ? rough : [];
    },
    line: points => thin(points, AFAR_DETAIL),
    hasPlace: place => firstZoom(place) <= AFAR_ZOOM,
  });

/** The map's worker reads it from there, so the page needn't keep it or copy it. */
async function write<Item>(items: Item[], make: (item: Item) => GeoJSON.Feature) {
  const slices: Blob[] = [];
  let json = '';
  let start = performance.now();
  for (const item of items) {
    json += `${slices.length > 0 || json ? ',' : ''}${JSON.stringify(make(item))}`;
    if (performance.now() - start < SLICE) continue;
    slices.push(new Blob([json]));
    json = '';
    await pause();
    start = performance.now();
  }
  const whole = new Blob(['{"type":"FeatureCollection","features":[', ...slices, json, ']}'], {
    type: 'application/json',
  });
  return URL.createObjectURL(whole);
}

const writeShapes = async () => ({
  land: await write(shapes.land.split(','), rings => area(ringsOf(rings))),
  lakes: await write(shapes.lakes.split(','), rings => area(ringsOf(rings))),
  borders: await write(shapes.borders.split(' '), text => line(textToLine(text))),
  rivers: await write(shapes.rivers.split(' '), text => line(textToLine(text))),
});

let shapeAddresses: ReturnType<typeof writeShapes> | undefined;
const placeAddresses = new Map<string, Promise<string>>();

export async function wholeGround(language: string): Promise<Sources<string>> {
  const names = placeAddresses.get(language) ?? write(readPlaces(places), nameWriter(language));
  placeAddresses.set(language, names);
  return { ...(await (shapeAddresses ??= writeShapes())), places: await names };
}
