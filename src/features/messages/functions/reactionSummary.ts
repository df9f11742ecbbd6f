const SHOWN = 3;

/** How many reactions a message has, and those that were given most. */
export function getReactionSummary(reactions: Readonly<Record<string, readonly string[]>> | undefined) {
  const counts = Object.entries(reactions ?? {})
    .map(([emoji, userIds]) => ({ emoji, count: userIds.length }))
    .filter(({ count }) => count > 0)
    .sort((a, b) => b.count - a.count);
  return {
    total: counts.reduce((sum, { count }) => sum + count, 0),
    emojis: counts.slice(0, SHOWN).map(({ emoji }) => emoji),
  };
}

/** Reactions are stored without the selector for colour, and some fonts have the heart and the faces as black signs. */
export const inColor = (text: string) => text.replace(/[\u2764\u{1F600}-\u{1F64F}](?!\uFE0F)/gu, '$&\uFE0F');
