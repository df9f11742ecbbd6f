export interface Interactions {
  /**
   * Runs the task once touches and animations leave room for it, and after a short while in any case: an animation that
   * never ends must not hold back what has to be stored. Returns the way to call it off.
   */
  runAfter(task: () => void): () => void;
}
