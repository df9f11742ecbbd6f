import { forgetStills } from '../video/stillOf.web';
import type { SeenContent } from './types';

/** A page can't empty the browser's own cache, nor touch other sites' cookies. */
export const seenContent: SeenContent = {
  async clear() {
    forgetStills();
  },
};
