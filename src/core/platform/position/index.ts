/*
 * Gets the device's position through expo-location, once or as a watch, and turns failures into a
 * PositionError. A single request settles for a cached position if the options allow one, and
 * otherwise races a fresh one against a timer. A watch drops whatever arrives after it has been
 * ended.
 */
import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  getLastKnownPositionAsync,
  hasServicesEnabledAsync,
  watchPositionAsync,
  type LocationObject,
} from 'expo-location';
import { PositionError, PositionErrorCode, type Positioning, type PositionOptions } from './types';

const settings = ({ enableHighAccuracy }: PositionOptions) => ({
  accuracy: enableHighAccuracy ? Accuracy.High : Accuracy.Balanced,
  // The app gets a position on each return to the foreground, so dismissing that dialog would reopen it.
  mayShowUserSettingsDialog: false,
});

const coordinates = ({ coords }: LocationObject) => ({ latitude: coords.latitude, longitude: coords.longitude });

/**
 * The library's own error isn't interpreted. The permission at this moment decides the code, and a
 * PositionError, such as the timeout, passes through unchanged.
 */
async function explain(reason: unknown) {
  if (reason instanceof PositionError) return reason;
  const { granted } = await getForegroundPermissionsAsync();
  return new PositionError(granted ? PositionErrorCode.POSITION_UNAVAILABLE : PositionErrorCode.PERMISSION_DENIED);
}

export const position: Positioning = {
  async current(options = {}) {
    let timer: ReturnType<typeof setTimeout> | undefined;
    try {
      // With maximumAge missing or 0, no cached position is asked for.
      const known = options.maximumAge && (await getLastKnownPositionAsync({ maxAge: options.maximumAge }));
      if (known) return coordinates(known);
      const late = new Promise<never>((_, reject) => {
        // Without a timeout this promise never settles, so the race waits for the position alone.
        if (options.timeout === undefined) return;
        timer = setTimeout(() => reject(new PositionError(PositionErrorCode.TIMEOUT)), options.timeout);
      });
      return coordinates(await Promise.race([getCurrentPositionAsync(settings(options)), late]));
    } catch (error) {
      throw await explain(error);
    } finally {
      clearTimeout(timer);
    }
  },

  watch(options, onPosition, onError) {
    let isOver = false;
    const fail = async (reason: unknown) => {
      const error = await explain(reason);
      // Checked after the permission query, because the watch may have been ended while that was
      // running.
      if (!isOver) onError(error);
    };
    const watching = watchPositionAsync(
      { ...settings(options), distanceInterval: options.distanceFilter },
      found => {
        if (!isOver) onPosition(coordinates(found));
      },
      reason => void fail(reason),
    );
    watching.catch(fail);
    return () => {
      isOver = true;
      // The watch may still be starting, so the removal waits for its subscription. If the start
      // failed, there is nothing to remove.
      watching.then(
        subscription => subscription.remove(),
        () => {},
      );
    };
  },

  isServiceOn: hasServicesEnabledAsync,
};
