/** Longitude, then latitude. */
export type Point = [number, number];
export type Line = Point[];

/** About 100 metres. */
const UNITS_PER_DEGREE = 1000;
const FIRST_CHARACTER = 63;

function numberToText(value: number) {
  let rest = value < 0 ? ~(value << 1) : value << 1;
  let text = '';
  while (rest >= 0x20) {
    text += String.fromCharCode((0x20 | (rest & 0x1f)) + FIRST_CHARACTER);
    rest >>= 5;
  }
  return text + String.fromCharCode(rest + FIRST_CHARACTER);
}

/** Each point as its distance from the one before, in few characters. It never contains a blank or a comma. */
export function lineToText(line: Line) {
  let [x, y] = [0, 0];
  let text = '';
  for (const point of line) {
    const next = point.map(degrees => Math.round(degrees * UNITS_PER_DEGREE)) as Point;
    if (text && next[0] === x && next[1] === y) continue;
    text += numberToText(next[0] - x) + numberToText(next[1] - y);
    [x, y] = next;
  }
  return text;
}

export function textToLine(text: string): Line {
  const line: Line = [];
  let at = 0;
  const read = () => {
    let value = 0;
    let shift = 0;
    let code = 0;
    do {
      code = text.charCodeAt(at) - FIRST_CHARACTER;
      value |= (code & 0x1f) << shift;
      shift += 5;
      at += 1;
    } while (code >= 0x20);
    return value & 1 ? ~(value >> 1) : value >> 1;
  };
  let x = 0;
  let y = 0;
  while (at < text.length) {
    x += read();
    y += read();
    line.push([x / UNITS_PER_DEGREE, y / UNITS_PER_DEGREE]);
  }
  return line;
}

/** Leaves out points that lie closer to the last one than that. The ends stay. */
export function thin(line: Line, distance: number): Line {
  let [x, y] = line[0]!;
  return line.filter((point, i) => {
    const isKept = i === 0 || i === line.length - 1 || Math.hypot(point[0] - x, point[1] - y) >= distance;
    if (isKept) [x, y] = point;
    return isKept;
  });
}
