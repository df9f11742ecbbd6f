import { md5, sha256 } from './digests';

/**
 * The form in which every password and PIN leaves the device. The salt comes from the server; a missing one must count
 * as empty, or the digest would be that of the word "undefined".
 */
export const createPassword = (password: string | undefined, salt: string | null | undefined) =>
  sha256((password ?? '') + (salt ?? ''));

/** Proves at a login that the password is known, without sending what could be used a second time. */
export const proveDigest = (digest: string, verifyCode: string) => sha256(sha256(digest) + verifyCode);

export const encryptPasswordLogin = (password: string, salt: string | null | undefined, verifyCode: string) =>
  proveDigest(createPassword(password, salt), verifyCode);

/** For derived names and room passwords that every device works out alike. */
export const encodeMd5 = md5;

export const encodeBase64 = (text: string) =>
  btoa(Array.from(new TextEncoder().encode(text), byte => String.fromCharCode(byte)).join(''));

export const decodeBase64 = (text: string) =>
  new TextDecoder().decode(Uint8Array.from(atob(text), character => character.charCodeAt(0)));

export { encodeBase64 as encodeMessage, decodeBase64 as decodeMessage };
