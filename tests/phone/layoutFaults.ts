import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { draw } from './draw';
import type { Box, Rectangle } from './layout';
import type { Phone } from './phone';
import { isButton, isField, nameOf, visibleViews } from './screen';
import { ownersOf } from './views';

/** In points. What sticks out less can't be seen. */
const TOLERANCE = 3;
/** Less has no room for a word. */
const NARROW = 25;
/** What is higher is a background that can be pressed. */
const HIGH = 150;

const isScroll = ({ view }: Box) => view.name.endsWith('ScrollView');
const hasSize = ({ width, height }: Rectangle) => width >= 1 && height >= 1;

const ancestorsOf = ({ parent }: Box): Box[] => (parent ? [parent, ...ancestorsOf(parent)] : []);

/** By how much `inner` sticks out of `outer`, at the side where it does most. */
const overhang = (inner: Rectangle, outer: Rectangle) =>
  Math.max(
    outer.x - inner.x,
    outer.y - inner.y,
    inner.x + inner.width - outer.x - outer.width,
    inner.y + inner.height - outer.y - outer.height,
  );

const overlap = (one: Rectangle, other: Rectangle) =>
  Math.min(
    one.x + one.width - other.x,
    other.x + other.width - one.x,
    one.y + one.height - other.y,
    other.y + other.height - one.y,
  );

/** Its styles put it where it may cover its siblings. */
function mayOverlap({ view: { props } }: Box) {
  const isMoved = (name: string) => /^(margin|top|right|bottom|left)/.test(name) && props[name] < -TOLERANCE;
  return props.position === 'absolute' || Object.keys(props).some(isMoved);
}

/** Within a scroll view, what can be scrolled into an area counts as being there. */
function growByScrolling(area: Rectangle, scroller: Box): Rectangle {
  const content = scroller.children[0] ?? scroller;
  const before = { x: Math.max(scroller.x - content.x, 0), y: Math.max(scroller.y - content.y, 0) };
  return {
    x: area.x - before.x,
    y: area.y - before.y,
    width: area.width + Math.max(content.width - scroller.width, 0),
    height: area.height + Math.max(content.height - scroller.height, 0),
  };
}

function hasRoomForText({ view, text }: Box) {
  if (!text || !nameOf(view).trim()) return true;
  const { lines, height, room, hasBrokenWord } = text;
  // A field scrolls: the words of one line sideways, and several lines up and down.
  const isTooHigh = !view.props.multiline && height > room.height * 1.15 + 1;
  const isTooWide = !isField(view) && lines.some(({ width }) => width > room.width + TOLERANCE);
  // A single line ends with "…" instead.
  const isUnreadable = hasBrokenWord && (view.props.numberOfLines !== 1 || room.width < NARROW);
  return !isTooHigh && !isTooWide && !isUnreadable;
}

/** A line may have more room than the screen, so that the phone needn't measure it. Then its words count. */
function seenPart(box: Box, free: Rectangle): Rectangle {
  if (!box.text || box.width <= free.width) return box;
  const { x, y, height, text } = box;
  return { x, y, height, width: Math.max(0, ...text.lines.map(({ width }) => width)) };
}

function faultsOf(box: Box, free: Rectangle): string[] {
  const { view } = box;
  const isUsed = isButton(view) || isField(view) || (view.name === 'RCTText' && nameOf(view).trim() !== '');
  const isPicture = view.name.includes('Image');
  if (view.props.opacity === 0 || !(isUsed || isPicture)) return [];
  if (!hasSize(box)) return ['has no size'];
  if (!isUsed) return [];

  const around = ancestorsOf(box);
  const scroller = around.findIndex(isScroll);
  const nearest = scroller < 0 ? around : around.slice(0, scroller);
  const clipping = nearest.filter(outer => outer.view.props.overflow === 'hidden' && hasSize(outer));
  const reach = around.filter(isScroll).reduce(growByScrolling, free);
  const seen = seenPart(box, free);
  return [
    !hasRoomForText(box) && 'has no room for its text',
    clipping.some(outer => overhang(seen, outer) > TOLERANCE) && 'is cut off',
    box.height < HIGH && overhang(seen, reach) > TOLERANCE && "lies under the system's bars or off the screen",
  ].filter(fault => fault !== false);
}

/**
 * What a person couldn't see, read or press, of what is on the screen. With a folder in `PICTURES`, the screen is also
 * drawn there.
 */
export function layoutFaults({ tree }: Phone, name: string): string[] {
  const folder = process.env.PICTURES;
  if (folder) {
    mkdirSync(folder, { recursive: true });
    writeFileSync(join(folder, `${name}.png`), draw(tree));
  }
  const { window, insets } = tree.device;
  const free = { x: 0, y: insets.top, width: window.width, height: window.height - insets.top - insets.bottom };
  const boxes = new Set(visibleViews(tree.top).flatMap(({ tag }) => tree.layout.get(tag) ?? []));
  return [...boxes].flatMap(box => {
    const found = faultsOf(box, free);
    const standing = box.children.filter(child => hasSize(child) && !mayOverlap(child) && boxes.has(child));
    const covered = standing.find((one, i) => standing.slice(i + 1).some(other => overlap(one, other) > TOLERANCE));
    if (covered) found.push(`has "${nameOf(covered.view)}" under something else`);
    const place = [box.x, box.y, box.width, box.height].map(Math.round).join(' ');
    return found.map(what => `${box.view.name} "${nameOf(box.view)}" ${what} (${place}), in ${ownersOf(box.view)}`);
  });
}
