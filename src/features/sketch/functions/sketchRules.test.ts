/*
 * Checks the sketch's pure functions with plain numbers and strings, without a store or a canvas:
 * brush paint, the frame's view, moving objects, the changes sent to the canvas, and line
 * breaking. Expected values are worked out by hand from the small sizes declared in each group.
 * Where floating point or angles come in, the checks compare approximately or through sine and
 * cosine.
 */
import { describe, expect, test } from 'vitest';
import type { DrawnPath } from '../constants/records';
import { BrushTool } from '../constants/tools';
import { brushPaint, brushSize, type BrushSettings } from './brushPaint';
import { adjustCoordinates, handleScale, handleTranslate, keepPlace, startView, type View } from './canvasFrame';
import { changesBetween, withChanges, type CanvasState } from './canvasState';
import { handMove } from './hand';
import { centred, flatMatrix, matrixOf, moveByCorner, moveByHand, type Placement, type Point } from './placement';
import { breakLikeField, breakLines } from './textLines';

const canvas = { width: 330, height: 550 };
/**
 * The bars count only where the canvas is higher than the frame; the phone's 812 exceeds 550, so
 * there they change nothing.
 */
const covers = { top: 50, bottom: 130 };
const phone = { width: 375, height: 812 };

describe('the brush', () => {
  // The three widths differ, so a brush that took another one's width would fail.
  const brush: BrushSettings = {
    brushColor: 'white',
    penWidth: 3,
    highlighterWidth: 12,
    eraserWidth: 4,
    currentBrushMode: BrushTool.PEN,
  };
  test.each([
    [BrushTool.PEN, { color: 'white', alpha: 1, strokeWidth: 3, blendMode: 'srcOver' }, 1],
    [BrushTool.HIGHLIGHTER, { color: 'orange', alpha: 0.3, strokeWidth: 12, blendMode: 'srcOver' }, 1],
    [BrushTool.ERASER, { color: 'black', alpha: 1, strokeWidth: 4, blendMode: 'clear' }, 8],
  ])('%s', (currentBrushMode, paint, step) => {
    expect(brushPaint({ ...brush, currentBrushMode })).toEqual(paint);
    // The width offered for change must be the one that is painted; min and max aren't compared.
    expect(brushSize({ ...brush, currentBrushMode })).toMatchObject({ width: paint.strokeWidth, step });
  });
});

describe('the frame', () => {
  // The offset is half of what the canvas leaves free: (375 - 330) / 2 = 22.5 and (812 - 550) / 2
  // = 131.
  test.each([
    ['a phone', phone, { x: 22.5, y: 131, scale: 1 }],
    ['a tablet upright', { width: 800, height: 1280 }, { x: 235, y: 365, scale: 1 }],
  ])('%s starts centred', (_, frame, start) => {
    expect(startView(frame, canvas, covers)).toEqual(start);
  });

  test('a tablet on its side shows the whole canvas between the bars, and the first touch moves nothing', () => {
    const frame = { width: 1280, height: 800 };
    const large = { width: 495, height: 825 };
    const bars = { top: 75, bottom: 195 };
    // 530 of 800 points remain between the bars, so the scale is 530 / 825, about 0.64, and the
    // canvas reaches from 75 to 605.
    const start = startView(frame, large, bars);
    const onCanvas = (point: Point) => adjustCoordinates(point, start, frame);
    expect(onCanvas({ x: 640, y: 75 })).toEqual({ x: expect.closeTo(247.5), y: expect.closeTo(0) });
    expect(onCanvas({ x: 640, y: 605 })).toEqual({ x: expect.closeTo(247.5), y: expect.closeTo(825) });
    // The start's x is about 252, beyond the usual reach of 495 / 2 = 247.5. Limits that left out
    // the start would make the canvas jump at the first touch.
    expect(handleTranslate(start, { x: 0, y: 0 }, start, large)).toEqual(start);
  });

  test('a tablet that is turned shows the whole canvas again, and what was zoomed comes back as it was', () => {
    const ground = (width: number, height: number) => {
      const frame = { width, height };
      return { frame, start: startView(frame, canvas, covers) };
    };
    // Upright, the canvas fits at scale 1. On its side it is fitted to 500 - 50 - 130 = 320
    // points, a scale of about 0.58.
    const [upright, onItsSide] = [ground(500, 700), ground(700, 500)];
    const turn = (view: View) => keepPlace(view, upright, onItsSide, canvas);
    const turnBack = (view: View) => keepPlace(view, onItsSide, upright, canvas);
    expect(turn(upright.start)).toEqual(onItsSide.start);
    const moved = { x: 10, y: -60, scale: 1.4 };
    // The zoom of 1.4 becomes about 0.81 and is divided back on the return. Limiting the scale on
    // the way could lose the old value.
    expect(turnBack(turn(moved))).toEqual({
      x: expect.closeTo(moved.x),
      y: expect.closeTo(moved.y),
      scale: expect.closeTo(moved.scale),
    });
  });

  test('it moves by the way of the finger, but never out of reach', () => {
    const start = startView(phone, canvas, covers);
    const move = (x: number, y: number) => handleTranslate(start, { x, y }, start, canvas);
    expect(move(41, -7)).toMatchObject({ x: 63.5, y: 124 });
    // The reach is half the canvas, 165 across and 275 down, in both directions.
    expect(move(9999, -9999)).toMatchObject({ x: 165, y: -275 });
    expect([0.1, 1.5, 9].map(factor => handleScale(start, factor))).toEqual([0.5, 1.5, 2]);
  });
});

