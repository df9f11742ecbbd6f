/** Finds a link anywhere in a text. It has no flags, so it can be shared: each test starts at the beginning. */
export const linkRegex =
  /(http(s)?:\/\/.)?(www\.)?[-a-zA-Z0-9@:%._+~#=]{2,256}\.[a-z]{2,6}\b([-a-zA-Z0-9@:%_+.~#?&/=]*)/;

export const isValidLink = (text: string | null | undefined): boolean => !!text && linkRegex.test(text);

/** Other people open these, so nothing that could control an app, open a file or pose as another site passes. */
const WEB_ADDRESS = /^https?:\/\/(?:[^\s/?#@:\\.]+\.)+[^\s/?#@:\\.\d][^\s/?#@:\\.]+\.?(?::\d{1,5})?(?:[/?#]\S*)?$/i;

/** The web address that a typed link means, or undefined if it means none. A bare domain gets "https://". */
export function toWebAddress(typed: string | null | undefined): string | undefined {
  const link = typed?.trim() ?? '';
  const address = /^https?:/i.test(link) ? link : `https://${link}`;
  return WEB_ADDRESS.test(address) ? address : undefined;
}

/** Whether an address that somebody else has chosen leads to a web page. */
export const isWebAddress = (address: string) => /^https?:\/\//i.test(address);
