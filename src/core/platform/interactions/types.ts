export interface Interactions {
  /**
   * Runs the task when the app is idle, or after a short timeout, so that an endless animation can't delay a write.
   * Returns a cancel function.
   */
  runAfter(task: () => void): () => void;
}