describe('objects', () => {
  const size = { width: 120, height: 80 };
  const start = centred(size, canvas);
  const center = { x: 165, y: 275 };
  // Angles run clockwise, because y grows downwards.
  const at = (angle: number, distance: number): Point => ({
    x: center.x + distance * Math.cos(angle),
    y: center.y + distance * Math.sin(angle),
  });

  test('a drag follows the finger on a zoomed canvas', () => {
    // The zoom of 2 halves the finger's way: 20 and -10 on the screen are 10 and -5 on the canvas.
    const moved = moveByHand(start, { travel: { x: 20, y: -10 }, factor: 1, turn: 0 }, 2);
    expect(moved).toEqual({ ...start, x: start.x + 10, y: start.y - 5 });
  });

  test('two fingers scale, turn and move at once', () => {
    const from = [at(0, 50), at(Math.PI, 50)];
    // The fingers go from 100 to 200 apart, a factor of 2, after a quarter turn and a shift of 7.
    const to = [at(Math.PI / 2, 100), at(-Math.PI / 2, 100)].map(({ x, y }) => ({ x: x + 7, y }));
    const { travel, factor, turn } = handMove(from, to);
    expect([travel.x, travel.y, factor]).toEqual([expect.closeTo(7), expect.closeTo(0), expect.closeTo(2)]);
    // The difference of the two angles comes out as -3π/2, which is the same direction as π/2, so
    // the sine is compared.
    expect(Math.sin(turn)).toBeCloseTo(1);
    const scaleBy = (by: number) => moveByHand(start, { travel, factor: by, turn }, 1).scale;
    expect([scaleBy(0.1), scaleBy(2.5), scaleBy(9)]).toEqual([0.5, 2.5, 3]);
  });

  test('the corner turns by the angle that the finger sweeps, all the way round', () => {
    let placement: Placement = start;
    for (let i = 0; i < 36; i += 1) {
      // Each step sweeps 10 degrees from where the last one ended. The step that crosses the jump
      // of atan2 at 180 degrees adds -350 instead, which is why the cosine is checked and not the
      // sum.
      placement = moveByCorner(placement, size, at((i * Math.PI) / 18, 70), at(((i + 1) * Math.PI) / 18, 70));
    }
    expect(Math.cos(placement.rotation)).toBeCloseTo(1);
    expect(placement).toMatchObject({ x: start.x, y: start.y, scale: expect.closeTo(1) });
  });

  test('the corner scales by the distance from the centre, within its limits', () => {
    expect(moveByCorner(start, size, at(0, 60), at(0, 75)).scale).toBeCloseTo(1.25);
    expect(moveByCorner(start, size, at(0, 60), at(0, 600)).scale).toBe(1.5);
    // A finger that starts exactly on the centre has no distance to divide by, so the scale stays.
    expect(moveByCorner({ ...start, scale: 0.8 }, size, center, at(0, 60)).scale).toBe(0.8);
  });

  test('an object turns and grows about its own centre', () => {
    const [a, b, c, d, x, y] = flatMatrix(matrixOf({ ...start, scale: 2, rotation: Math.PI / 2 }, size));
    // The flat matrix holds two columns and then the shift, so a and b go with left, c and d with
    // top.
    const place = (left: number, top: number) => [a * left + c * top + x, b * left + d * top + y];
    expect(place(60, 40)).toEqual([expect.closeTo(center.x), expect.closeTo(center.y)]);
    // The corner lies (-60, -40) from the centre. A quarter turn makes that (40, -60), and the
    // scale of 2 makes it (80, -120).
    expect(place(0, 0)).toEqual([expect.closeTo(center.x + 80), expect.closeTo(center.y - 120)]);
  });
});

