/** Goes up at every sign-out and every clearing of local data. What was begun under an older number must not write. */
let generation = 0;

const newestQuestion = new Map<string, number>();

export const currentGeneration = () => generation;

export function nextGeneration(): number {
  newestQuestion.clear();
  return ++generation;
}

/**
 * Call it when asking, and what it returns when the answer comes: false means that the answer is too late, because
 * somebody signed out or the data was cleared since, or because a newer question of the same kind has been put.
 *
 *     const isWanted = latest(`messages of ${groupId}`);
 *     const answer = await chatApi.fetchMessages({ groupId });
 *     if (isWanted()) await saveMessages(answer);
 *
 * Without a kind (an upload, a write) only signing out and clearing make it too late.
 */
export function latest(kind?: string): () => boolean {
  const begun = generation;
  if (kind === undefined) return () => begun === generation;
  const question = (newestQuestion.get(kind) ?? 0) + 1;
  newestQuestion.set(kind, question);
  return () => begun === generation && newestQuestion.get(kind) === question;
}
