/** Lays the native views out with Yoga, as React Native does on a phone. */
import Yoga, {
  Align,
  Display,
  Edge,
  Errata,
  FlexDirection,
  Gutter,
  Justify,
  MeasureMode,
  Overflow,
  PositionType,
  Wrap,
  type Node,
} from 'yoga-layout';
import type { Device } from './android';
import { isField } from './screen';
import { layText, piecesOf, type Paragraph, type Size } from './texts';
import type { View } from './views';

/** Pixels per point. */
export const SCALE = 2;

export interface Point {
  x: number;
  y: number;
}

export interface Rectangle extends Point, Size {}

/** Its place is that in the window. */
export interface Box extends Rectangle {
  view: View;
  /** From its parent, whatever has been scrolled or moved. */
  offset: Point;
  parent?: Box;
  children: Box[];
  /** What a text or a field shows, and the room within its padding. */
  text?: Paragraph & { room: Rectangle };
}

/** How far scroll views have been scrolled, by tag. */
export type Scrolled = Map<number, Point>;

const config = Yoga.Config.create();
config.setPointScaleFactor(SCALE);
config.setErrata(Errata.All);

/** Yoga's number for a word of a style, such as "flex-start". */
const numberOf = (table: object, word: string): number =>
  Object.entries(table).find(([name]) => name.toLowerCase() === word.replace('-', ''))?.[1];

const styles: Record<string, (node: Node, value: any) => void> = {
  alignContent: (node, value) => node.setAlignContent(numberOf(Align, value)),
  alignItems: (node, value) => node.setAlignItems(numberOf(Align, value)),
  alignSelf: (node, value) => node.setAlignSelf(numberOf(Align, value)),
  aspectRatio: (node, value) => node.setAspectRatio(value),
  columnGap: (node, value) => node.setGap(Gutter.Column, value),
  display: (node, value) => node.setDisplay(numberOf(Display, value)),
  flex: (node, value) => node.setFlex(value),
  flexBasis: (node, value) => node.setFlexBasis(value),
  flexDirection: (node, value) => node.setFlexDirection(numberOf(FlexDirection, value)),
  flexGrow: (node, value) => node.setFlexGrow(value),
  flexShrink: (node, value) => node.setFlexShrink(value),
  flexWrap: (node, value) => node.setFlexWrap(numberOf(Wrap, value)),
  gap: (node, value) => node.setGap(Gutter.All, value),
  height: (node, value) => node.setHeight(value),
  justifyContent: (node, value) => node.setJustifyContent(numberOf(Justify, value)),
  maxHeight: (node, value) => node.setMaxHeight(value),
  maxWidth: (node, value) => node.setMaxWidth(value),
  minHeight: (node, value) => node.setMinHeight(value),
  minWidth: (node, value) => node.setMinWidth(value),
  overflow: (node, value) => node.setOverflow(numberOf(Overflow, value)),
  position: (node, value) => node.setPositionType(numberOf(PositionType, value)),
  rowGap: (node, value) => node.setGap(Gutter.Row, value),
  width: (node, value) => node.setWidth(value),
};
const sides = ['Left', 'Top', 'Right', 'Bottom', 'Start', 'End'];
for (const side of ['', ...sides, 'Horizontal', 'Vertical']) {
  const edge = numberOf(Edge, side.toLowerCase() || 'all');
  styles[`margin${side}`] = (node, value) => node.setMargin(edge, value);
  styles[`padding${side}`] = (node, value) => node.setPadding(edge, value);
  styles[`border${side}Width`] = (node, value) => node.setBorder(edge, value);
}
for (const side of [...sides, 'All']) {
  const edge = numberOf(Edge, side.toLowerCase());
  styles[side === 'All' ? 'inset' : side.toLowerCase()] = (node, value) => node.setPosition(edge, value);
}

/** The padding that Android's fields have on each side for which no style gives one. */
const FIELD_PADDING = { Left: 4, Top: 10, Right: 4, Bottom: 11 };
const SWITCH = { width: 47, height: 27 };

const isModal = ({ name }: View) => name === 'RCTModalHostView';
const isDrawing = ({ name }: View) => name.startsWith('RNSVG') && name !== 'RNSVGSvgViewAndroid';

interface Branch {
  node: Node;
  view: View;
  children: Branch[];
  /** Lays the text of a text or a field out. */
  write?: (room: Size) => Paragraph;
}

