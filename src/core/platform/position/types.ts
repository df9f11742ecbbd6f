export interface Position {
  latitude: number;
  longitude: number;
}

export interface PositionOptions {
  enableHighAccuracy?: boolean;
  /** Milliseconds until the attempt fails with `TIMEOUT`. */
  timeout?: number;
  /** Accept a cached position up to this many milliseconds old. */
  maximumAge?: number;
  /** Metres to move before a watch reports again. */
  distanceFilter?: number;
}

/** The W3C's Geolocation error codes. */
export const PositionErrorCode = { PERMISSION_DENIED: 1, POSITION_UNAVAILABLE: 2, TIMEOUT: 3 } as const;

export class PositionError extends Error {
  constructor(
    readonly code: (typeof PositionErrorCode)[keyof typeof PositionErrorCode],
    message = 'No position',
  ) {
    super(message);
    this.name = 'PositionError';
  }
}

export interface Positioning {
  /** Gets the position once. Rejects with a `PositionError`. On Android, request the permission first. */
  current(options?: PositionOptions): Promise<Position>;
  /** Reports positions until the returned function is called. */
  watch(
    options: PositionOptions,
    onPosition: (position: Position) => void,
    onError: (error: PositionError) => void,
  ): () => void;
  /** Whether the device's location service is switched on. */
  isServiceOn(): Promise<boolean>;
}
