import { eq } from 'drizzle-orm';
import { createRoot } from 'react-dom/client';
import { Text } from 'react-native';
import { sortBy, take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { upsert } from '@/core/storage/database/operations';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { messageSchema } from '@/core/storage/tables/messages';
import { messageRecords, percentile } from './databaseMessages';

const GROUP = 'group-0';

function Newest() {
  const messages = useLiveQuery(
    database.query(
      messageSchema,
      eq(messageSchema.group_id, GROUP),
      sortBy(messageSchema.message_id, 'desc'),
      take(50),
    ),
  );
  return messages?.map(({ id, content }) => <Text key={id}>{content.message}</Text>);
}

/** Milliseconds from writing a message to the picture that shows it, in the slowest of twenty. */
export async function timeWriteToScreen() {
  const place = document.body.appendChild(document.createElement('div'));
  const root = createRoot(place);
  root.render(<Newest />);
  const [sample] = messageRecords(1, 1);
  const times: number[] = [];
  for (let i = 0; i < 100; i++) {
    const text = `Written just now, ${i}`;
    const shown = new Promise<void>(resolve => {
      const observer = new MutationObserver(() => {
        if (!place.textContent.includes(text)) return;
        observer.disconnect();
        requestAnimationFrame(() => resolve());
      });
      observer.observe(place, { childList: true, subtree: true, characterData: true });
    });
    const begun = performance.now();
    const message = {
      ...sample,
      id: `screen-${i}`,
      message_id: 1_000_000 + i,
      group_id: GROUP,
      content: { message: text },
    };
    await database.write(upsert(messageSchema, [message]));
    await shown;
    times.push(performance.now() - begun);
  }
  root.unmount();
  place.remove();
  return percentile(times, 0.95);
}
