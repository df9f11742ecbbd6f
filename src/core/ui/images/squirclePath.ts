/** The SVG path of an avatar: a squircle, or the largest centred circle. */
export function squirclePath(width: number, height: number, isCircle = false) {
  const s = Math.min(width, height) / 2;
  if (isCircle) {
    const [x, y] = [width / 2, height / 2];
    return `M${x - s} ${y}a${s} ${s} 0 1 0 ${2 * s} 0a${s} ${s} 0 1 0 ${-2 * s} 0Z`;
  }
  const k = 0.7 * s;
  const [right, bottom] = [width - s, height - s];
  return [
    `M${s} 0L${right} 0C${right + k} 0 ${width} ${s - k} ${width} ${s}`,
    `L${width} ${bottom}C${width} ${bottom + k} ${right + k} ${height} ${right} ${height}`,
    `L${s} ${height}C${s - k} ${height} 0 ${bottom + k} 0 ${bottom}`,
    `L0 ${s}C0 ${s - k} ${s - k} 0 ${s} 0Z`,
  ].join('');
}
