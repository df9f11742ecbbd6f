import { act } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { vereriziApi } from '@/core/network/services/registry';
import { codecOf } from '@/core/storage/database/tableCodec';
import '@/core/storage/tables/schema';
import { eventsSchema } from '@/core/storage/tables/tasks';
import { addDays, getStartOfDay } from '@/core/utils/dates';
import { wait } from '@/core/utils/timing';
import { mount, mountHook } from '@tests/helpers/mount';
import { sentRows } from '../data/attempts';
import { createOrUpdateCalendarTasks, deleteCalendarTasks } from '../data/plannerTasks';
import { getVereriziStore } from '../data/vereriziStore';
import { useEvent } from '../hooks/useEvent';
import { useEventStatusList } from '../hooks/useEventStatusList';
import { StatusListEditor } from './StatusListEditor';
import { TaskItemContainer } from './TaskItemContainer';

afterEach(() => vi.restoreAllMocks());

/** Updates come from timers and from the database here, outside any `act`. */
async function eventually(check: () => void) {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', false);
  await vi.waitFor(check).finally(() => vi.unstubAllGlobals());
}

const statuses = () => [
  { id: 'ready', name: 'To do', type: 'READY', position: 0 },
  { id: 'done', name: 'Done', type: 'DONE', position: 1 },
];

test('the editor keeps unsaved changes, also when the saved list changes', async () => {
  const rowCount = () => document.querySelectorAll('input[aria-label="Status name"]').length;
  const { render, unmount } = await mount(<StatusListEditor saved={statuses()} />);
  const add = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === 'Add New Status (3)');
  await act(async () => add!.click());
  await render(<StatusListEditor saved={statuses()} />);
  expect(rowCount()).toBe(3);
  await render(<StatusListEditor saved={statuses().slice(1)} />);
  expect(rowCount()).toBe(2);
  await unmount();
});

test('a task in no day’s list, as in the search, tells how far away its own day is', async () => {
  const [from_date = '', to_date = ''] = [4, 6].map(day => addDays(getStartOfDay(), day).toISOString());
  const event = { ...codecOf(eventsSchema).blank.row, id: 'walk', event_type: 'TASK', from_date, to_date };
  const { unmount } = await mount(<TaskItemContainer event={event} />);
  expect(document.body.textContent).toContain('D-4');
  await unmount();
});

test('a status whose name is blank is not saved, and its row says why', async () => {
  const save = vi.spyOn(vereriziApi, 'saveEventStatuses').mockResolvedValue({ statuses: [] });
  const [ready, done] = statuses();
  const { unmount } = await mount(<StatusListEditor saved={[ready!, { id: 'own', name: ' ', position: 1 }, done!]} />);
  expect(document.body.textContent).toContain('Status name is required');
  await act(async () =>
    [...document.querySelectorAll('button')].find(({ textContent }) => textContent === 'Save')!.click(),
  );
  expect(save).not.toHaveBeenCalled();
  await unmount();
});

test('a status’s new colour is saved with what another device has changed in the list meanwhile', async () => {
  const [ready, done] = statuses();
  const own = { id: 'own', name: 'Check', color: '#D20100', position: 1 };
  const newest = [
    ready!,
    { ...own, name: 'Review' },
    { id: 'added', name: 'Ask', position: 2 },
    { ...done!, position: 3 },
  ];
  vi.spyOn(vereriziApi, 'getEventStatusList').mockResolvedValue({ statuses: newest });
  const save = vi.spyOn(vereriziApi, 'saveEventStatuses').mockResolvedValue({ statuses: newest });
  const { unmount } = await mount(<StatusListEditor saved={[ready!, own, done!]} />);
  const press = (label: string) =>
    act(async () => {
      await wait(320);
      [...document.querySelectorAll<HTMLElement>(`[aria-label="${label}"]`)].at(-1)!.click();
    });
  await press('Color Check');
  await press('#60C5BD');
  await act(async () =>
    [...document.querySelectorAll('button')].find(({ textContent }) => textContent === 'Save')!.click(),
  );
  await eventually(() => expect(save).toHaveBeenCalled());
  const saved = save.mock.calls[0]![0].statuses;
  expect(saved.map(({ name, color }) => [name, color])).toEqual([
    ['To do', undefined],
    ['Review', '#60C5BD'],
    ['Ask', undefined],
    ['Done', undefined],
  ]);
  await unmount();
});

test('another person’s task shows its own statuses, then theirs, and never one’s own', async () => {
  getVereriziStore().updateStatuses(statuses());
  vi.spyOn(vereriziApi, 'getEventStatusList').mockResolvedValue({ statuses: [{ id: 'fetched' }] });
  const { current, unmount } = await mountHook(useEventStatusList, [{ id: 'of the task' }], 'somebody else');
  expect(current().eventStatusList).toEqual([{ id: 'of the task' }]);
  await eventually(() => expect(current().eventStatusList).toEqual([{ id: 'fetched' }]));
  expect(getVereriziStore().statuses).toEqual(statuses());
  await unmount();
});

test('an item that is fetched first is not shown in its old form meanwhile, and then follows its row', async () => {
  await createOrUpdateCalendarTasks([{ id: 'walk', title: 'Old' }]);
  let answer = (_item: { id: string; title: string }) => {};
  const detail = vi.spyOn(vereriziApi, 'getEventDetail').mockReturnValue(new Promise(resolve => (answer = resolve)));
  const { current, unmount } = await mountHook(() => useEvent('walk', true));
  await eventually(() => expect(detail).toHaveBeenCalled());
  expect(current()).toMatchObject({ isLoading: true, eventDetail: undefined });

  answer({ id: 'walk', title: 'Fetched' });
  await eventually(() => expect(current()).toMatchObject({ isError: null, eventDetail: { title: 'Fetched' } }));
  await act(() => createOrUpdateCalendarTasks([{ id: 'walk', title: 'Pushed' }]));
  await eventually(() => expect(current()).toMatchObject({ isLoading: false, eventDetail: { title: 'Pushed' } }));
  await unmount();
});

test('an open item that was made offline stays open when the server’s takes its place', async () => {
  await createOrUpdateCalendarTasks([{ id: 'unsent', title: 'Walk' }]);
  const { current, unmount } = await mountHook(useEvent, 'unsent');
  await eventually(() => expect(current().eventDetail?.title).toBe('Walk'));
  sentRows.set('unsent', { headId: 'sent' });
  await act(async () => {
    await createOrUpdateCalendarTasks([{ id: 'sent', title: 'Walk' }]);
    await deleteCalendarTasks(['unsent']);
  });
  await eventually(() => expect(current().eventDetail?.id).toBe('sent'));
  await unmount();
});
