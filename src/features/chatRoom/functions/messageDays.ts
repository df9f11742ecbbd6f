interface Delivered {
  message_id: number;
  delivered_at: Date | null;
}

/** The number of the first message of each local day, for messages in the room's order. */
export function getFirstOfEachDay(messages: readonly Delivered[]): number[] {
  const firsts = new Map<string, number>();
  for (const { message_id, delivered_at: at } of messages) {
    const day = at && `${at.getFullYear()} ${at.getMonth()} ${at.getDate()}`;
    if (day && !firsts.has(day)) firsts.set(day, message_id);
  }
  return [...firsts.values()];
}
