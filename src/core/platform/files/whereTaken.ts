/** Bytes that go in the place of others; the file keeps its length. */
export interface Patch {
  at: number;
  bytes: Uint8Array<ArrayBuffer>;
}

/** Reads a range of a file; less where the file ends. */
export type ReadRange = (start: number, end: number) => Promise<Uint8Array<ArrayBuffer>>;

interface Part {
  at: number;
  length: number;
}

/** Photos have at most some 64 KB of each kind of metadata. */
const LONGEST_PART = 1024 * 1024;
const WINDOW = 64 * 1024;

const textOf = (bytes: Uint8Array) => Array.from(bytes, byte => String.fromCharCode(byte)).join('');
const bytesOf = (text: string) => Array.from(text, letter => letter.charCodeAt(0));

const viewOf = ({ buffer, byteOffset, length }: Uint8Array<ArrayBuffer>) => new DataView(buffer, byteOffset, length);

/** Many small reads in a row take one from the disk. Reading past the end of the file throws. */
function createReader(read: ReadRange) {
  let [start, known] = [0, new Uint8Array()];
  return async (at: number, length: number) => {
    if (at < start || at + length > start + known.length) {
      [start, known] = [at, await read(at, at + Math.max(length, WINDOW))];
    }
    if (length > known.length - (at - start)) throw new RangeError('The file ends here');
    return viewOf(known.subarray(at - start, at - start + length));
  };
}

type Reader = ReturnType<typeof createReader>;

const textAt = (view: DataView, at: number, length = 4) =>
  textOf(new Uint8Array(view.buffer, view.byteOffset + at, length));

/** Reads numbers one after the other. */
function createCursor(view: DataView, at: number) {
  return (bytes: number) => {
    let value = 0;
    for (const end = at + bytes; at < end; at += 1) value = value * 256 + view.getUint8(at);
    return value;
  };
}

// --- Where the metadata are, in each kind of file ---

type FindParts = (read: Reader, size: number) => Promise<Part[]>;

const partsOfJpeg: FindParts = async read => {
  const parts: Part[] = [];
  for (let at = 2; ;) {
    const head = await read(at, 4);
    const [marker, length] = [head.getUint16(0), head.getUint16(2)];
    // The picture itself begins.
    if (marker < 0xffc0 || marker === 0xffda) return parts;
    if (marker === 0xffe1) parts.push({ at: at + 4, length: length - 2 });
    at += 2 + length;
  }
};

const PNG_METADATA = new Set(['eXIf', 'iTXt', 'tEXt', 'zTXt']);

const partsOfPng: FindParts = async (read, size) => {
  const parts: Part[] = [];
  for (let at = 8; at < size;) {
    const head = await read(at, 8);
    const length = head.getUint32(0);
    // With its name and checksum.
    if (PNG_METADATA.has(textAt(head, 4))) parts.push({ at: at + 4, length: length + 8 });
    at += 12 + length;
  }
  return parts;
};

const partsOfWebp: FindParts = async (read, size) => {
  const parts: Part[] = [];
  for (let at = 12; at < size;) {
    const head = await read(at, 8);
    const [name, length] = [textAt(head, 0), head.getUint32(4, true)];
    if (name === 'EXIF' || name === 'XMP ') parts.push({ at: at + 8, length });
    at += 8 + length + (length % 2);
  }
  return parts;
};

interface Box extends Part {
  name: string;
}

/** HEIC pictures and videos consist of boxes, which hold others. */
async function boxesIn(read: Reader, start: number, end: number): Promise<Box[]> {
  const boxes: Box[] = [];
  for (let at = start; at < end;) {
    const head = await read(at, 8);
    const short = head.getUint32(0);
    const before = short === 1 ? 16 : 8;
    // Zero stands for "up to the end".
    const whole = short === 1 ? createCursor(await read(at + 8, 8), 0)(8) : short || end - at;
    if (whole < before) break;
    boxes.push({ name: textAt(head, 4), at: at + before, length: whole - before });
    at += whole;
  }
  return boxes;
}

