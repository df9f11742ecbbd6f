/** Milliseconds of one round: two beats, then a rest. */
export const HEART_BEAT_ROUND = 4210;
/** The size of the sign at moments of the round, from 0 to 1. */
export const HEART_BEAT = [
  [0, 1],
  [0.08, 1.2],
  [0.16, 0.8],
  [0.24, 1.2],
  [0.32, 0.8],
  [0.4, 1],
  [1, 1],
] as const;
