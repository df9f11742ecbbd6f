/*
 * Plays lists of actions through the reducer, starting from its initial state, and compares the
 * outcome. Most cases reduce the state to one line of text, so a row in the table shows strokes,
 * redo stack, objects and selection together. The names carry the layer: the second character is
 * its number, and a name of one character belongs to layer 1.
 */
import { expect, test } from 'vitest';
import type { DrawingObject, DrawnPath } from '../constants/records';
import {
  addObject,
  clear,
  deleteLayer,
  drawingReducer,
  handleAddDrawnPath,
  redo,
  removeObject,
  setActiveLayer,
  toggleLockLayer,
  toggleVisibleLayer,
  undo,
  updateObject,
  type DrawingState,
} from './drawingSlice';

const paint = { color: 'red', alpha: 1, strokeWidth: 2, blendMode: 'srcOver' } as const;
/** A stroke on the layer whose number its name holds, or on the first. */
const stroke = (key: string): DrawnPath => ({ key, path: 'M0 0L1 1', paint, layerId: Number(key[1] ?? 1) });
const draw = (key: string) => handleAddDrawnPath(stroke(key));
const sticker = (id: string): DrawingObject => ({
  id,
  type: 'STICKER',
  width: 1,
  height: 1,
  layerId: Number(id[1] ?? 1),
});
const add = (id: string) => addObject(sticker(id));

/**
 * An undefined state and an action that the reducer doesn't know yield the initial state.
 */
const play = (actions: Parameters<typeof drawingReducer>[1][]) =>
  actions.reduce<DrawingState>(drawingReducer, drawingReducer(undefined, { type: 'start' }));

/**
 * 'b2 | c | y2 | 1 y2' reads: b2 is drawn, c can be redone, y2 is the one object, layer 1 is
 * active and y2 is selected.
 */
const look = ({ paths, redoStack, objects, activeLayerId, activeObjectId }: DrawingState) => {
  const keys = (list: DrawnPath[]) => list.map(({ key }) => key).join(' ');
  const ids = objects.map(({ id }) => id).join(' ');
  return `${keys(paths)} | ${keys(redoStack)} | ${ids} | ${activeLayerId} ${activeObjectId ?? '-'}`;
};

// In the second row, 'a' is undone, 'b' drawn and 'a' redone, which gives 'b a': a redone stroke
// goes to the end of the list, not back to its old place.
test.each([
  ['undo and redo on a blank sketch', [undo(), redo()], ' |  |  | 1 -'],
  ['a new stroke keeps what can be redone', [draw('a'), undo(), draw('b'), redo()], 'b a |  |  | 1 -'],
  [
    'undo takes the newest stroke, also of a hidden layer',
    [draw('a'), draw('b2'), toggleVisibleLayer(2), undo()],
    'a | b2 |  | 1 -',
  ],
  [
    'clearing a layer spares the others and what was undone',
    [draw('a'), draw('b2'), draw('c'), undo(), add('x'), add('y2'), deleteLayer(1)],
    'b2 | c | y2 | 1 y2',
  ],
  ['another layer lets go of the object', [add('x'), setActiveLayer(3)], ' |  | x | 3 -'],
  [
    'a layer that does not exist changes nothing',
    [add('x'), setActiveLayer(4), deleteLayer(4), toggleLockLayer(4)],
    ' |  | x | 1 x',
  ],
  ['removing another object keeps the selected one', [add('x'), add('y'), removeObject('x')], ' |  | y | 1 y'],
  ['removing the selected object', [add('x'), removeObject('x')], ' |  |  | 1 -'],
  [
    'an object that was removed meanwhile does not come back',
    [add('x'), removeObject('x'), updateObject({ objectId: 'x', updates: { matrix: [1] } })],
    ' |  |  | 1 -',
  ],
])('%s', (_, actions, expected) => {
  expect(look(play(actions))).toBe(expected);
});

test('a new sketch starts from nothing', () => {
  const used = [draw('a'), draw('b'), undo(), add('x'), setActiveLayer(2), toggleVisibleLayer(1), toggleLockLayer(3)];
  // Compares whole states, since `look` leaves out the layers' visible and locked flags, which
  // these actions change too.
  expect(play([...used, clear()])).toEqual(play([]));
});
