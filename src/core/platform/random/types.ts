export interface StrongRandom {
  /** Cryptographically secure random bytes. */
  bytes(count: number): Uint8Array;
}
