/** The positions, in a list of `total` rows, of those on this page. */
export function placesOnPage(page: number, pageSize: number, total: number) {
  const first = (page - 1) * pageSize;
  const end = Math.min(first + pageSize, total);
  return {
    items: Array.from({ length: Math.max(0, end - first) }, (_, index) => first + index),
    isLast: end >= total,
  };
}
