/** Android only finds the extension of a name made of these characters, and rejects URIs with brackets or "|". */
const TO_ESCAPE = /%(?![\da-f]{2})|[^\w.()/%-]+/gi;

const escape = (text: string) =>
  Array.from(new TextEncoder().encode(text), byte => `%${byte.toString(16).toUpperCase().padStart(2, '0')}`).join('');

/** Converts a raw file system path to a URI. A "%" in the path is a literal character. */
export const addressOfPath = (path: string) => `file://${path.replaceAll('%', '%25').replace(TO_ESCAPE, escape)}`;

/**
 * Escapes a file URI for Android. The app builds URIs from unescaped names while the system returns escaped ones, so
 * existing escapes are kept. Other schemes are returned unchanged.
 */
export function escapeAddress(uri: string) {
  const path = uri.replace(/^file:\/\//, '');
  return path.startsWith('/') ? `file://${path.replace(TO_ESCAPE, escape)}` : uri;
}

/** Escapes the characters that browsers tolerate in a URL but Android rejects. */
export const escapeWebAddress = (url: string) =>
  url.replace(/^(\w+:\/\/[^/]*)(.*)$/, (_, host: string, rest: string) => {
    return host + rest.replace(/%(?![\da-f]{2})|[\s"<>[\\\]^`{|}]/gi, escape);
  });
