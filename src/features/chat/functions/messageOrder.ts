interface Numbered {
  message_id?: number | string | null;
}

/**
 * The order of a room: what the server has numbered, then what it hasn't confirmed yet (0), then what waits for its time
 * (-1, -2 ...). To be used with `sort`; equals keep their order.
 */
export function byMessageOrder(a: Numbered, b: Numbered): number {
  const [first, second] = [Number(a.message_id), Number(b.message_id)];
  if (first > 0 || second > 0) return first > 0 && second > 0 ? first - second : first > 0 ? -1 : 1;
  if (first < 0 && second < 0) return second - first;
  return first === 0 && second < 0 ? -1 : first < 0 && second === 0 ? 1 : 0;
}
