interface Travel {
  dx: number;
  dy: number;
}

const SWIPE_START = 40;
const LARGEST_DRIFT = 30;

export const isSwipeStart = ({ dx }: Travel) => Math.abs(dx) > SWIPE_START;

/** Where a finished horizontal drag leads; undefined if it drifted too far up or down. */
export function getSwipeTarget({ dx, dy }: Travel): 'posts' | 'options' | undefined {
  if (dx === 0 || Math.abs(dy) >= LARGEST_DRIFT) return undefined;
  return dx > 0 ? 'posts' : 'options';
}
