import { position } from '@/core/platform/position';
import { PositionError, PositionErrorCode, type Position, type PositionOptions } from '@/core/platform/position/types';
import { isLocationAllowed } from './permissions';

const MINUTE = 60_000;

const ONE_FIX: PositionOptions = { enableHighAccuracy: false, timeout: 15_000, maximumAge: 10 * MINUTE };
const EXACT_FIX: PositionOptions = { enableHighAccuracy: true, timeout: 15_000, maximumAge: 0 };
const WATCH: PositionOptions = { enableHighAccuracy: false, distanceFilter: 0, timeout: 10_000, maximumAge: MINUTE };
const MAX_ATTEMPTS = 3;
const SMART_TIMEOUT = 15_000;

const isTimeout = (error: unknown) => error instanceof PositionError && error.code === PositionErrorCode.TIMEOUT;

/** Undefined if the device gives no position. A timeout is retried, a refusal isn't. */
async function readPosition(options: PositionOptions): Promise<Position | undefined> {
  for (let attempt = 1; attempt <= MAX_ATTEMPTS; attempt += 1) {
    try {
      return getCorrectLocation(await position.current(options));
    } catch (error) {
      console.debug('No position.', error instanceof PositionError ? error.code : '');
      if (!isTimeout(error)) return undefined;
    }
  }
  return undefined;
}

/** A coarse position, which may be some minutes old. */
export const getCurrentLocation = (options?: PositionOptions) =>
  readPosition({ ...ONE_FIX, ...options, enableHighAccuracy: false });

/** The first position that comes, within 15 seconds. */
export const getSmartLocation = () =>
  new Promise<Position | undefined>(resolve => {
    let stopWatching = () => {};
    let isSettled = false;
    const settle = (found?: Position) => {
      if (isSettled) return;
      isSettled = true;
      clearTimeout(timer);
      stopWatching();
      resolve(found);
    };
    const timer = setTimeout(settle, SMART_TIMEOUT);
    // A watch may report its error again and again.
    let fallback: Promise<void> | undefined;
    stopWatching = position.watch(
      WATCH,
      found => settle(getCorrectLocation(found)),
      () => void (fallback ??= getCurrentLocation().then(settle)),
    );
    if (isSettled) stopWatching();
  });

/** Explains a refusal, unless `mayExplain` says no to that. */
export const getCurrentLocationWithPermission = async (mayExplain = () => true) =>
  (await isLocationAllowed(mayExplain)) ? getCurrentLocation() : undefined;

/** A precise and new position; the coarse one only if the device can't give that. */
export async function getExactLocationWithPermission() {
  if (!(await isLocationAllowed(() => true))) return undefined;
  return position.current(EXACT_FIX).then(getCorrectLocation, () => getCurrentLocation());
}

/** Keeps only the two coordinates. */
export const getCorrectLocation = ({ latitude, longitude }: Position): Position => ({ latitude, longitude });

/** A place as the geographic service describes it. */
export interface GeoModel extends Position {
  country_id?: string | number | null;
  province_id?: string | number | null;
  district_id?: string | number | null;
  ward_id?: string | number | null;
  name?: string | null;
}

export const convertGeoModelToAddress = (model: GeoModel) => ({
  latitude: model.latitude,
  longitude: model.longitude,
  country: model.country_id ?? undefined,
  province: model.province_id ?? undefined,
  district: model.district_id ?? undefined,
  ward: model.ward_id ?? undefined,
  name: model.name ?? undefined,
});
