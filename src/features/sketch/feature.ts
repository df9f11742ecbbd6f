/*
 * Ties the sketch screen's route to a loader that imports its module on demand.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const sketchFeature = {
  screens: {
    [ScreenConstant.SKETCH_NOTE_SCREEN]: async () => (await import('./screens/DrawingScreen')).DrawingScreen,
  },
} satisfies Feature;
