import { act, type ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { navigate } from '@/core/navigation/navigation';
import { ResponseCode } from '@/core/network/envelope';
import { offlineFailure, RequestFailure } from '@/core/network/failure';
import { vereriziApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { remove, upsert } from '@/core/storage/database/operations';
import { setUid } from '@/core/storage/signInKeys';
import '@/core/storage/tables/schema';
import { userSchema } from '@/core/storage/tables/profiles';
import { eventsSchema } from '@/core/storage/tables/tasks';
import { wait } from '@/core/utils/timing';
import { getVereriziStore } from '@/features/planner/data/vereriziStore';
import { onOwnDays } from '@/features/planner/functions/itemDays';
import type { PlannerForm } from '@/features/planner/functions/saveRequest';
import { mount, waitToSee } from '@tests/helpers/mount';
import { TaskInviteMemberComponent } from '../components/TaskInviteMemberComponent';
import type { RepeatRecord } from '../constants/repeatRecord';
import { getEventTaskModelRequest } from '../functions/editorRecord';
import { withRepeat } from '../functions/repeatSettings';
import { CreateVereriziScreen } from './CreateVereriziScreen';
import { TaskDetailScreen } from './TaskDetailScreen';
import { UpdatePriorityScreen } from './UpdatePriorityScreen';
import { VereriziRepeatSettingScreen } from './VereriziRepeatSettingScreen';

vi.mock('@/core/navigation/navigation', { spy: true });
vi.mock('@react-navigation/core', async load => ({ ...(await load<object>()), useIsFocused: () => true }));

const params = vi.hoisted(() => ({ current: {} }));
vi.mock('@/core/navigation/useRouteParams', () => ({ useRouteParams: () => params.current }));

afterEach(() => void vi.restoreAllMocks());

const metrics = { insets: { top: 0, bottom: 0, left: 0, right: 0 }, frame: { x: 0, y: 0, width: 390, height: 844 } };
const inScreen = (screen: ReactNode) => <SafeAreaProvider initialMetrics={metrics}>{screen}</SafeAreaProvider>;
const show = (screen: ReactNode) => mount(inScreen(screen));
const isRefresh = ({ textContent }: Element) => textContent === 'Refresh';
/** The app ignores a press that follows another too soon. */
const press = (selector: string) =>
  act(async () => {
    await wait(320);
    document.querySelector<HTMLElement>(selector)!.click();
  });

test('the chosen weekdays outlast another tap on their type', async () => {
  const callback = vi.fn<(chosen: RepeatRecord) => void>();
  params.current = { data: { repeat_type: 'EVERY_WEEK', repeat_weekday: [0, 2], is_repeat_forever: true }, callback };
  const { unmount } = await show(<VereriziRepeatSettingScreen />);
  await press('[role=radio][aria-label="Weekly"]');
  await press('[aria-label="Save"]');
  expect(callback).toHaveBeenCalledWith(expect.objectContaining({ repeatWeekDay: [0, 2] }));
  await unmount();
});

test.each<[string, (field: HTMLElement) => void, string]>([
  ['passing by with the Tab key', field => field.focus(), 'FOREVER'],
  ['a press', field => field.dispatchEvent(new MouseEvent('mousedown', { bubbles: true, buttons: 1 })), 'COUNT'],
])('%s on the number of times leaves the end at the right choice', async (_, reach, timeSelect) => {
  const callback = vi.fn<(chosen: RepeatRecord) => void>();
  params.current = { data: { repeat_type: 'EVERY_DAY', is_repeat_forever: true }, callback };
  const { unmount } = await show(<VereriziRepeatSettingScreen />);
  await act(async () => reach(document.querySelector<HTMLElement>('input[aria-label="Times"]')!));
  await press('[aria-label="Save"]');
  expect(callback).toHaveBeenCalledWith(expect.objectContaining({ timeSelect }));
  await unmount();
});

const oneDay = { from_date: new Date(2090, 2, 1), to_date: new Date(2090, 2, 1, 23, 59, 59, 999) };

test.each<[string, PlannerForm]>([
  ['a single item', getEventTaskModelRequest(undefined)],
  ['an endless weekly one', { ...oneDay, repeat_type: 'EVERY_WEEK', repeat_weekday: [2, 0], is_repeat_forever: true }],
  [
    'one on the first Wednesday',
    {
      ...oneDay,
      repeat_type: 'EVERY_MONTH',
      repeat_option: 'REPEAT_MONTH_OPTION_2',
      repeat_weekday: [2],
      repeat_setpos: 1,
      repeat_end_type: 'COUNT',
      repeat_count: 4,
    },
  ],
])('Save in the repeat settings without a change leaves %s unedited', async (_, form) => {
  const callback = vi.fn<(chosen: RepeatRecord) => void>();
  params.current = { data: onOwnDays(form), callback };
  const { unmount } = await show(<VereriziRepeatSettingScreen />);
  await press('[aria-label="Save"]');
  expect(withRepeat(form, callback.mock.calls[0]![0])).toBe(form);
  await unmount();
});

test('a plan for Monday the 7th in London is offered to repeat on Mondays or each 7th in New York, too', async () => {
  vi.stubEnv('TZ', 'America/New_York');
  onTestFinished(() => void vi.unstubAllEnvs());
  setUid('me');
  const monday = { from_date: '2090-08-07T00:00:00.000Z', to_date: '2090-08-07T23:59:59.999Z', have_start_date: true };
  const choir = { id: 'choir', event_type: 'TASK', title: 'Choir', creator: { id: 'me' }, ...monday };
  vi.spyOn(vereriziApi, 'getEventDetail').mockResolvedValue(choir);
  params.current = { eventId: choir.id, modeScreen: 'MODE_VIEW' };
  const editor = await show(<CreateVereriziScreen />);
  const isRepeatRow = ({ textContent }: Element) => textContent === 'Does not repeat';
  const row = await vi.waitUntil(() => [...document.querySelectorAll('button')].find(isRepeatRow));
  await act(async () => row.click());
  await editor.unmount();

  const callback = vi.fn<(chosen: RepeatRecord) => void>();
  params.current = { ...vi.mocked(navigate).mock.lastCall![1], callback };
  const settings = await show(<VereriziRepeatSettingScreen />);
  for (const type of ['Weekly', 'Monthly']) {
    await press(`[role=radio][aria-label="${type}"]`);
    await press('[aria-label="Save"]');
  }
  await settings.unmount();
  expect(callback.mock.calls).toMatchObject([[{ repeatWeekDay: [0] }], [{ repeatMonthday: [7] }]]);
});

test('the first visit to the priorities shows the levels that arrive, and saves them', async () => {
  const levels = { event_priorities: [{ id: 'a', level: 'A', color: '#FB8500' }], colors: [] };
  vi.spyOn(vereriziApi, 'fetchVereriziPriorityList').mockResolvedValue(levels);
  const save = vi.spyOn(vereriziApi, 'updateEventPriorities').mockResolvedValue(levels);
  const { unmount } = await show(<UpdatePriorityScreen />);
  await press('[aria-label="Save"]');
  expect(save).toHaveBeenCalledWith({ priorities: levels.event_priorities });
  await unmount();
});

test('a new colour for one priority leaves the others as another device has set them meanwhile', async () => {
  const [orange, red, blue] = ['#FB8500', '#D00000', '#0077B6'].map(color => ({
    color,
    background_color: `${color}22`,
  }));
  const answer = (colorOfB = orange) => ({
    event_priorities: [
      { id: 'a', level: 'A', ...orange },
      { id: 'b', level: 'B', ...colorOfB },
    ],
    colors: [orange!, red!, blue!],
  });
  vi.spyOn(vereriziApi, 'fetchVereriziPriorityList').mockResolvedValueOnce(answer()).mockResolvedValue(answer(red));
  const save = vi.spyOn(vereriziApi, 'updateEventPriorities').mockResolvedValue(answer());
  getVereriziStore().reset();
  const { unmount } = await show(<UpdatePriorityScreen />);
  await press('[aria-label$="Rank A"]');
  await press(`[aria-label="${blue!.color}"]`);
  // What the screen shows is what it saves.
  await act(async () => getVereriziStore().setPriorityList(answer(red)));
  await press('[aria-label$="Rank B"]');
  expect(document.querySelector('[role=radio][aria-checked=true]')?.getAttribute('aria-label')).toBe(red!.color);
  await press('[aria-label="Save"]');
  const [a, b] = answer(red).event_priorities;
  expect(save).toHaveBeenCalledWith({ priorities: [{ ...a, ...blue }, b] });
  await unmount();
});

test('an item that isn’t on the device can be asked for again once there is a network', async () => {
  params.current = { eventId: 'bread', modeScreen: 'MODE_VIEW' };
  const detail = vi.spyOn(vereriziApi, 'getEventDetail').mockRejectedValue(offlineFailure());
  const { unmount } = await show(<CreateVereriziScreen />);
  const retry = await vi.waitUntil(() => [...document.querySelectorAll('button')].find(isRefresh));
  detail.mockResolvedValue({ id: 'bread', event_type: 'TASK', title: 'Bake bread' });
  await act(async () => retry.click());
  await vi.waitFor(() => expect(document.body.textContent).toContain('Bake bread'));
  await unmount();
});

const GONE = 'This entry is no longer in your planner.';
const gone = new RequestFailure('refused', { code: ResponseCode.NOT_FOUND });

test.each([
  ['has left the device', []],
  ['a device without a network has kept', [{ id: 'party', title: 'Party', creator: { id: 'minji' } }]],
])('the notification of a cancelled item that %s leads to a page that says so', async (_, rows) => {
  await database.write(upsert(eventsSchema, rows));
  params.current = { eventId: 'party', modeScreen: 'MODE_VIEW', needFetchData: true };
  vi.spyOn(vereriziApi, 'getEventDetail').mockImplementation(async () => {
    await vi.waitFor(() => expect(document.body.textContent).toContain(rows[0]?.title ?? ''));
    throw gone;
  });
  const { unmount } = await show(<CreateVereriziScreen />);
  await waitToSee(() => expect(document.body.textContent).toContain(GONE));
  expect([...document.querySelectorAll('button')].some(isRefresh)).toBe(false);
  await unmount();
});

test('the host and the guests have the names that the person has given them, in the history, too', async () => {
  await database.write(upsert(userSchema, [{ id: 'minji', name: 'Minji', nick_name: 'Captain' }]));
  params.current = { eventId: 'picnic', modeScreen: 'MODE_VIEW' };
  const minji = { id: 'minji', name: 'Minji' };
  const watchers_data = { total: 1, watchers: [{ id: 'minji', status: 'ACCEPTED', user: minji }] };
  const histories = [{ id: 'made', actor: minji, data: { type: 'CREATE_EVENT' } }];
  const item = { id: 'picnic', event_type: 'TASK', title: 'Picnic', creator: minji, watchers_data, histories };
  vi.spyOn(vereriziApi, 'getEventDetail').mockResolvedValue(item);
  const { unmount } = await show(<CreateVereriziScreen />);
  await waitToSee(() => expect(document.body.textContent!.match(/Captain/g)).toHaveLength(3));
  expect(document.body.textContent).not.toContain('Minji');
  await unmount();
});

test.each<[string, (reopen: () => Promise<unknown>) => Promise<unknown>]>([
  ['is deleted while it is being read', () => act(() => database.write(remove(eventsSchema, 'soup')))],
  [
    'is found to be deleted when it is opened again',
    reopen => {
      vi.spyOn(vereriziApi, 'getEventDetail').mockRejectedValue(gone);
      return reopen();
    },
  ],
])('an item that %s leaves neither a spinner nor a button that can’t help', async (_, learn) => {
  params.current = { eventId: 'soup' };
  vi.spyOn(vereriziApi, 'getEventDetail').mockResolvedValue({ id: 'soup', event_type: 'TASK', title: 'Cook soup' });
  const { render, unmount } = await show(<TaskDetailScreen key="first" />);
  const says = (text: string) => waitToSee(() => expect(document.body.textContent).toContain(text));
  await says('Cook soup');
  await learn(() => render(inScreen(<TaskDetailScreen key="again" />)));
  await says(GONE);
  expect([...document.querySelectorAll('button')].some(isRefresh)).toBe(false);
  await unmount();
});

test('a long name that runs the other way is cut at its end, also beside "(Me)"', async () => {
  setUid('me');
  const creator = { id: 'me', name: 'عبد الرحمن الحسيني' };
  const shared = { watchers: [], isMeCreateTask: false, isDday: false, onRightIconPress() {}, removeWatcher() {} };
  const { unmount } = await show(<TaskInviteMemberComponent {...shared} creator={creator} />);
  expect(document.body.textContent).toContain(`\u200F(Me) ${creator.name}`);
  await unmount();
});
