import { toBase64 } from '../files/toBase64';

/** By the font file's URL. A failure isn't kept. */
const embedded = new Map<string, string>();

function fontFaceRules(): CSSFontFaceRule[] {
  return Array.from(document.styleSheets).flatMap(sheet => {
    try {
      return Array.from(sheet.cssRules).filter(rule => rule instanceof CSSFontFaceRule);
    } catch {
      // The rules of another origin's stylesheet can't be read.
      return [];
    }
  });
}

const keyOf = (family: string, range: string) => `${family.replaceAll('"', '')} ${range}`;

/** `range` is a list like "U+20-7E, U+A0". */
function covers(range: string, codePoints: readonly number[]) {
  return range.split(',').some(part => {
    const [first = 0, last = first] = part.match(/[\da-f]+/gi)?.map(digits => parseInt(digits, 16)) ?? [];
    return codePoints.some(codePoint => first <= codePoint && codePoint <= last);
  });
}

async function embed(rule: CSSFontFaceRule, patience: number): Promise<string> {
  const [source = '', address = ''] = /url\("(.+?)"\)/.exec(rule.cssText) ?? [];
  const url = new URL(address, rule.parentStyleSheet?.href ?? location.href).href;
  if (!embedded.has(url)) {
    const response = await fetch(url, { cache: 'force-cache', signal: AbortSignal.timeout(patience) });
    embedded.set(url, await toBase64(await response.blob()));
  }
  return rule.cssText.replace(source, `url("data:font/woff2;base64,${embedded.get(url)}")`);
}

/**
 * A stylesheet that embeds the font slices with which `text` is drawn. The page declares hundreds of slices, and the
 * capture library would download them all.
 */
export async function getLoadedFontRules(text: string, patience: number): Promise<string> {
  const codePoints = [...new Set(text)].map(character => character.codePointAt(0)!);
  const faces = Array.from(document.fonts).filter(face => face.status === 'loaded');
  const needed = new Set(
    faces.filter(face => covers(face.unicodeRange, codePoints)).map(face => keyOf(face.family, face.unicodeRange)),
  );
  const rules = fontFaceRules().filter(({ style }) =>
    needed.has(keyOf(style.getPropertyValue('font-family'), style.getPropertyValue('unicode-range'))),
  );
  const sheets = await Promise.all(rules.map(rule => embed(rule, patience).catch(() => '')));
  // Given an empty stylesheet, the library looks for the fonts itself.
  return sheets.join('\n') || '/* system font */';
}
