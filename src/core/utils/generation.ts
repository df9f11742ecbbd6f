/** Increases at every sign-out and every clearing of local data. Work started under an older number must not write. */
let generation = 0;

const newestQuestion = new Map<string, number>();

export const currentGeneration = () => generation;

export function nextGeneration(): number {
  newestQuestion.clear();
  return ++generation;
}

/**
 * Call it before a request, and call the function that it returns when the response arrives. False means the response
 * is stale: the person signed out, the data was cleared, or a newer request of the same `kind` was started.
 *
 *     const isWanted = latest(`messages of ${groupId}`);
 *     const answer = await chatApi.fetchMessages({ groupId });
 *     if (isWanted()) await saveMessages(answer);
 *
 * Without a `kind` (an upload, a write), only a sign-out or a clearing makes it stale.
 */
export function latest(kind?: string): () => boolean {
  const begun = generation;
  if (kind === undefined) return () => begun === generation;
  const question = (newestQuestion.get(kind) ?? 0) + 1;
  newestQuestion.set(kind, question);
  return () => begun === generation && newestQuestion.get(kind) === question;
}