describe('what the canvas is told', () => {
  const stroke = (key: string): DrawnPath => ({
    key,
    path: 'M0 0L1 1',
    paint: { color: 'red', alpha: 1, strokeWidth: 2, blendMode: 'srcOver' },
    layerId: 1,
  });
  // Strokes are compared by identity, so the rows must reuse these very objects; an equal copy
  // would count as new.
  const [a, b, c, d] = [stroke('a'), stroke('b'), stroke('c'), stroke('d')];
  const blank: CanvasState = {
    layers: [],
    activeLayerId: 1,
    activeObjectId: 'sticker',
    tool: 'PAINT',
    tint: null,
    paint: a.paint,
    objects: [],
    strokes: [a, b, c],
  };
  // The number tells how many whole strokes are sent. Without a, the strokes b and c travel as
  // their old places 1 and 2.
  test.each<[string, Partial<CanvasState>, number]>([
    ['a new stroke', { strokes: [a, b, c, d] }, 1],
    ['an undo', { strokes: [a, b] }, 0],
    ['a cleared layer', { strokes: [b, c] }, 0],
    ['no tool and no selection', { tool: null, activeObjectId: null }, 0],
    ['a new sketch', { strokes: [], tint: { color: 'red', blendMode: 'overlay' } }, 0],
  ])('%s arrives, and no stroke is sent twice', (_, change, sent) => {
    const now = { ...blank, ...change };
    // The round trip through JSON proves that the changes survive as text. An undefined value
    // would vanish there, so an absent tool or selection is null.
    const changes = JSON.parse(JSON.stringify(changesBetween(blank, now)));
    expect(withChanges(blank, changes)).toEqual(now);
    expect((changes.strokes?.rest ?? []).filter((entry: unknown) => typeof entry === 'object')).toHaveLength(sent);
  });
  test('nothing new is not told', () => {
    // The new empty array has the same JSON as the old one, and the strokes are still the same
    // array.
    expect(changesBetween(blank, { ...blank, layers: [] })).toBeUndefined();
  });
});

describe('text', () => {
  // Counts code points, so a family of three with its two joiners measures 5: one fits into 6, two
  // don't. The direction marks are added after measuring and take no width.
  const measure = (line: string) => [...line].length;
  test.each([
    ['breaks at blanks', 'one two three', 7, ['one two', 'three']],
    ['keeps typed lines, also empty ones', 'a\n\nb', 7, ['a', '', 'b']],
    ['breaks between ideographs', '안녕하세요 반가워요', 4, ['안녕하세', '요 반가', '워요']],
    ['breaks a word that is longer than the line', 'a abcdefgh', 5, ['a', 'abcde', 'fgh']],
    [
      'keeps the order of Arabic words around others, and the full stop at their end',
      'في Rome.\nOK',
      9,
      ['\u2067في Rome.\u2069', 'OK'],
    ],
    ['does not tear a flag or a family apart', '👨‍👩‍👧👨‍👩‍👧', 6, ['👨‍👩‍👧', '👨‍👩‍👧']],
  ])('%s', (_, text, width, lines) => {
    expect(breakLines(text, width, measure)).toEqual(lines);
  });
  test('a font that runs wider than the field’s makes no more lines than the field had', () => {
    const wide = (line: string) => line.length * 1.1;
    // The text measures 9.9, which makes two lines at width 9. The next try, at 10, fits it into
    // one and ends the search before 12.
    expect(breakLikeField('hello you', { width: 9, widest: 12, lineCount: 1 }, wide)).toEqual(['hello you']);
  });
});
