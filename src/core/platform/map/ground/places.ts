export interface PlaceRow {
  kind: 'country' | 'capital' | 'city' | 'district';
  /** International. A country's is its code. */
  name: string;
  /** In Korean or Vietnamese, for places there. */
  localName?: string;
  /** Two letters. */
  country: string;
  /** The code of its province or state. Codes are only unique within their country. */
  region?: string;
  latitude: number;
  longitude: number;
  /** What comes first where names are close: a country's area, else the people who live there. */
  weight: number;
}

export function readPlaces(text: string): PlaceRow[] {
  return text.split('\n').map(row => {
    const [kind, name = '', localName, country = '', region, latitude, longitude, weight] = row.split('\t');
    return {
      kind: kind as PlaceRow['kind'],
      name,
      localName: localName || undefined,
      country,
      region: region || undefined,
      latitude: Number(latitude),
      longitude: Number(longitude),
      weight: Number(weight),
    };
  });
}
