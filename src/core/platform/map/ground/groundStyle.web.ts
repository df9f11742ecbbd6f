/*
 * Turns the five ground sources into a MapLibre style. The small helpers build the expressions
 * that the layers share: values that grow with the zoom, sizes by weight, and filters on the
 * `kind` and `from` that were written into the places' properties. The layers name the images
 * "grid" and "dot", which have to be supplied to the map separately.
 */
import type { ExpressionSpecification, StyleSpecification, SymbolLayerSpecification } from 'maplibre-gl';
import type { GroundData } from './groundData';

/**
 * `water` also fills rivers and lakes, and `countryName` also colours the districts, so a change
 * here shows in several layers.
 */
export const groundColors = {
  water: '#CBE3F3',
  shallows: '#DCEEF8',
  land: '#F7F5EC',
  border: '#C9BFDD',
  countryName: '#7A7291',
  cityName: '#443F57',
};

/**
 * Takes pairs of zoom and value, with the zooms rising. `byZoom(2, 3, 10, 14)` gives 3 up to zoom
 * 2, 8.5 at zoom 6, and 14 from zoom 10 on.
 */
const byZoom = (...stops: number[]): ExpressionSpecification =>
  ['interpolate', ['linear'], ['zoom'], ...stops] as never;
/** For a town, a city, and a metropolis. */
const bySize = (town: number, city: number, metropolis: number): ExpressionSpecification => [
  'step',
  ['get', 'weight'],
  town,
  150_000,
  city,
  1_000_000,
  metropolis,
];
const isKind = (kind: string): ExpressionSpecification => ['==', ['get', 'kind'], kind];
/**
 * MapLibre evaluates the zoom in a filter at whole levels only, so a place whose `from` is 6.5
 * appears at 7.
 */
const isDue: ExpressionSpecification = ['>=', ['zoom'], ['get', 'from']];

/**
 * Land, water, borders and names, all from the app's own files. It has no streets, and none are made up: people choose
 * addresses on this map. A faint grid (the image "grid") shows there that it moves.
 */
export function groundStyle({ land, borders, lakes, rivers, places }: GroundData): StyleSpecification {
  // `data` may be the features themselves or an address to load them from; MapLibre takes both.
  // Beyond `maxzoom` the tiles of that level are enlarged instead of cut anew.
  const source = (data: GroundData['land'], maxzoom = 9) =>
    ({ type: 'geojson', data, maxzoom, tolerance: 0.3 }) as const;
  // Lower sort keys are placed first and keep their room when names collide. The minus sign
  // therefore lets the greater weight win: -3000000 comes before -60000.
  const name: SymbolLayerSpecification['layout'] = {
    'text-field': ['get', 'name'],
    'symbol-sort-key': ['-', 0, ['get', 'weight']],
    'text-padding': 6,
  };
  const halo = { 'text-halo-color': '#FFFFFF', 'text-halo-width': 1.4 } as const;
  // Layers are drawn in this order, the first at the bottom. The shallows are a line along the
  // coast whose inner half the land then covers, so only the side towards the sea shows. Lakes lie
  // over the rivers that run through them, and names come last. In the cities' text size the zoom
  // has to stay outermost, as MapLibre demands, with the steps by weight inside it. From zoom 8.5
  // on the cities lose their dot, and with it the offset that kept the name clear of it.
  return {
    version: 8,
    sources: {
      land: { ...source(land), attribution: 'Natural Earth' },
      borders: source(borders),
      lakes: source(lakes),
      rivers: source(rivers),
      places: { ...source(places, 12), attribution: '© GeoNames' },
    },
    layers: [
      // Turns blue once the land has been drawn. Until then, a city would seem to lie in the sea.
      { id: 'water', type: 'background', paint: { 'background-color': groundColors.land } },
      {
        id: 'shallows',
        type: 'line',
        source: 'land',
        layout: { 'line-join': 'round' },
        paint: {
          'line-color': groundColors.shallows,
          'line-width': byZoom(2, 3, 10, 14),
          'line-blur': byZoom(2, 1, 10, 6),
        },
      },
      { id: 'land', type: 'fill', source: 'land', paint: { 'fill-color': groundColors.land } },
      {
        id: 'grid',
        type: 'fill',
        source: 'land',
        minzoom: 10,
        paint: { 'fill-pattern': 'grid', 'fill-opacity': byZoom(10, 0, 12, 1), 'fill-antialias': false },
      },
      {
        id: 'rivers',
        type: 'line',
        source: 'rivers',
        minzoom: 3,
        layout: { 'line-join': 'round', 'line-cap': 'round' },
        paint: { 'line-color': groundColors.water, 'line-width': byZoom(3, 0.6, 10, 5) },
      },
      { id: 'lakes', type: 'fill', source: 'lakes', paint: { 'fill-color': groundColors.water } },
      {
        id: 'borders',
        type: 'line',
        source: 'borders',
        layout: { 'line-join': 'round' },
        paint: { 'line-color': groundColors.border, 'line-width': byZoom(1, 0.6, 8, 1.8), 'line-dasharray': [3, 2] },
      },
      {
        id: 'districts',
        type: 'symbol',
        source: 'places',
        filter: ['all', isKind('district'), isDue],
        layout: { ...name, 'text-size': byZoom(9, 11, 14, 15), 'text-max-width': 8 },
        paint: { ...halo, 'text-color': groundColors.countryName },
      },
      {
        id: 'cities',
        type: 'symbol',
        source: 'places',
        filter: ['all', ['any', isKind('city'), isKind('capital')], isDue],
        layout: {
          ...name,
          'icon-image': ['step', ['zoom'], 'dot', 8.5, ''],
          'text-variable-anchor': ['left', 'right', 'top', 'bottom'],
          'text-radial-offset': ['step', ['zoom'], 0.5, 8.5, 0],
          'text-justify': 'auto',
          'text-size': [
            'interpolate',
            ['linear'],
            ['zoom'],
            3,
            bySize(11, 11, 12),
            8,
            bySize(12, 13, 16),
            12,
            bySize(13, 16, 21),
          ],
        },
        paint: { ...halo, 'text-color': groundColors.cityName },
      },
      {
        id: 'countries',
        type: 'symbol',
        source: 'places',
        maxzoom: 7,
        filter: ['all', isKind('country'), isDue],
        layout: { ...name, 'text-size': byZoom(1, 10, 5, 17), 'text-letter-spacing': 0.08, 'text-max-width': 7 },
        paint: { ...halo, 'text-color': groundColors.countryName },
      },
    ],
  };
}
