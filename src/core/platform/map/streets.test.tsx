/*
 * Plays a race between two readings of the ground against a fake map. The mocked readers leave
 * their promises open, so the test decides which one is answered first.
 */
import type { Map as MapLibre } from 'maplibre-gl';
import { expect, test, vi } from 'vitest';
import { drawGround } from './streets.web';

/** Resolves each reading of the ground, in the order of the questions. */
const answers = vi.hoisted((): ((ground: object) => void)[] => []);
vi.mock('./ground/groundData', () => {
  const read = () => new Promise(resolve => void answers.push(resolve));
  return { AFAR_ZOOM: 3, CLOSE_ZOOM: 8, groundAround: read, groundFromAfar: read, wholeGround: read };
});
// The style is the ground itself, so the argument of `setStyle` tells which ground was drawn.
vi.mock('./ground/groundStyle', () => ({ groundStyle: (ground: object) => ground, groundColors: {} }));

test('a map that is moved far while its ground is read gets that of the new place, whichever is read first', async () => {
  const listeners: Record<string, () => void> = {};
  const centre = { lat: 37.5, lng: 127 };
  const setStyle = vi.fn();
  const map = {
    getZoom: () => 12,
    getCenter: () => centre,
    getSource: () => undefined,
    setStyle,
    on: (name: string, listener: () => void) => void (listeners[name] = listener),
    once: () => {},
  };
  drawGround(map as unknown as MapLibre, 'ko');
  centre.lat = 21;
  // 37.5 to 21 is more than the 1.5 degrees that surroundings last, so this starts a second
  // reading.
  listeners.moveend!();
  answers[1]!({ land: 'Hanoi' });
  // The late answer belongs to an earlier turn and must be dropped.
  answers[0]!({ land: 'Seoul' });
  await vi.waitFor(() => expect(setStyle).toHaveBeenCalled());
  expect(setStyle.mock.calls.map(([ground]) => ground)).toEqual([{ land: 'Hanoi' }]);
});
