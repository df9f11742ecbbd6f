/*
 * Draws the style's "grid" and "dot" on a canvas when the map asks for them by name, and hands it
 * the pixels.
 */
import type { Map } from 'maplibre-gl';

const CELL = 64;
const DOT = 14;

const paint: Record<string, { size: number; draw(canvas: OffscreenCanvasRenderingContext2D): void }> = {
  grid: {
    size: CELL,
    draw(canvas) {
      canvas.fillStyle = 'rgba(110, 95, 150, 0.13)';
      // Lines on two edges are enough, since the repeated cell brings the other two.
      canvas.fillRect(0, 0, CELL, 1.5);
      canvas.fillRect(0, 0, 1.5, CELL);
    },
  },
  dot: {
    size: DOT,
    draw(canvas) {
      // Radius 4 plus half the line's width reaches 5.5 of the 7 pixels available, so nothing is
      // cut off.
      canvas.arc(DOT / 2, DOT / 2, DOT / 2 - 3, 0, 2 * Math.PI);
      canvas.fillStyle = '#FFFFFF';
      canvas.strokeStyle = '#6D6584';
      canvas.lineWidth = 3;
      canvas.fill();
      canvas.stroke();
    },
  },
};

/** Draws the pictures that the ground's layers name, when they first need them. */
export function addGroundImages(map: Map) {
  map.setMissingStyleImageResolver(name => {
    const picture = paint[name];
    if (!picture || map.hasImage(name)) return;
    const canvas = new OffscreenCanvas(picture.size, picture.size).getContext('2d')!;
    picture.draw(canvas);
    map.addImage(name, canvas.getImageData(0, 0, picture.size, picture.size), { pixelRatio: name === 'dot' ? 2 : 1 });
  });
}
