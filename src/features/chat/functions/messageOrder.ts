interface Numbered {
  message_id?: number | string | null;
}

/**
 * Comparator for the order in a room: delivered messages by number, then unsent ones (0), then scheduled ones (-1, -2
 * ...).
 */
export function byMessageOrder(a: Numbered, b: Numbered): number {
  const [first, second] = [Number(a.message_id), Number(b.message_id)];
  if (first > 0 || second > 0) return first > 0 && second > 0 ? first - second : first > 0 ? -1 : 1;
  if (first < 0 && second < 0) return second - first;
  return first === 0 && second < 0 ? -1 : first < 0 && second === 0 ? 1 : 0;
}
