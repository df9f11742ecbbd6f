/**
 * Digests of short texts, at once: what the devices offer answers later, and browsers only on secure pages. For
 * passwords on their way to the server and for derived names, never for files.
 */
const hex = (bytes: Uint8Array) => Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('');

const rotateLeft = (word: number, by: number) => (word << by) | (word >>> (32 - by));
const rotateRight = (word: number, by: number) => rotateLeft(word, 32 - by);

/** The text's bytes, filled up to whole blocks of 64: a one, zeros, and at the end the length in bits. */
function blocksOf(text: string, isLittleEndian: boolean) {
  const bytes = new TextEncoder().encode(text);
  const filled = new Uint8Array(Math.ceil((bytes.length + 9) / 64) * 64);
  filled.set(bytes);
  filled[bytes.length] = 0x80;
  const view = new DataView(filled.buffer);
  const [low, high] = [(bytes.length << 3) >>> 0, Math.floor(bytes.length / 2 ** 29)];
  view.setUint32(filled.length - 8, isLittleEndian ? low : high, isLittleEndian);
  view.setUint32(filled.length - 4, isLittleEndian ? high : low, isLittleEndian);
  return view;
}

function textOf(words: Int32Array, isLittleEndian: boolean) {
  const view = new DataView(new ArrayBuffer(words.length * 4));
  words.forEach((word, index) => view.setInt32(index * 4, word, isLittleEndian));
  return hex(new Uint8Array(view.buffer));
}

/** The first 32 bits behind the point of a prime's root. */
const fraction = (root: number) => ((root % 1) * 2 ** 32) | 0;

const primes: number[] = [];
for (let number = 2; primes.length < 64; number += 1) {
  if (primes.every(prime => number % prime !== 0)) primes.push(number);
}
const SHA_START = primes.slice(0, 8).map(prime => fraction(Math.sqrt(prime)));
const SHA_ROUNDS = primes.map(prime => fraction(Math.cbrt(prime)));

/** SHA-256 of the text's UTF-8 bytes, as 64 lower-case hexadecimal characters. */
export function sha256(text: string): string {
  const blocks = blocksOf(text, false);
  const state = Int32Array.from(SHA_START);
  const schedule = new Int32Array(64);

  for (let block = 0; block < blocks.byteLength; block += 64) {
    for (let i = 0; i < 64; i += 1) {
      if (i < 16) {
        schedule[i] = blocks.getInt32(block + i * 4);
        continue;
      }
      const [near, far] = [schedule[i - 2]!, schedule[i - 15]!];
      const mixedNear = rotateRight(near, 17) ^ rotateRight(near, 19) ^ (near >>> 10);
      const mixedFar = rotateRight(far, 7) ^ rotateRight(far, 18) ^ (far >>> 3);
      schedule[i] = schedule[i - 16]! + mixedFar + schedule[i - 7]! + mixedNear;
    }

    let [a, b, c, d, e, f, g, h] = state as unknown as [number, number, number, number, number, number, number, number];
    for (let i = 0; i < 64; i += 1) {
      const choice = (e & f) ^ (~e & g);
      const majority = (a & b) ^ (a & c) ^ (b & c);
      const mixedE = rotateRight(e, 6) ^ rotateRight(e, 11) ^ rotateRight(e, 25);
      const mixedA = rotateRight(a, 2) ^ rotateRight(a, 13) ^ rotateRight(a, 22);
      const step = (h + mixedE + choice + SHA_ROUNDS[i]! + schedule[i]!) | 0;
      [h, g, f, e, d, c, b, a] = [g, f, e, (d + step) | 0, c, b, a, (step + mixedA + majority) | 0];
    }
    [a, b, c, d, e, f, g, h].forEach((word, i) => (state[i] = state[i]! + word));
  }
  return textOf(state, false);
}

const MD5_START = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476];
const MD5_ROUNDS = Array.from({ length: 64 }, (_, i) => Math.floor(Math.abs(Math.sin(i + 1)) * 2 ** 32) | 0);
const MD5_SHIFTS = [
  [7, 12, 17, 22],
  [5, 9, 14, 20],
  [4, 11, 16, 23],
  [6, 10, 15, 21],
] as const;
/** By quarter of the rounds: how three words are mixed, and which word of the block comes next. */
const MD5_MIXES = [
  (b: number, c: number, d: number, i: number) => [(b & c) | (~b & d), i],
  (b: number, c: number, d: number, i: number) => [(d & b) | (~d & c), 5 * i + 1],
  (b: number, c: number, d: number, i: number) => [b ^ c ^ d, 3 * i + 5],
  (b: number, c: number, d: number, i: number) => [c ^ (b | ~d), 7 * i],
] as const;

/** MD5 of the text's UTF-8 bytes, as 32 lower-case hexadecimal characters. It protects nothing: for derived names only. */
export function md5(text: string): string {
  const blocks = blocksOf(text, true);
  const state = Int32Array.from(MD5_START);

  for (let block = 0; block < blocks.byteLength; block += 64) {
    let [a, b, c, d] = state as unknown as [number, number, number, number];
    for (let i = 0; i < 64; i += 1) {
      const quarter = i >> 4;
      const [mixed, word] = MD5_MIXES[quarter]!(b, c, d, i) as [number, number];
      const sum = (a + mixed + MD5_ROUNDS[i]! + blocks.getInt32(block + (word % 16) * 4, true)) | 0;
      [a, d, c, b] = [d, c, b, (b + rotateLeft(sum, MD5_SHIFTS[quarter]![i % 4]!)) | 0];
    }
    [a, b, c, d].forEach((word, i) => (state[i] = state[i]! + word));
  }
  return textOf(state, true);
}
