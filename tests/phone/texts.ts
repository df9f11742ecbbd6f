/** Breaks texts into lines and measures them as Android does, in the app's own fonts. */
import { join } from 'node:path';
import { createCanvas, GlobalFonts } from '@napi-rs/canvas';
import { root } from '../../scripts/webBuild';
import { fonts } from './android';
import type { View } from './views';

type Style = Record<string, any>;

export interface Size {
  width: number;
  height: number;
}

/** A run of text, or a view that stands within the text. */
interface Piece {
  text: string;
  style: Style;
  view?: Size;
}

interface Word extends Piece {
  width: number;
}

export interface Line {
  words: Word[];
  width: number;
  /** Where its letters stand, from the top of the paragraph. */
  baseline: number;
}

export interface Paragraph {
  lines: Line[];
  width: number;
  height: number;
  /** The room is too narrow for one of its words. */
  hasBrokenWord: boolean;
}

for (const { fontFamily, fontDefinitions } of fonts)
  GlobalFonts.registerFromPath(join(root, 'node_modules', fontDefinitions[0].path), fontFamily);

/** Of the app's font, in ems: the height of a line. */
const ASCENT = 1.16;
const DESCENT = 0.288;
/** In points. `adjustsFontSizeToFit` makes no text smaller. */
const SMALLEST = 4;

const sizeOf = (style: Style): number => style.fontSize ?? 14;

export const fontOf = (style: Style) =>
  `${sizeOf(style)}px "${style.fontFamily ?? 'NotoSansKR-Regular'}", "Noto Sans CJK KR", "Noto Color Emoji", "DejaVu Sans"`;

const INHERITED = /^(font|letterSpacing|lineHeight|color|text)/;

/** Cuts a text into runs of one style. `measure` gives the size of a view that stands within it. */
export function piecesOf(view: View, measure: (view: View) => Piece['view'], inherited: Style = {}): Piece[] {
  const own = Object.entries(view.props).filter(([name, value]) => value != null && INHERITED.test(name));
  const style = { ...inherited, ...Object.fromEntries(own) };
  return view.children.flatMap(child => {
    if (child.name === 'RCTRawText') return { text: child.props.text, style };
    if (child.name === 'RCTVirtualText') return piecesOf(child, measure, style);
    return { text: '', style, view: measure(child) };
  });
}

const EAST_ASIAN = '\\u1100-\\u11ff\\u3000-\\u9fff\\uac00-\\ud7af\\uff00-\\uffef';

/** As wide as what the app's fonts may lack: for that each machine has other fonts, or none. */
const STAND_INS = [
  { lacking: /\p{RGI_Emoji}|[\u2600-\u2bff]/gv, letter: '한' },
  { lacking: new RegExp(`[^\\0-\\xff\\u2000-\\u2bff${EAST_ASIAN}]`, 'gu'), letter: 'e' },
];

const ruler = createCanvas(1, 1).getContext('2d');
const widths = new Map<string, number>();

function measureWord(text: string, style: Style): Word {
  const font = fontOf(style);
  const key = font + text;
  if (!widths.has(key)) {
    ruler.font = font;
    const known = STAND_INS.reduce((word, { lacking, letter }) => word.replace(lacking, letter), text);
    widths.set(key, ruler.measureText(known).width);
  }
  return { text, style, width: widths.get(key)! + (style.letterSpacing ?? 0) * text.length };
}

/** A line may end after spaces and hyphens, and around each Chinese, Japanese or Korean letter. */
const WORDS = new RegExp(`\\n|[^\\S\\n]+|[${EAST_ASIAN}]\\p{P}*|[^\\s${EAST_ASIAN}-]+-*|-+`, 'gu');

const isSpace = ({ text, view }: Word) => !view && text.trim() === '';

function breakIntoLines(pieces: Piece[], room: number) {
  const lines: Word[][] = [[]];
  let left = room;
  let hasBrokenWord = false;
  const startLine = () => {
    lines.push([]);
    left = room;
  };
  const put = (word: Word) => {
    if (word.width > left && left < room && !isSpace(word)) startLine();
    lines.at(-1)!.push(word);
    left -= word.width;
  };
  for (const { text, style, view } of pieces) {
    if (view) put({ text, style, view, width: view.width });
    for (const [part] of text.matchAll(WORDS)) {
      if (part === '\n') {
        startLine();
        continue;
      }
      const word = measureWord(part, style);
      if (word.width <= room || isSpace(word)) {
        put(word);
        continue;
      }
      hasBrokenWord = true;
      for (const letter of part) put(measureWord(letter, style));
    }
  }
  return { lines, hasBrokenWord };
}

function heightsOf({ style, view }: Piece) {
  if (view) return { ascent: view.height, descent: 0 };
  const ascent = ASCENT * sizeOf(style);
  const descent = DESCENT * sizeOf(style);
  const leading = style.lineHeight ? (style.lineHeight - ascent - descent) / 2 : 0;
  return { ascent: ascent + leading, descent: descent + leading };
}

const shrink = ({ style, ...piece }: Piece): Piece => ({ ...piece, style: { ...style, fontSize: sizeOf(style) - 1 } });

/** Lays a text out in lines that are at most as wide as `room`. */
export function layText(pieces: Piece[], room: Size, style: Style): Paragraph {
  const { lines: all, hasBrokenWord } = breakIntoLines(pieces, room.width + 0.01);
  const most = style.numberOfLines || Infinity;
  let height = 0;
  const lines = all.slice(0, most).map(words => {
    const heights = (words.length > 0 ? words : [{ text: '', style }]).map(heightsOf);
    const baseline = height + Math.max(...heights.map(({ ascent }) => ascent));
    height = baseline + Math.max(...heights.map(({ descent }) => descent));
    const inked = words.slice(0, words.findLastIndex(word => !isSpace(word)) + 1);
    return { words, baseline, width: inked.reduce((sum, { width }) => sum + width, 0) };
  });
  const isTooLong = all.length > most || height > room.height + 0.01;
  if (style.adjustsFontSizeToFit && isTooLong && pieces.some(piece => sizeOf(piece.style) > SMALLEST))
    return layText(pieces.map(shrink), room, style);
  const isBroken = all.length > pieces.flatMap(({ text }) => text.split('\n').slice(1)).length + 1;
  const width = isBroken ? room.width : Math.max(...lines.map(line => line.width));
  return { lines, width, height, hasBrokenWord };
}
