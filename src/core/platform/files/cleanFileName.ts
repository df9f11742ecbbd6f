/** Decodes percent escapes once. Invalid sequences are left as they are. */
const decodePercent = (text: string) =>
  text.replace(/(?:%[0-9a-f]{2})+/gi, escapes => {
    try {
      return decodeURIComponent(escapes);
    } catch {
      return escapes;
    }
  });

/** Control characters, and the bidi marks that can make a name show another extension than it has. */
// oxlint-disable-next-line no-control-regex
const INVISIBLE = /[\u0000-\u001F\u007F-\u009F\u200E\u200F\u202A-\u202E\u2066-\u2069]/g;
/** A lone surrogate, left where a name was cut inside an emoji. `encodeURI` throws on it. */
const isHalfCharacter = (character: string) => /^[\uD800-\uDFFF]$/.test(character);
/** Characters that some file systems reject, or that have a meaning in URIs. */
const RESERVED = /[:*?"<>|%#]/g;
/** In bytes. File systems allow 255; the rest is left for suffixes that the system adds. */
const MAX_NAME_LENGTH = 200;

const byteLength = (character: string) => {
  const code = character.codePointAt(0)!;
  return code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
};

function limitLength(text: string, bytes: number) {
  let left = bytes;
  let result = '';
  for (const character of text) {
    left -= byteLength(character);
    if (left < 0) break;
    result += character;
  }
  return result;
}

/** Makes a name valid on any file system and safe from path traversal. May return an empty string. */
export function cleanFileName(name: string) {
  const clean = [...decodePercent(name).split(/[\\/]/).pop()!]
    .filter(character => !isHalfCharacter(character))
    .join('')
    .replace(INVISIBLE, '')
    .replace(RESERVED, '_')
    // A leading dot hides a file, and ".nomedia" the whole folder. The lookbehind avoids quadratic backtracking.
    .replace(/^[\s.]+|(?<![\s.])[\s.]+$/g, '');
  const dot = clean.lastIndexOf('.');
  const extension = dot > 0 && clean.length - dot <= 10 ? clean.slice(dot) : '';
  const stem = clean.slice(0, clean.length - extension.length);
  return limitLength(stem, MAX_NAME_LENGTH - extension.length * 4) + extension;
}
