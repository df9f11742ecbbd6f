import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PlannerRangeAnswer } from '@/core/network/answers/planner';
import { offlineFailure } from '@/core/network/failure';
import { vereriziApi } from '@/core/network/services/registry';
import { interactions } from '@/core/platform/interactions';
import { database } from '@/core/storage/database/database';
import { upsert } from '@/core/storage/database/operations';
import { userSchema } from '@/core/storage/tables/profiles';
import '@/core/storage/tables/schema';
import { eventsSchema } from '@/core/storage/tables/tasks';
import { getCurrentLocationWithPermission } from '@/core/utils/actions/location';
import { progressDialogRef, toastRef } from '@/core/utils/feedback';
import { setEventListByDate } from '@/features/planner/data/dayLists';
import { syncRange } from '@/features/planner/data/syncRange';
import { getVereriziStore } from '@/features/planner/data/vereriziStore';
import { BirthdayRow } from '@/features/search/components/plannerRows';
import { mount, mountHook, waitToSee } from '@tests/helpers/mount';
import { DayFeasts } from './components/DayFeasts';
import { cellSizes } from './components/monthSizes';
import { RenderMonth } from './components/RenderMonth';
import { VereriziListPager } from './components/VereriziListPager';
import { refreshSettings } from './data/plannerSettings';
import { pageOf } from './functions/monthGrid';
import { useFetchWeathers } from './hooks/useFetchWeathers';
import { useShownMonth } from './hooks/useShownMonth';
import { useVereriziSetting } from './hooks/useVereriziSetting';
import { useVereriziSyncGoogle } from './hooks/useVereriziSyncGoogle';

vi.mock('@shopify/flash-list', () => ({ FlashList: () => null }));
vi.mock('@/core/utils/actions/location', () => ({ getCurrentLocationWithPermission: vi.fn() }));

const now = vi.hoisted(() => ({ isSignedIn: true, isFocused: true }));
vi.mock('@/core/store/useAuth', () => ({ useAuth: () => now.isSignedIn }));
vi.mock('@react-navigation/core', async load => ({ ...(await load<object>()), useIsFocused: () => now.isFocused }));
vi.mock('@/core/ui/useIsInFront', () => ({ useIsInFront: () => () => now.isFocused }));
vi.mock('@/core/storage/signInKeys', async load => ({ ...(await load<object>()), isLoggedApp: () => now.isSignedIn }));

const settings = { id: 'me', is_show_holidays: true, holidays_of_countries: { ko: true } };
const fetchDays = vi.spyOn(vereriziApi, 'getEventListByDate');
const fetchSettings = vi.spyOn(vereriziApi, 'vereriziSetting');
const linkCalendar = vi.spyOn(vereriziApi, 'vereriziSyncGoogleEvent');

beforeEach(() => {
  Object.assign(now, { isSignedIn: true, isFocused: true });
  getVereriziStore().reset();
  fetchDays.mockReset().mockResolvedValue({ datas: [], deleted_event_ids: [], list_by_date: {}, updated_at: '' });
  fetchSettings.mockReset().mockResolvedValue(settings);
});
afterEach(() => void (toastRef.current = progressDialogRef.current = null));

test('holidays that were chosen together with the weather reach the month when it is back in front', async () => {
  const { update, unmount } = await mountHook(useShownMonth);
  await vi.waitFor(() => expect(fetchDays).toHaveBeenCalledTimes(1));
  now.isFocused = false;
  await update();
  const holidays_of_countries = { ko: true, vi: true };
  getVereriziStore().insertVereriziSetting({ ...settings, holidays_of_countries });
  now.isFocused = true;
  await update();
  await vi.waitFor(() => expect(fetchDays).toHaveBeenCalledTimes(2));
  await unmount();
});

test('a day whose items are still on their way says so', async () => {
  let answer!: (days: PlannerRangeAnswer) => void;
  fetchDays.mockReturnValue(new Promise(resolve => (answer = resolve)));
  const { unmount } = await mount(<VereriziListPager date="2027-02-01" />);
  const signs = () => document.querySelectorAll('[role=progressbar]').length;
  const before = signs();
  let sync: Promise<void> | undefined;
  await act(async () => void (sync = syncRange({ from_date: '2027-01-01', to_date: '2027-12-31' })));
  const during = signs();
  answer({ datas: [], deleted_event_ids: [] });
  await act(async () => sync);
  expect([before, during, signs()]).toEqual([0, 1, 0]);
  await unmount();
});

test('a guest turns the months without a single request', async () => {
  now.isSignedIn = false;
  const { current, unmount } = await mountHook(useShownMonth);
  await act(async () => current().turnTo(pageOf('2040-05-01')));
  expect(getVereriziStore().dateSelected).toEqual(new Date(2040, 4, 1));
  expect([fetchDays, fetchSettings].map(({ mock }) => mock.calls)).toEqual([[], []]);
  await unmount();
});

