const EARTH_RADIUS = 6371;

const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** Kilometres along the earth's surface. */
export function haversineDistanceKm(latitude1: number, longitude1: number, latitude2: number, longitude2: number) {
  const halfHeight = Math.sin(toRadians(latitude2 - latitude1) / 2);
  const halfWidth = Math.sin(toRadians(longitude2 - longitude1) / 2);
  const a = halfHeight ** 2 + Math.cos(toRadians(latitude1)) * Math.cos(toRadians(latitude2)) * halfWidth ** 2;
  // Rounding can take `a` past 1 for opposite ends of the earth.
  return EARTH_RADIUS * 2 * Math.atan2(Math.sqrt(a), Math.sqrt(Math.max(1 - a, 0)));
}
