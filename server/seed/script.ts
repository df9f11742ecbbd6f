/** Reads the scripts of `talks.ts`. */
export interface Line {
  at: number;
  by: string;
  text: string;
  /** How many lines above the one lies that this one answers. */
  answers?: number;
  files: string[];
  link?: { url: string; title?: string; description?: string };
  reactions: { reaction: string; from: string[] }[];
}

const MINUTE = 60_000;
const UNIT = { d: 24 * 60 * MINUTE, h: 60 * MINUTE, m: MINUTE };

/** "3d 18:05" or "40m", counted back from now. */
function timeOf(words: string, now: number): number {
  const [, amount = '0', unit = 'd', hour, minute] = /^(\d+)([dhm])(?: (\d+):(\d+))?$/.exec(words) ?? [];
  const at = now - Number(amount) * UNIT[unit as keyof typeof UNIT];
  return hour === undefined ? at : new Date(at).setHours(Number(hour), Number(minute), 0, 0);
}

function readLine(line: string, at: number): Line {
  const [, by = '', back, said = ''] = /^(\w+)(?: \^(\d+))?: (.*)$/.exec(line) ?? [];
  if (!by) throw new Error(`A demo talk has a line that can’t be read: ${line}`);
  const files = /^\[(.+)\]$/.exec(said)?.[1]?.split(' ') ?? [];
  const [, before, link] = /^(.*) \((https:.+)\)$/.exec(said) ?? [];
  const [url = '', title, description] = link?.split(' | ') ?? [];
  return {
    at,
    by,
    text: files.length > 0 ? '' : url ? `${before}: ${url}` : said,
    answers: back === undefined ? undefined : Number(back),
    files,
    link: url ? { url, title, description } : undefined,
    reactions: [],
  };
}

/** One line follows the other after a minute or two; nothing lies in the future. */
export function readScript(script: string, now: number): Line[] {
  const lines: Line[] = [];
  let at = now;
  for (const line of script.trim().split('\n')) {
    if (line.startsWith('@ ')) {
      at = timeOf(line.slice(2), now);
    } else if (line.startsWith('+ ')) {
      const [reaction = '', ...from] = line.slice(2).split(' ');
      lines.at(-1)?.reactions.push({ reaction, from });
    } else {
      at = Math.min(at + ((line.length % 2) + 1) * MINUTE, now - MINUTE);
      lines.push(readLine(line, at));
    }
  }
  return lines;
}
