import { useEffect } from 'react';
import { createRoot } from 'react-dom/client';
import { database } from '@/core/storage/database/database';
import { MESSAGE_PAGE, useFoundMessages } from '@/features/search/hooks/useCombineSearchMessage';
import { percentile, timed } from './databaseMessages';

const PLAIN = 'select * from messages where search_origin_message like ? order by delivered_at desc limit ?';

function Hits({ text, onRead }: { text: string; onRead: () => void }) {
  const found = useFoundMessages(text);
  const isRead = found.length === MESSAGE_PAGE && found.every(({ group }) => group);
  useEffect(() => {
    if (isRead) onRead();
  }, [isRead, onRead]);
  return null;
}

/** Until the search has its first page, with authors and chats; the app hasn't read any of these rows before. */
async function search(text: string) {
  const root = createRoot(document.createElement('div'));
  const ms = await timed(() => new Promise<void>(resolve => root.render(<Hits text={text} onRead={resolve} />)));
  root.unmount();
  return ms;
}

/** The middle time of a search through the stored messages, and that of the query alone. */
export async function timeMessageSearch() {
  const driver = await database['driver']();
  await search('shall we meet');
  const times: number[] = [];
  const plainTimes: number[] = [];
  for (let hour = 0; hour < 12; hour += 1) {
    const text = `past ${hour} better`;
    plainTimes.push(await timed(() => driver.read(PLAIN, [`%${text}%`, MESSAGE_PAGE])));
    times.push(await search(text));
  }
  return { ms: percentile(times, 0.5), plain: percentile(plainTimes, 0.5) };
}
