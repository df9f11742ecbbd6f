/** Width and height of a picture as it is shown, read from the first bytes of the file; nothing for a kind that isn't known. */
export function pictureSize(head: Buffer): { width: number; height: number } | undefined {
  // The length is checked first because a Buffer throws when read past its end; the height here
  // takes bytes 20 to 23.
  if (head.length >= 24 && head.readUInt32BE(0) === 0x89504e47) {
    return { width: head.readUInt32BE(16), height: head.readUInt32BE(20) };
  }
  if (head.length >= 10 && head.toString('latin1', 0, 3) === 'GIF') {
    return { width: head.readUInt16LE(6), height: head.readUInt16LE(8) };
  }
  if (head.length >= 30 && head.toString('latin1', 0, 4) === 'RIFF' && head.toString('latin1', 8, 12) === 'WEBP') {
    return webpSize(head);
  }
  if (head.length >= 4 && head.readUInt16BE(0) === 0xffd8) return jpegSize(head);
  return svgSize(head.toString('utf8', 0, 2000));
}

function webpSize(head: Buffer) {
  const kind = head.toString('latin1', 12, 16);
  // Stored in 24 bits as one less than the real size: 1919 means 1920 pixels.
  if (kind === 'VP8X') return { width: head.readUIntLE(24, 3) + 1, height: head.readUIntLE(27, 3) + 1 };
  if (kind === 'VP8L') {
    // Two 14-bit sizes, each less one, lie back to back; the mask also drops the sign bits that
    // `>>` can bring in.
    const bits = head.readUInt32LE(21);
    return { width: (bits & 0x3fff) + 1, height: ((bits >> 14) & 0x3fff) + 1 };
  }
  // The upper two bits are a scaling hint, not part of the size.
  return { width: head.readUInt16LE(26) & 0x3fff, height: head.readUInt16LE(28) & 0x3fff };
}

/** The EXIF orientations with which a photo is stored on its side. */
const QUARTER_TURNS = new Set([5, 6, 7, 8]);
const ORIENTATION_TAG = 0x0112;
const ENTRY_BYTES = 12;

/** EXIF data are a TIFF file, whose first directory has the orientation. 1 is upright. */
function orientationIn(tiff: Buffer): number {
  const isLittleEndian = tiff.toString('latin1', 0, 2) === 'II';
  // A read past the end gives 0, so cut-off data count as not turned instead of throwing.
  const read = (at: number, bytes: number) =>
    at + bytes > tiff.length ? 0 : isLittleEndian ? tiff.readUIntLE(at, bytes) : tiff.readUIntBE(at, bytes);
  const directory = read(4, 4);
  for (let i = 0; i < read(directory, 2); i += 1) {
    const entry = directory + 2 + i * ENTRY_BYTES;
    if (read(entry, 2) === ORIENTATION_TAG) return read(entry + 8, 2);
  }
  return 1;
}

function jpegSize(head: Buffer) {
  let at = 2;
  let isTurned = false;
  while (at + 9 < head.length && head[at] === 0xff) {
    const marker = head[at + 1] ?? 0;
    // C4, C8 and CC lie in the same range but aren't frame headers.
    const isFrame = marker >= 0xc0 && marker <= 0xcf && marker !== 0xc4 && marker !== 0xc8 && marker !== 0xcc;
    if (isFrame) {
      const [height, width] = [head.readUInt16BE(at + 5), head.readUInt16BE(at + 7)];
      return isTurned ? { width: height, height: width } : { width, height };
    }
    // The length counts its own two bytes but not the marker: a segment at 2 with length 16 ends
    // at 20.
    const end = at + 2 + head.readUInt16BE(at + 2);
    const isExif = marker === 0xe1 && head.toString('latin1', at + 4, at + 10) === 'Exif\0\0';
    // TIFF offsets count from the byte after `Exif\0\0`, hence the slice.
    if (isExif) isTurned = QUARTER_TURNS.has(orientationIn(head.subarray(at + 10, end)));
    at = end;
  }
  return undefined;
}

function svgSize(text: string) {
  // Only the `viewBox` counts: `0 0 24 12` gives 24 by 12. A height of 0 is possible, so check
  // before dividing.
  const box = /<svg[^>]*viewBox="[\d.-]+ [\d.-]+ ([\d.]+) ([\d.]+)"/.exec(text);
  return box ? { width: Number(box[1]), height: Number(box[2]) } : undefined;
}
