/**
 * Turns plain text into HTML. One pass replaces each character once, so new entities aren't
 * escaped again.
 */
const ESCAPES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };

const TEXT_STYLE = 'margin:16px;font:16px/1.5 sans-serif;white-space:pre-wrap;overflow-wrap:anywhere';

/** Wraps untrusted text in HTML, escaped. */
export const textPage = (text: string) =>
  `<p style="${TEXT_STYLE}">${text.replace(/[&<>]/g, character => ESCAPES[character]!)}</p>`;
