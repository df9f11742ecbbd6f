/*
 * Gets positions from the browser's Geolocation API, once or as a watch, and converts its results
 * and errors to the app's own types. Without that API, both ways report POSITION_UNAVAILABLE.
 */
import { PositionError, PositionErrorCode, type Positioning } from './types';

const geolocation = globalThis.navigator?.geolocation as Geolocation | undefined;

const coordinates = ({ coords }: GeolocationPosition) => ({ latitude: coords.latitude, longitude: coords.longitude });

/**
 * PositionErrorCode has the same numbers as the browser, so the code needs no mapping: 3 is
 * TIMEOUT in both.
 */
const explain = ({ code, message }: GeolocationPositionError) =>
  new PositionError(code as PositionError['code'], message);

const unavailable = () => new PositionError(PositionErrorCode.POSITION_UNAVAILABLE);

export const position: Positioning = {
  current: options =>
    new Promise((resolve, reject) => {
      if (!geolocation) return reject(unavailable());
      geolocation.getCurrentPosition(
        found => resolve(coordinates(found)),
        error => reject(explain(error)),
        options,
      );
    }),

  watch(options, onPosition, onError) {
    if (!geolocation) {
      // The timer holds the error back until watch has returned, so the caller already has the
      // function that cancels it.
      const timer = setTimeout(() => onError(unavailable()));
      return () => clearTimeout(timer);
    }
    const id = geolocation.watchPosition(
      found => onPosition(coordinates(found)),
      error => onError(explain(error)),
      options,
    );
    return () => geolocation.clearWatch(id);
  },

  /** Browsers don't expose whether the device's location service is on. */
  isServiceOn: async () => geolocation !== undefined,
};
