const OPENED = /^(?:https?:\/\/|mailto:|tel:)/i;
/** "example.com:8080" begins with a host, not with a scheme. */
const SCHEME = /^[a-z][a-z\d+.-]*:(?!\d+(?:[/?#]|$))/i;

/**
 * What a tap on a link card opens; undefined for an address that must not be opened. The sender chooses it, and
 * "javascript:" would run with the person's session, "intent:" or "file:" reach other apps.
 */
export function getCardAddress(url: string | null | undefined): string | undefined {
  const address = url?.trim();
  if (!address) return undefined;
  if (OPENED.test(address)) return address;
  // Browsers ignore white space and control characters in a scheme.
  const bare = [...address].filter(character => character > ' ').join('');
  return SCHEME.test(bare) ? undefined : `https://${address.replace(/^\/+/, '')}`;
}
