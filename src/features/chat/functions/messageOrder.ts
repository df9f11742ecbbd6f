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

interface Written extends Numbered {
  is_recalled?: boolean | null;
  delivered_at?: Date | null;
  created_at?: Date | null;
}

/** Scheduled, and recalled before it was sent. It keeps its negative number. */
const isWithdrawn = ({ message_id, is_recalled }: Written) => Number(message_id) < 0 && !!is_recalled;

const timeOf = ({ delivered_at, created_at }: Written) => (delivered_at ?? created_at)?.getTime() ?? 0;

/**
 * Messages in the order of the room. What was scheduled and then recalled waits no longer, so it stands among the
 * delivered ones, at the time when it was written. `hasOlder` tells that delivered messages before these exist: what
 * belongs among those is left out.
 */
export function inRoomOrder<Message extends Written>(messages: readonly Message[], hasOlder: boolean): Message[] {
  const ordered = [...messages].sort(byMessageOrder);
  const withdrawn = ordered.filter(isWithdrawn).sort((a, b) => timeOf(a) - timeOf(b));
  if (withdrawn.length === 0) return ordered;
  const rows = ordered.filter(message => !isWithdrawn(message));
  for (const message of withdrawn) {
    const isBefore = (row: Message) =>
      (Number(row.message_id) > 0 || isWithdrawn(row)) && timeOf(row) <= timeOf(message);
    const place = rows.findLastIndex(isBefore) + 1;
    if (place > 0 || !hasOlder) rows.splice(place, 0, message);
  }
  return rows;
}
