// What React Native and Expo put on the global object and don't declare themselves.

declare const performance: { now(): number };

declare function queueMicrotask(callback: () => void): void;
declare function requestIdleCallback(callback: () => void): number;
declare function cancelIdleCallback(handle: number): void;
declare function structuredClone<T>(value: T): T;

declare class TextDecoder {
  constructor(encoding?: 'utf-8', options?: { fatal?: boolean; ignoreBOM?: boolean });
  decode(bytes?: ArrayBuffer | ArrayBufferView): string;
}

interface RequestInit {
  /** Only a browser heeds it. */
  cache?: 'no-store';
}