/** The numbers of the items that are metadata. */
async function metadataItems(read: Reader, { at, length }: Box): Promise<Set<number>> {
  const version = (await read(at, 1)).getUint8(0);
  const found = new Set<number>();
  for (const item of await boxesIn(read, at + (version === 0 ? 6 : 8), at + length)) {
    const entry = await read(item.at, item.length);
    const idSize = entry.getUint8(0) < 3 ? 2 : 4;
    const kind = textAt(entry, 6 + idSize);
    if (kind === 'Exif' || kind === 'mime') found.add(createCursor(entry, 4)(idSize));
  }
  return found;
}

/** Where the wanted items lie. The sizes of the list's own numbers stand at its beginning. */
async function placesOfItems(read: Reader, { at, length }: Box, wanted: Set<number>): Promise<Part[]> {
  const parts: Part[] = [];
  const view = await read(at, length);
  const [version, sizes, more] = [view.getUint8(0), view.getUint8(4), view.getUint8(5)];
  const idSize = version < 2 ? 2 : 4;
  const next = createCursor(view, 6);
  for (let items = next(idSize); items > 0; items -= 1) {
    const isWanted = wanted.has(next(idSize));
    const isInFile = version === 0 || next(2) === 0;
    next(2);
    const base = next(more >> 4);
    for (let extents = next(2); extents > 0; extents -= 1) {
      if (version > 0) next(more & 15);
      const part = { at: base + next(sizes >> 4), length: next(sizes & 15) };
      if (isWanted && isInFile) parts.push(part);
    }
  }
  return parts;
}

const partsOfBoxes: FindParts = async (read, size) => {
  const boxes = await boxesIn(read, 0, size);
  const insideOf = async (name: string, before: number) => {
    const box = boxes.find(found => found.name === name);
    return box ? boxesIn(read, box.at + before, box.at + box.length) : [];
  };
  const [ofPicture, ofVideo] = [await insideOf('meta', 4), await insideOf('moov', 0)];
  const [names, places] = ['iinf', 'iloc'].map(name => ofPicture.find(box => box.name === name));
  return [
    ...boxes.filter(({ name }) => name === 'uuid'),
    ...ofVideo.filter(({ name }) => name === 'udta' || name === 'meta'),
    ...(names && places ? await placesOfItems(read, places, await metadataItems(read, names)) : []),
  ];
};

function finderFor(head: string): FindParts | undefined {
  if (head.startsWith('\xff\xd8')) return partsOfJpeg;
  if (head.startsWith('\x89PNG')) return partsOfPng;
  if (head.startsWith('RIFF') && head.endsWith('WEBP')) return partsOfWebp;
  return head.slice(4, 8) === 'ftyp' ? partsOfBoxes : undefined;
}

// --- Emptying them ---

const GPS_DIRECTORY = 0x8825;
/** The bytes that a value of each EXIF type takes. */
const VALUE_SIZES = [0, 1, 1, 2, 4, 8, 1, 1, 2, 4, 8, 4, 8];

/** Leaves an empty directory. All else, such as the orientation, stays where it is. */
function emptyGps(bytes: Uint8Array<ArrayBuffer>): void {
  const view = viewOf(bytes);
  const isLittle = view.getUint16(0) === 0x4949;
  const short = (at: number) => view.getUint16(at, isLittle);
  const long = (at: number) => view.getUint32(at, isLittle);
  const entriesOf = (directory: number) => Array.from({ length: short(directory) }, (_, i) => directory + 2 + 12 * i);
  const pointer = entriesOf(long(4)).find(at => short(at) === GPS_DIRECTORY);
  if (pointer === undefined) return;
  const directory = long(pointer + 8);
  const entries = entriesOf(directory);
  for (const at of entries) {
    const size = (VALUE_SIZES[short(at + 2)] ?? 0) * long(at + 4);
    if (size > 4) bytes.fill(0, long(at + 8), long(at + 8) + size);
  }
  bytes.fill(0, directory, directory + 2 + 12 * entries.length);
}

