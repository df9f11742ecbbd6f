interface PlacedItem {
  position?: number | null;
}

/** Sorts the list itself. Equal positions keep their order. */
export const sortMenuByPosition = <T extends PlacedItem>(items: T[]): T[] =>
  items.sort((a, b) => (a.position ?? 0) - (b.position ?? 0));

/** The order in which utility and recommended items are listed: the server's. */
export const getSortMenuList = <T>(items: T[]): T[] => items;
