const ESCAPES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };

const TEXT_STYLE = 'margin:16px;font:16px/1.5 sans-serif;white-space:pre-wrap;overflow-wrap:anywhere';

/** A page that shows the text as it was written: it may come from anybody. */
export const textPage = (text: string) =>
  `<p style="${TEXT_STYLE}">${text.replace(/[&<>]/g, character => ESCAPES[character]!)}</p>`;
