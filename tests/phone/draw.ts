/** Draws what is on the screen: texts, lines and icons as they are, and pictures, videos and maps as grey areas. */
import { createCanvas, Path2D, type SKRSContext2D } from '@napi-rs/canvas';
import type { Box } from './layout';
import { flatten } from './screen';
import { fontOf } from './texts';
import type { View, ViewTree } from './views';

const MEDIA = /Image|Video|Camera|WebView|Map/;
const GREY = '#8090A060';

/** React Native sends a colour as a number with the opacity first. */
const colourOf = (value: unknown) =>
  typeof value === 'number'
    ? `#${(((value << 8) | (value >>> 24)) >>> 0).toString(16).padStart(8, '0')}`
    : 'transparent';

/** Gradients are grey, too. */
const brushOf = (brush: { type: number; payload?: number } | null) =>
  brush?.type === 0 ? colourOf(brush.payload) : brush ? GREY : 'transparent';

/** What the parts of a drawing take over from what is around them. */
interface Pen {
  fill: string;
  stroke: string;
  width: number;
}

const shapes: Record<string, (path: Path2D, props: Record<string, any>) => void> = {
  RNSVGRect: (path, { x, y, width, height, rx }) => path.roundRect(+x || 0, +y || 0, +width, +height, +rx || 0),
  RNSVGCircle: (path, { cx, cy, r }) => path.arc(+cx, +cy, +r, 0, 7),
  RNSVGEllipse: (path, { cx, cy, rx, ry }) => path.ellipse(+cx, +cy, +rx, +ry, 0, 0, 7),
  RNSVGLine: (path, { x1, y1, x2, y2 }) => {
    path.moveTo(+x1, +y1);
    path.lineTo(+x2, +y2);
  },
};

function pathOf(name: string, props: Record<string, any>) {
  const path = new Path2D(props.d ?? '');
  shapes[name]?.(path, props);
  return path;
}

function drawShape(context: SKRSContext2D, { name, props, children }: View, inherited: Pen) {
  const own = (brush: 'fill' | 'stroke') =>
    props.propList?.includes(brush) ? brushOf(props[brush]) : inherited[brush];
  const pen = { fill: own('fill'), stroke: own('stroke'), width: Number(props.strokeWidth ?? inherited.width) };
  context.save();
  if (props.matrix) context.transform(...(props.matrix as [number, number, number, number, number, number]));
  context.globalAlpha *= props.opacity ?? 1;
  const path = pathOf(name, props);
  context.fillStyle = pen.fill;
  context.fill(path);
  context.strokeStyle = pen.stroke;
  context.lineWidth = pen.width;
  context.stroke(path);
  if (!/Defs|ClipPath/.test(name)) for (const child of children) drawShape(context, child, pen);
  context.restore();
}

function drawIcon(context: SKRSContext2D, { view, x, y, width, height }: Box) {
  const { minX = 0, minY = 0, vbWidth = width, vbHeight = height } = view.props;
  const scale = Math.min(width / vbWidth, height / vbHeight);
  context.translate(x + (width - vbWidth * scale) / 2, y + (height - vbHeight * scale) / 2);
  context.scale(scale, scale);
  context.translate(-minX, -minY);
  for (const child of view.children) drawShape(context, child, { fill: 'black', stroke: 'transparent', width: 1 });
}

function drawText(context: SKRSContext2D, { view: { props }, text }: Box) {
  if (!text) return;
  const { room } = text;
  const isCentred = props.textAlignVertical !== 'top' && !props.multiline;
  const down = isCentred ? Math.max((room.height - text.height) / 2, 0) : 0;
  for (const { words, width, baseline } of text.lines) {
    const [first] = words;
    const isPlain = first && words.every(({ style, view }) => !view && style === first.style);
    // Arabic words come in their order only if they are drawn as one.
    const runs = isPlain ? [{ ...first, text: words.map(word => word.text).join('') }] : words;
    const space = room.width - width;
    const isArabic = first && /^\P{L}*\p{Script=Arabic}/u.test(first.text);
    const { textAlign = isArabic ? 'right' : 'left', placeholder } = props;
    let x = room.x + (textAlign === 'center' ? space / 2 : textAlign === 'right' ? space : 0);
    for (const run of runs) {
      context.font = fontOf(run.style);
      context.fillStyle = placeholder && !props.text ? GREY : colourOf(run.style.color);
      context.fillText(run.text, x, room.y + down + baseline);
      x += run.width;
    }
  }
}

const CORNERS = ['TopStart', 'TopEnd', 'BottomEnd', 'BottomStart'];

function drawBox(context: SKRSContext2D, box: Box, isVisible: (view: View) => boolean) {
  const { view, x, y, width, height } = box;
  const { props, name } = view;
  if (!isVisible(view)) return;
  context.save();
  context.globalAlpha *= props.opacity ?? 1;
  context.beginPath();
  const radii = CORNERS.map(corner => Number(props[`border${corner}Radius`] ?? props.borderRadius ?? 0));
  context.roundRect(
    x,
    y,
    width,
    height,
    radii.map(radius => Math.min(radius, width / 2, height / 2)),
  );
  context.fillStyle = MEDIA.test(name) ? GREY : colourOf(props.backgroundColor);
  context.fill();
  if (props.borderWidth) {
    context.strokeStyle = colourOf(props.borderColor);
    context.lineWidth = props.borderWidth;
    context.stroke();
  }
  if (props.overflow === 'hidden' || name.endsWith('ScrollView')) context.clip();
  context.fillStyle = colourOf(props.borderColor);
  context.fillRect(x, y, width, props.borderTopWidth ?? 0);
  context.fillRect(x, y + height, width, -(props.borderBottomWidth ?? 0));
  context.fillRect(x, y, props.borderLeftWidth ?? 0, height);
  context.fillRect(x + width, y, -(props.borderRightWidth ?? 0), height);
  drawText(context, box);
  for (const child of box.children) drawBox(context, child, isVisible);
  if (name === 'RNSVGSvgViewAndroid') drawIcon(context, box);
  context.restore();
}

/** As a PNG file. The system's bars are darker. */
export function draw(tree: ViewTree) {
  const { window, insets } = tree.device;
  const canvas = createCanvas(window.width, window.height);
  const context = canvas.getContext('2d');
  context.fillStyle = 'white';
  context.fillRect(0, 0, window.width, window.height);
  const visible = new Set(tree.top.flatMap(flatten).map(({ tag }) => tag));
  for (const box of tree.layout.values()) if (!box.parent) drawBox(context, box, ({ tag }) => visible.has(tag));
  context.fillStyle = '#00000020';
  context.fillRect(0, 0, window.width, insets.top);
  context.fillRect(0, window.height, window.width, -insets.bottom);
  return canvas.toBuffer('image/png');
}
