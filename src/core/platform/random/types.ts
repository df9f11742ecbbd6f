export interface StrongRandom {
  /** Bytes that nobody can foresee. */
  bytes(count: number): Uint8Array;
}
