/** EXIF data is at the start of the file, so only this many bytes are read. */
const BEGINNING = 128 * 1024;

const JPEG = 0xffd8;
const APP1 = 0xffe1;
/** "Exif" and two zeros. */
const EXIF_HEADER = 6;

const Tag = { GPS: 0x8825, LATITUDE_REF: 1, LATITUDE: 2, LONGITUDE_REF: 3, LONGITUDE: 4 } as const;

function findExif(view: DataView) {
  if (view.getUint16(0) !== JPEG) return undefined;
  for (let at = 2; ; at += 2 + view.getUint16(at + 2)) {
    const marker = view.getUint16(at);
    if (marker === APP1 && view.getUint32(at + 4) === 0x45786966) return at + 4 + EXIF_HEADER;
    if (marker < 0xff00) return undefined;
  }
}

function readGps(view: DataView, start: number) {
  const isLittle = view.getUint16(start) === 0x4949;
  const short = (at: number) => view.getUint16(start + at, isLittle);
  const long = (at: number) => view.getUint32(start + at, isLittle);

  /** Maps each tag of an EXIF directory to the offset of its value. */
  const entries = (directory: number) =>
    new Map(
      Array.from({ length: short(directory) }, (_, i) => directory + 2 + 12 * i).map(
        at => [short(at), at + 8] as const,
      ),
    );

  const gps = entries(long(4)).get(Tag.GPS);
  if (gps === undefined) return undefined;
  const values = entries(long(gps));

  /** Degrees, minutes and seconds, each a fraction. */
  const degrees = (tag: number, refTag: number, negative: string) => {
    const at = values.get(tag);
    const ref = values.get(refTag);
    if (at === undefined || ref === undefined) return Number.NaN;
    const [whole, minutes, seconds] = [0, 8, 16].map(i => long(long(at) + i) / (long(long(at) + i + 4) || 1));
    const sign = String.fromCharCode(view.getUint8(start + ref)) === negative ? -1 : 1;
    return sign * (whole! + minutes! / 60 + seconds! / 3600);
  };
  const latitude = degrees(Tag.LATITUDE, Tag.LATITUDE_REF, 'S');
  const longitude = degrees(Tag.LONGITUDE, Tag.LONGITUDE_REF, 'W');
  return Number.isNaN(latitude + longitude) ? undefined : { latitude, longitude };
}

/** The GPS position in a JPEG's EXIF data, if any. */
export async function readPhotoLocation(photo: Blob) {
  if (photo.type !== 'image/jpeg') return undefined;
  const view = new DataView(await photo.slice(0, BEGINNING).arrayBuffer());
  try {
    const exif = findExif(view);
    return exif === undefined ? undefined : readGps(view, exif);
  } catch {
    // Read past the end: the file is truncated or malformed.
    return undefined;
  }
}
