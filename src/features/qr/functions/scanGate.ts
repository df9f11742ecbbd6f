/** The camera reports a code with every frame. One result passes in this many milliseconds. */
const CAMERA_PAUSE = 3000;
const REARM_DELAY = 2000;

/** Lets one result through at a time. After a result the scanner is busy until it is re-armed. */
export function createScanGate() {
  let isBusy = false;
  let isCameraPaused = false;
  let rearming: ReturnType<typeof setTimeout> | undefined;
  const cancelRearming = () => clearTimeout(rearming);

  return {
    /** Whether a result of the camera may go on to `take`. */
    passCamera() {
      if (isCameraPaused) return false;
      isCameraPaused = true;
      setTimeout(() => (isCameraPaused = false), CAMERA_PAUSE);
      return true;
    },
    /** Whether this result is the one to handle. */
    take() {
      if (isBusy) return false;
      isBusy = true;
      cancelRearming();
      return true;
    },
    rearm() {
      cancelRearming();
      rearming = setTimeout(() => (isBusy = false), REARM_DELAY);
    },
    cancelRearming,
  };
}
