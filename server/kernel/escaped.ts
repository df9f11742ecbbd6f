const ESCAPES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

/** A text from people, to stand in HTML or SVG, also as the value of an attribute in quotes. */
export const escaped = (text: string) => text.replace(/[&<>"']/g, character => ESCAPES[character]!);