/** Each ends with one character behind the position. The last is how videos write it: "+37.4219-122.0840/". */
const POSITIONS = [
  /gps\w*\s*=\s*"([^"]*)"/gi,
  /gps\w*\s*=\s*'([^']*)'/gi,
  /gps\w*>([^<]*)</gi,
  /([+-]\d{2,}(?:\.\d+)?[+-]\d{3,}(?:\.\d+)?(?:[+-]\d+(?:\.\d+)?)?)\//g,
];

/** A video's position in binary form. */
const LOCATION_BOX = /(?<=[^]{4})loci(?=\0{4})/g;

function emptyText(bytes: Uint8Array<ArrayBuffer>): void {
  const text = textOf(bytes);
  for (const { index } of text.matchAll(LOCATION_BOX)) {
    const end = index - 4 + viewOf(bytes).getUint32(index - 4);
    // Players skip such a box.
    bytes.set(bytesOf('free'), index);
    bytes.fill(0, index + 4, end);
  }
  for (const match of POSITIONS.flatMap(pattern => Array.from(text.matchAll(pattern)))) {
    const end = match.index + match[0].length - 1;
    bytes.fill(32, end - match[1]!.length, end);
  }
}

/** EXIF data begin like this, behind a few bytes that differ between the kinds of file. */
const EXIF = /^[^]{0,16}?(?=II\*\0|MM\0\*)/;

function empty(bytes: Uint8Array<ArrayBuffer>): void {
  const before = EXIF.exec(textOf(bytes.subarray(0, 20)));
  if (before) emptyGps(bytes.subarray(before[0].length));
  else emptyText(bytes);
}

/** A PNG's text that holds other metadata, compressed or in digits. */
const PACKED = /^(?:tEXt|[iz]TXt)(?:XML:com.adobe.xmp|Raw profile type \w+)\0(?!\0\0.*<)/s;

/** What can't be searched becomes a text of blanks. */
function emptyPngPart(bytes: Uint8Array<ArrayBuffer>): void {
  const packed = PACKED.exec(textOf(bytes));
  if (!packed) return empty(bytes);
  bytes.set(bytesOf('tEXt'));
  bytes.fill(32, packed[0].length, -4);
}

/** As PNG files have it behind each part. */
function checksum(bytes: Uint8Array): number {
  let sum = -1;
  for (const byte of bytes) {
    sum ^= byte;
    for (let bit = 0; bit < 8; bit += 1) sum = (sum >>> 1) ^ (sum & 1 ? 0xedb88320 : 0);
  }
  return ~sum >>> 0;
}

async function findParts(read: Reader, size: number): Promise<{ parts: Part[]; isPng: boolean }> {
  const head = size < 12 ? '' : textAt(await read(0, 12), 0, 12);
  return { parts: (await finderFor(head)?.(read, size)) ?? [], isPng: head.startsWith('\x89PNG') };
}

/** What must be written over a photo or video so that it no longer tells where it was taken. */
export async function positionPatches(readRange: ReadRange, size: number): Promise<Patch[]> {
  const patches: Patch[] = [];
  try {
    const { parts, isPng } = await findParts(createReader(readRange), size);
    for (const { at, length } of parts.filter(part => part.length <= LONGEST_PART)) {
      const known = await readRange(at, at + length);
      const bytes = known.slice();
      if (isPng) emptyPngPart(bytes);
      else empty(bytes);
      if (bytes.every((byte, i) => byte === known[i])) continue;
      if (isPng) viewOf(bytes).setUint32(length - 4, checksum(bytes.subarray(0, -4)));
      patches.push({ at, bytes });
    }
  } catch (error) {
    // The file is cut off or malformed.
    if (!(error instanceof RangeError)) throw error;
  }
  return patches;
}