test('a day that is opened while the months still move stays selected, and its month shows again', async () => {
  const { current, update, unmount } = await mountHook(useShownMonth);
  getVereriziStore().setDateSelected('2027-02-14');
  now.isFocused = false;
  await update();
  const swipedTo = current().page + 1;
  await act(async () => current().turnTo(swipedTo));
  expect([current().page, getVereriziStore().dateSelected]).toEqual([swipedTo, '2027-02-14']);
  now.isFocused = true;
  await update();
  expect(current().page).toBe(pageOf('2027-02-14'));
  await unmount();
});

test('nobody who has switched the weather off elsewhere is asked where they are', async () => {
  const { current, unmount } = await mountHook(useFetchWeathers);
  for (const is_show_current_location_weather of [false, undefined]) {
    fetchSettings.mockResolvedValue({ ...settings, is_show_current_location_weather });
    await refreshSettings();
    await current().fetchWeather('2027-01-31', '2027-03-13');
  }
  expect(getCurrentLocationWithPermission).not.toHaveBeenCalled();
  await unmount();
});

const useSettingCalls = () => ({ ...useVereriziSetting(), ...useVereriziSyncGoogle() });
const account = { auth_code: 'code', email: 'emma@example.com' };
const linked = { google_account: { email: account.email } };

test.each([
  ['settings are saved', 'updateVereriziSetting', settings, fetchSettings, settings, [true, false]],
  ['a calendar is linked', 'vereriziSyncGoogle', account, linkCalendar, linked, [linked, undefined]],
] as const)('%s, and a failure doesn’t go without a word', async (_, name, body, request, answer, results) => {
  const toast = vi.fn();
  toastRef.current = { show: toast, hide() {} };
  const overlay = { show: vi.fn(), hide: vi.fn() };
  progressDialogRef.current = overlay;
  request.mockResolvedValueOnce(answer as never).mockRejectedValueOnce(offlineFailure());
  const { current, unmount } = await mountHook(useSettingCalls);
  const send = () => act(() => (current()[name] as (body: object) => Promise<unknown>)(body));
  const first = await send();
  expect(toast).not.toHaveBeenCalled();
  expect(request).toHaveBeenLastCalledWith(body);
  expect([first, await send()]).toEqual(results);
  expect(toast).toHaveBeenCalledWith(expect.objectContaining({ type: 'error', title: offlineFailure().message }));
  expect([overlay.show.mock.calls.length, overlay.hide.mock.calls.length]).toEqual([2, 2]);
  await unmount();
});

const look = { today: '2027-02-01', country: 'KR', sizes: cellSizes(50, 110) };

test('a holiday that arrives colours the number of a day on show', async () => {
  const { unmount } = await mount(<RenderMonth page={pageOf('2027-02-01')} look={look} />);
  const numbers = () => [...document.querySelectorAll('[dir=auto]')] as HTMLElement[];
  const colorOf = (day: string) => numbers().find(({ textContent }) => textContent === day)!.style.color;
  const workday = colorOf('9');
  const holidays = [{ id: 'seollal', holiday_name: 'Seollal', is_public_holiday: true, country_code: 'KR' }];
  await act(async () => void setEventListByDate('2027-02-09', { holidays }));
  expect([colorOf('9') === workday, colorOf('11') === workday]).toEqual([false, true]);
  await unmount();
});

test('a plan that comes before its week has been read stays in the month', async () => {
  const firstReads: (() => void)[] = [];
  vi.spyOn(interactions, 'runAfter').mockImplementation(read => {
    firstReads.push(read);
    return () => {};
  });
  await database.write(upsert(eventsSchema, [{ id: 'match', title: 'Match', event_type: 'EVENT' }]));
  const { unmount } = await mount(<RenderMonth page={pageOf('2027-02-01')} look={look} />);
  await act(async () => void setEventListByDate('2027-02-16', { events: ['match'] }));
  await waitToSee(() => expect(document.body.textContent).toContain('Match'));
  // Not even for the moment in which the database is read again.
  act(() => firstReads.forEach(read => read()));
  expect(document.body.textContent).toContain('Match');
  await unmount();
  vi.mocked(interactions.runAfter).mockRestore();
});

const birthdays = [{ id: 'jack', name: 'Jack' }];

test.each([
  ['month', <RenderMonth key="month" page={pageOf('2027-02-01')} look={look} />],
  ['day', <DayFeasts key="day" entry={{ birthdays }} date="2027-02-10" />],
  ['search', <BirthdayRow key="search" birthday={{ id: 'jack', user: birthdays[0] }} textSearch="" />],
])('a birthday has the name that the person has given the friend, in the %s', async (_, place) => {
  await database.write(upsert(userSchema, [{ id: 'jack', name: 'Jack', nick_name: 'Captain' }]));
  setEventListByDate('2027-02-10', { birthdays });
  const { unmount } = await mount(place);
  await waitToSee(() => expect(document.body.textContent).toContain('Captain'));
  expect(document.body.innerHTML).not.toContain('Jack');
  await unmount();
});
