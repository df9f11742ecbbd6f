/**
 * Synchronous digests of short strings, as hex. The platforms' own APIs are asynchronous, and browsers offer them only
 * on secure pages. For password hashes and derived names, not for files.
 */
import { md5 as md5Bytes } from '@noble/hashes/legacy.js';
import { sha256 as sha256Bytes } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

export const sha256 = (text: string) => bytesToHex(sha256Bytes(utf8ToBytes(text)));
export const md5 = (text: string) => bytesToHex(md5Bytes(utf8ToBytes(text)));

/** The MD5 of a long text that comes in pieces, so that the work can be spread. */
export function md5InPieces() {
  const hash = md5Bytes.create();
  return { add: (piece: string) => void hash.update(utf8ToBytes(piece)), end: () => bytesToHex(hash.digest()) };
}
