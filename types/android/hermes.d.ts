// What Hermes has of those TypeScript libraries that tsconfig.json must leave out, because they bring more along.

interface ReadonlyArray<T> {
  findLast<S extends T>(matches: (value: T, index: number) => value is S): S | undefined;
  findLast(matches: (value: T, index: number) => unknown): T | undefined;
  findLastIndex(matches: (value: T, index: number) => unknown): number;
  toReversed(): T[];
  toSpliced(start: number, deleteCount?: number, ...items: T[]): T[];
  with(index: number, value: T): T[];
}

/**
 * Mutable arrays take these five signatures from ReadonlyArray, so a method added above reaches
 * them only once its name joins this list.
 */
interface Array<T> extends Pick<ReadonlyArray<T>, 'findLast' | 'findLastIndex' | 'toReversed' | 'toSpliced' | 'with'> {}

interface String {
  /**
   * Throws a TypeError if the pattern lacks the g flag, which the type can't show.
   */
  matchAll(pattern: RegExp): IterableIterator<RegExpExecArray>;
}

declare namespace Intl {
  interface DateTimeFormatOptions {
    hourCycle?: 'h11' | 'h12' | 'h23' | 'h24';
  }
}

declare class TextEncoder {
  encode(text?: string): Uint8Array<ArrayBuffer>;
}

declare function atob(base64: string): string;
/**
 * Each character stands for one byte, so one above U+00FF throws.
 */
declare function btoa(bytes: string): string;