/** A view within a text is as large as it wants to be. */
function measureAlone(view: View) {
  const { node } = grow(view);
  node.calculateLayout(undefined, undefined);
  const { width, height } = node.getComputedLayout();
  node.freeRecursive();
  return { width, height };
}

function writerOf(view: View) {
  const { props } = view;
  if (view.name === 'RCTText') {
    const pieces = piecesOf(view, measureAlone);
    return (room: Size) => layText(pieces, room, props);
  }
  if (!isField(view)) return undefined;
  const style = { ...props, numberOfLines: 0 };
  const typed = piecesOf(view, measureAlone);
  const pieces = typed.length > 0 ? typed : [{ text: props.text || props.placeholder || '', style }];
  return ({ width, height }: Size) => layText(pieces, { width: props.multiline ? width : Infinity, height }, style);
}

function grow(view: View): Branch {
  const { name, props } = view;
  const node = Yoga.Node.create(config);
  for (const [style, value] of Object.entries(props)) if (value != null) styles[style]?.(node, value);
  if (isField(view)) {
    for (const [side, size] of Object.entries(FIELD_PADDING)) {
      const across = side === 'Left' || side === 'Right' ? 'Horizontal' : 'Vertical';
      if ([side, across, ''].every(each => props[`padding${each}`] == null)) styles[`padding${side}`]!(node, size);
    }
  }
  const write = writerOf(view);
  const limit = (length: number, mode: MeasureMode) => (mode === MeasureMode.Undefined ? Infinity : length);
  if (write) {
    node.setMeasureFunc((width, widthMode, height, heightMode) =>
      write({ width: limit(width, widthMode), height: limit(height, heightMode) }),
    );
  } else if (name === 'AndroidSwitch') node.setMeasureFunc(() => SWITCH);
  const children = write ? [] : view.children.filter(child => !isDrawing(child) && !isModal(child)).map(grow);
  children.forEach((child, index) => node.insertChild(child.node, index));
  return { node, view, children, write };
}

/** How far `transform` moves a view. Scaling and turning leave its middle where it is. */
function moveOf({ props }: View, name: 'translateX' | 'translateY', length: number) {
  const moves: Record<string, unknown>[] = Array.isArray(props.transform) ? props.transform : [];
  return moves.reduce((sum, { [name]: by = 0 }) => {
    const isPart = typeof by === 'string' && by.endsWith('%');
    return sum + (isPart ? (parseFloat(by) / 100) * length : Number(by));
  }, 0);
}

/** `origin` is where its parent's content begins. */
function read({ node, view, children, write }: Branch, origin: Point, scrolled: Scrolled, parent?: Box): Box {
  const { left, top, width, height } = node.getComputedLayout();
  const x = origin.x + left + moveOf(view, 'translateX', width);
  const y = origin.y + top + moveOf(view, 'translateY', height);
  const box: Box = { view, parent, offset: { x: left, y: top }, x, y, width, height, children: [] };
  if (write) {
    const [above, right, below, before] = [Edge.Top, Edge.Right, Edge.Bottom, Edge.Left].map(
      edge => node.getComputedPadding(edge) + node.getComputedBorder(edge),
    ) as [number, number, number, number];
    const room = { x: x + before, y: y + above, width: width - before - right, height: height - above - below };
    box.text = { ...write({ width: Math.max(room.width, 0), height: room.height }), room };
  }
  const by = scrolled.get(view.tag) ?? { x: 0, y: 0 };
  box.children = children.map(child => read(child, { x: x - by.x, y: y - by.y }, scrolled, box));
  return box;
}

function fillWindow(views: View[], { window }: Device, scrolled: Scrolled): Box[] {
  const root = Yoga.Node.create(config);
  const branches = views.map(grow);
  branches.forEach(({ node }, index) => root.insertChild(node, index));
  root.setWidth(window.width);
  root.setHeight(window.height);
  root.calculateLayout(undefined, undefined);
  const boxes = branches.map(branch => read(branch, { x: 0, y: 0 }, scrolled));
  root.freeRecursive();
  return boxes;
}

const modalsIn = (views: View[]): View[] =>
  views.flatMap(view => [...(isModal(view) ? [view] : []), ...modalsIn(view.children)]);

/** The outermost boxes of the app's window, and of each modal, which has a window of its own. */
export const layOut = (views: View[], device: Device, scrolled: Scrolled): Box[] =>
  [views, ...modalsIn(views).map(modal => modal.children)].flatMap(content => fillWindow(content, device, scrolled));
