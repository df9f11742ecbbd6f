interface Picture {
  id: string;
  post_id: string;
}

/** The list with one post's pictures brought up to date. Those that stay keep their places. */
export function getMapFilterImageList<Item extends Picture>(
  postId: string,
  current: readonly Item[],
  incoming: readonly Item[] | null | undefined,
): Item[] {
  const isKept = (image: Item) => image.post_id !== postId || incoming?.some(({ id }) => id === image.id);
  const kept = current.filter(isKept);
  const keptIds = new Set(kept.map(image => image.id));
  return [...kept, ...(incoming ?? []).filter(image => !keptIds.has(image.id))];
}
