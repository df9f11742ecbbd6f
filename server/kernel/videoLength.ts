import { open, type FileHandle } from 'node:fs/promises';

/** A real file has a handful of boxes side by side. */
const MOST_BOXES = 100;

async function read(file: FileHandle, at: number, length: number) {
  const { buffer, bytesRead } = await file.read(Buffer.alloc(length), 0, length, at);
  return bytesRead === length ? buffer : undefined;
}

/** Where the content of the first box of this type begins. A box starts with its size and its type. */
async function findBox(file: FileHandle, type: string, from: number) {
  for (let [at, i] = [from, 0]; i < MOST_BOXES && Number.isSafeInteger(at); i += 1) {
    const head = await read(file, at, 16);
    if (!head) return undefined;
    const isLarge = head.readUInt32BE(0) === 1;
    if (head.toString('latin1', 4, 8) === type) return at + (isLarge ? 16 : 8);
    at += isLarge ? Number(head.readBigUInt64BE(8)) : head.readUInt32BE(0);
  }
  return undefined;
}

/** The length of an MP4 or QuickTime video in milliseconds; undefined for any other file. */
export async function videoLength(path: string): Promise<number | undefined> {
  const file = await open(path);
  try {
    const movie = await findBox(file, 'moov', 0);
    const start = movie && (await findBox(file, 'mvhd', movie));
    const header = start && (await read(file, start, 32));
    if (!header) return undefined;
    const [ticksASecond, ticks] =
      header[0] === 1
        ? [header.readUInt32BE(20), Number(header.readBigUInt64BE(24))]
        : [header.readUInt32BE(12), header.readUInt32BE(16)];
    return ticksASecond > 0 ? Math.round((ticks / ticksASecond) * 1000) : undefined;
  } finally {
    await file.close();
  }
}
