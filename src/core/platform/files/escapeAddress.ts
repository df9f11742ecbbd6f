/** Android's own code finds an extension only in a name made of these; brackets and bars make it refuse the address. */
const TO_ESCAPE = /%(?![\da-f]{2})|[^\w.()/%-]+/gi;

const escape = (text: string) =>
  Array.from(new TextEncoder().encode(text), byte => `%${byte.toString(16).toUpperCase().padStart(2, '0')}`).join('');

/** The address of a path as the file system spells it: a "%" in it is a letter like any other. */
export const addressOfPath = (path: string) => `file://${path.replaceAll('%', '%25').replace(TO_ESCAPE, escape)}`;

/**
 * A file's address as Android takes it. The app joins plain names to folders, and the system hands back escaped ones, so
 * what is escaped already stays. Other apps' addresses are theirs to spell.
 */
export function escapeAddress(uri: string) {
  const path = uri.replace(/^file:\/\//, '');
  return path.startsWith('/') ? `file://${path.replace(TO_ESCAPE, escape)}` : uri;
}

/** Signs that a browser lets pass in a web address, and Android doesn't. */
export const escapeWebAddress = (url: string) =>
  url.replace(/^(\w+:\/\/[^/]*)(.*)$/, (_, host: string, rest: string) => {
    return host + rest.replace(/%(?![\da-f]{2})|[\s"<>[\\\]^`{|}]/gi, escape);
  });
