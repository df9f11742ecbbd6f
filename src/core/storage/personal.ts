const resets = new Set<() => void>();

/** Registers a function that resets a feature's in-memory store, so that it doesn't persist its old state again. */
export function onLocalDataCleared(reset: () => void) {
  resets.add(reset);
}

/** For a Map, Set or the like that a module keeps in memory: it is emptied together with the person's data. */
export function personal<Kept extends { clear(): void }>(kept: Kept): Kept {
  onLocalDataCleared(() => kept.clear());
  return kept;
}

/** For `clearData.ts`, which also empties what is stored. */
export function forgetPersonal() {
  for (const reset of resets) reset();
}
