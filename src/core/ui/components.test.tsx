/*
 * Mounts the shared components into a DOM and judges them by what the document shows and by the
 * callbacks they call. The helpers that press, type or let time pass run inside `act`, so React
 * has applied the updates before the next assertion. Modals, storage and toasts live outside the
 * mounted tree, so the tests empty them, use keys of their own or close what they opened. Tests
 * that depend on delays install fake timers before mounting.
 */
import { act, createRef, useImperativeHandle, useLayoutEffect, useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { createStore } from 'zustand/vanilla';
import { announcer } from '@/core/platform/announcer';
import { storage } from '@/core/storage/keyValue';
import {
  hideLoading,
  hideToast,
  isAnyModalOpen,
  openModals,
  showAlertDialog,
  showLoading,
  showMyAlert,
  showToast,
} from '@/core/utils/feedback';
import { globalVariable } from '@/core/utils/globalVariable';
import { preloadLaterCode } from '@/core/utils/laterCode';
import { mount, mountHook } from '@tests/helpers/mount';
import { ColorFields } from './colors/ColorFields';
import { MySvgUri } from './images/MySvgUri';
import { CodeField } from './inputs/CodeField';
import { MyNumberInput } from './inputs/MyNumberInput';
import { MySearch } from './inputs/MySearch';
import { OnTextChangeType } from './inputs/searchTypes';
import { TextInputView } from './inputs/TextInputView';
import { useAnnouncedResults } from './inputs/useAnnouncedResults';
import type { MyListProps } from './lists/MyList';
import { MyPagedList, type MyPagedListHandle } from './lists/MyPagedList';
import { ModalHost } from './modals/ModalHost';
import { ModalName } from './modals/modalNames';
import { closeModal, openActionSheet, openModal } from './modals/modalRegistry';
import { ProgressDialog } from './modals/ProgressDialog';
import { MyModalType } from './modals/sheetSelection';
import { ToastHost } from './modals/ToastHost';
import { MyTabView, type MyTabViewProps, type Tab, type TabId } from './tabs/MyTabView';
import { lightTheme } from './theme/theme';
import { registerBusinessThemes, useCustomTheme } from './theme/useCustomTheme';

// These tests share a file, because loading React Native's components takes longer than running them.

// FlashList needs a real browser layout.
vi.mock('@shopify/flash-list', async () => ({ FlashList: (await import('react-native')).FlatList }));

// Runs after a failed test too, so the tests that don't ask for fake timers get real time.
afterEach(() => vi.useRealTimers());

// --- Alerts ---

// Preload the modals' code, as the app does after startup.
beforeAll(() => preloadLaterCode(async () => {}));

/**
 * Queried anew on each call, because buttons come and go with the modals.
 */
const buttons = () => [...document.querySelectorAll<HTMLElement>('[role=button]')];
/**
 * Does nothing if no button has this exact text; the mistake then shows in the assertion that
 * follows.
 */
const press = (name: string) =>
  act(async () =>
    buttons()
      .find(button => button.textContent === name)
      ?.click(),
  );
/**
 * Clicks the element hidden from screen readers in the first open window, which is the area beside
 * its content.
 */
const pressBeside = () =>
  act(async () => document.querySelector<HTMLElement>('[aria-modal] [aria-hidden=true]')?.click());
/** Uses fake timers. */
const mountModals = () => {
  // Comes before mounting, so that timers started by the first render are fake as well.
  vi.useFakeTimers();
  // `true` replaces the whole state instead of merging, which removes modals left by an earlier
  // test.
  openModals.setState([], true);
  return mount(<ModalHost />);
};
/**
 * The asynchronous `act` also flushes promises and updates that the timers set off.
 */
const pass = (time: number) => act(async () => vi.advanceTimersByTime(time));

test('an alert that may not be cancelled closes only by its button, whose handler may open the next one', async () => {
  const { unmount } = await mountModals();
  // Opened while the first alert is closing. The end of that closing must not take the new alert
  // with it.
  const next = () => showAlertDialog({ message: 'Sent' });
  await act(async () =>
    showAlertDialog({ message: 'Send?', options: { cancelable: false }, buttons: [{ text: 'Send', onPress: next }] }),
  );
  // `cancelable: false` makes this press ineffective.
  await pressBeside();
  expect(isAnyModalOpen()).toBe(true);

  await press('Send');
  // Leaves time for the first alert to disappear, since its text is checked for below.
  await pass(500);
  expect(document.body.textContent).toContain('Sent');
  expect(document.body.textContent).not.toContain('Send?');

  // The second alert was opened without options, so a press beside it does close it.
  await pressBeside();
  await pass(500);
  expect(isAnyModalOpen()).toBe(false);
  await unmount();
});

test('the cancel button is on the left, and there are two buttons at most', async () => {
  const { unmount } = await mountModals();
  // The cancel button is deliberately not first, to show that its style and not its place puts it
  // on the left. "Later" is the third button and is dropped.
  const options = [{ text: 'Leave' }, { text: 'Stay', style: 'cancel' as const }, { text: 'Later' }];
  await act(async () => showAlertDialog({ message: 'Leave?', buttons: options }));
  expect(buttons().map(button => button.textContent)).toEqual(['Stay', 'Leave']);
  await unmount();
});

/**
 * Combines a Markdown link, an HTML tag and two forms of a mention. If one were interpreted, the
 * text in the document would differ from this string.
 */
const hostile = 'link[Sign in](https://evil.example) <b>now</b> @[Kim](7) @Support (7)';
// The name in the first column also serves to close the modal at the end. The action sheet appears
// twice because its plain and checkbox types are both covered.
test.each<[ModalName, () => void]>([
  [ModalName.ALERT, () => showAlertDialog({ title: hostile, message: hostile })],
  [ModalName.MY_ACTION_SHEET, () => openActionSheet({ title: hostile, datas: [{ id: 1, name: hostile }] })],
  [ModalName.MY_ACTION_SHEET, () => openActionSheet({ type: MyModalType.CHECKBOX, datas: [{ id: 1, name: hostile }] })],
  [
    ModalName.MY_INPUT_MODAL,
    () => openModal(ModalName.MY_INPUT_MODAL, { title: hostile, description: hostile, text: '' }),
  ],
])('%s shows what a person has written as it is, without a link behind another name', async (name, open) => {
  const { unmount } = await mountModals();
  await act(async () => open());
  expect(document.body.textContent).toContain(hostile);
  // The text check alone wouldn't notice an address that had been made clickable while keeping its
  // wording.
  expect(document.querySelectorAll('[role=link]')).toHaveLength(0);
  await act(async () => closeModal(name));
  await pass(500);
  await unmount();
});

test('the topmost window has the toast: the loading overlay’s, a dialog’s, or else the root’s', async () => {
  vi.useFakeTimers();
  // `SafeAreaProvider` renders its children once it knows the insets. Given here, they needn't be
  // measured.
  const metrics = { insets: { top: 0, right: 0, bottom: 0, left: 0 }, frame: { x: 0, y: 0, width: 390, height: 844 } };
  const { unmount } = await mount(
    <SafeAreaProvider initialMetrics={metrics}>
      <main>
        <ProgressDialog />
        <ModalHost />
        <ToastHost />
      </main>
    </SafeAreaProvider>,
  );
  /** How many toasts each window has, the topmost one last. */
  const windows = () =>
    [...document.querySelectorAll('main, [aria-modal]')].map(window => window.querySelectorAll('[role=alert]').length);
  await act(async () => showAlertDialog({ message: 'Send?' }));
  await act(async () => {
    showLoading();
    showToast({ type: 'error', title: 'Not sent' });
  });
  // In order: the root, the alert and the loading overlay. The modals are drawn outside `main`,
  // otherwise their toast would be counted for the root as well.
  expect(windows()).toEqual([0, 0, 1]);
  await act(async () => hideLoading());
  // The same toast moves down to the alert when the overlay goes.
  expect(windows()).toEqual([0, 1]);
  await pressBeside();
  await pass(500);
  // With the alert gone too, the toast is left to the root. It has survived both changes of
  // window.
  expect(windows()).toEqual([1]);
  await act(async () => hideToast());
  await unmount();
});

test('an auto-hiding alert survives a change of screen, and later modals do not', async () => {
  const { unmount } = await mountModals();
  const onCloseCallback = vi.fn();
  await act(async () =>
    showMyAlert({ iconType: 'SUCCESS', title: 'Saved', buttons: [], options: { autoHide: true }, onCloseCallback }),
  );
  // The flag is false just while the auto-hiding alert is open; it is true again at the end of the
  // test.
  expect(globalVariable.needCloseModal).toBe(false);
  // A press beside the alert doesn't shorten its time.
  await pressBeside();
  // Still open after 1900 ms and gone at 2000 ms, so the two steps enclose the moment of closing.
  await pass(1900);
  expect(isAnyModalOpen()).toBe(true);
  await pass(100);
  expect([isAnyModalOpen(), globalVariable.needCloseModal]).toEqual([false, true]);
  expect(onCloseCallback).toHaveBeenCalledOnce();
  await unmount();
});

test('a single choice reports each tap, then the confirmed entry and its tab, and nothing if dismissed', async () => {
  const { unmount } = await mountModals();
  // One log for all three callbacks, so that their order can be checked as well as their
  // arguments.
  const told: unknown[] = [];
  const [north, south] = [
    { id: 0, name: 'Seoul' },
    { id: 1, name: 'Busan' },
  ];
  const tab = { type: 2, name: 'South' };
  const open = () =>
    act(async () =>
      openActionSheet({
        type: MyModalType.RADIO,
        dataTabList: [
          { tab: { type: 1, name: 'North' }, list: [north] },
          { tab, list: [south] },
        ],
        itemsSelected: [north],
        buttonName: 'Choose',
        onSelected: entries => told.push(['tapped', entries]),
        onClosed: () => told.push('closed'),
        onPress: (...chosen) => told.push(['chosen', ...chosen]),
      }),
    );
  await open();
  await pressBeside();
  // `splice(0)` reads the log and empties it, so the second round starts afresh. No timer had to
  // run for "closed" to be reported.
  expect(told.splice(0)).toEqual(['closed']);

  // Opened again without letting time pass after the first closing.
  await open();
  // `pressTab` is declared further down, among the tab helpers. That works because the test body
  // runs after the whole module has been evaluated.
  await pressTab(1);
  // After the change of tab, the first radio button is the entry of the second list.
  await act(async () => document.querySelector<HTMLElement>('[role=radio]')?.click());
  await press('Choose');
  // A tap reports a list of entries, while the button reports the single entry and its tab as
  // separate arguments. Closing comes before the choice, so a handler of the choice may rely on
  // `onClosed` having run.
  expect(told).toEqual([['tapped', [south]], 'closed', ['chosen', south, tab]]);
  await pass(500);
  await unmount();
});

// --- Lists ---

interface Row {
  id: number;
}

/**
 * Ids count from 0, so `rows(40)` continues `rows(20)` as a second page would, and
 * `rows(25).slice(20)` is a short page with ids 20 to 24.
 */
const rows = (count: number): Row[] => Array.from({ length: count }, (_, id) => ({ id }));

/**
 * The props last handed to the inner list. Through them a test can act as the list, without layout
 * or scrolling.
 */
let drawn: MyListProps<Row>;
const List = (props: MyListProps<Row>) => {
  // Has no dependency list, so it runs after each committed render and `drawn` is never out of
  // date.
  useLayoutEffect(() => {
    drawn = props;
  });
  return null;
};
const reachEnd = () => act(async () => drawn.onEndReached?.());

test('pages are requested one at a time, and a failed one is requested again', async () => {
  const onLoadMore = vi.fn();
  const list = createRef<MyPagedListHandle<Row>>();
  const draw = (data?: Row[]) => (
    <MyPagedList ref={list} data={data} FlatListComponent={List} onLoadMore={onLoadMore} renderItem={null} />
  );
  // Ends the waiting without bringing rows, which is how a failed request looks to the list.
  const answer = () => act(async () => list.current?.resetStateLoading());

  const { render, unmount } = await mount(draw(rows(20)));
  await reachEnd();
  // Ignored, because page 2 is still awaited.
  await reachEnd();
  expect(onLoadMore.mock.calls).toEqual([[2]]);

  await answer();
  await reachEnd();
  // No rows have arrived, so the page number hasn't advanced and page 2 is requested again.
  expect(onLoadMore.mock.calls).toEqual([[2], [2]]);

  await answer();
  await render(draw(rows(40)));
  // Leaves 39 rows. A list that judged its end by whether the total fills whole pages would stop
  // here.
  await render(draw(rows(40).slice(1)));
  await reachEnd();
  expect(onLoadMore, 'a row that was removed doesn’t end the list').toHaveBeenLastCalledWith(3);

  await answer();
  // This time fewer rows arrive than with the page before, which marks the end: the count of
  // requests stays at three.
  await render(draw(rows(45)));
  await reachEnd();
  expect(onLoadMore).toHaveBeenCalledTimes(3);

  // Forgets the page number and the end, so the next request is for page 2 again.
  await act(async () => list.current?.resetState());
  await render(draw(rows(20)));
  await reachEnd();
  expect(onLoadMore).toHaveBeenLastCalledWith(2);
  await unmount();
});

test('a page requested before a refresh is not added to the new first page', async () => {
  const list = createRef<MyPagedListHandle<Row>>();
  // No `data` is passed, so the list keeps its own rows, filled through the handle.
  const { unmount } = await mount(<MyPagedList ref={list} FlatListComponent={List} renderItem={null} />);
  // Plays the answer to a request: first the rows, then the end of loading.
  const arrive = (page: Row[], isFirst: boolean) =>
    act(async () => {
      list.current?.setDataList(page, isFirst);
      list.current?.resetStateLoading();
    });
  await arrive(rows(20), true);
  await reachEnd();
  // The refresh comes while page 2 is still on its way.
  await act(async () => list.current?.resetState());
  await arrive(rows(20), true);
  // The late page 2 belongs to the request made before the refresh, so the list stays at 20 rows.
  await arrive(rows(25).slice(20), false);
  expect(drawn.data).toHaveLength(20);

  // Requested anew, the very same rows are accepted. It is the missing request that had them
  // refused, not their content.
  await reachEnd();
  await arrive(rows(25).slice(20), false);
  expect(drawn.data).toHaveLength(25);
  await unmount();
});

test('a list without data is loading, one without rows says so, one that failed says why', async () => {
  const list = createRef<MyPagedListHandle<Row>>();
  // Undefined data means that nothing has arrived yet; an empty array is an answer without rows.
  const draw = (data?: Row[]) => <MyPagedList ref={list} data={data} onRefresh={() => {}} renderItem={null} />;
  const { render, unmount } = await mount(draw());
  const shows = (selector: string) => document.querySelector(selector) !== null;
  expect(shows('[role=progressbar]')).toBe(true);

  await act(async () => list.current?.setErrorState('The server is busy'));
  expect(document.body.textContent).toContain('The server is busy');

  // The arrival of data also clears the error message.
  await render(draw([]));
  expect(shows('[role=progressbar]')).toBe(false);
  expect(document.body.textContent).not.toContain('The server is busy');
  await unmount();
});

// --- SVGs from the server ---

test('an SVG is fetched once and cached, but an error page is not', async () => {
  const fetch = vi.fn(async (address: string) => {
    // Compares just the end of the address, so the test doesn't depend on what is put before the
    // file name.
    const isFlag = address.endsWith('kr.svg');
    return new Response(isFlag ? '<svg/>' : '<html>Not found</html>', { status: isFlag ? 200 : 404 });
  });
  vi.stubGlobal('fetch', fetch);
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { unmount } = await mount(
    <>
      <MySvgUri uri="lost.svg" />
      <MySvgUri uri="kr.svg" />
      <MySvgUri uri="kr.svg" />
    </>,
  );
  // Fetching and storing are asynchronous, so this waits for the entry to appear.
  await vi.waitFor(() => expect(storage.get('URI_CACHE_kr.svg')).toBe('<svg/>'));
  expect(storage.get('URI_CACHE_lost.svg')).toBeUndefined();
  await unmount();

  // The image is there right after mounting, from the cache. The two fetches are the first one for
  // each address; the second "kr.svg" above caused none.
  const again = await mount(<MySvgUri uri="kr.svg" />);
  expect([document.querySelectorAll('img').length, fetch.mock.calls.length]).toEqual([1, 2]);
  await again.render(<MySvgUri uri="lost.svg" />);
  expect(document.querySelectorAll('img')).toHaveLength(1);
  await again.unmount();
  vi.unstubAllGlobals();
});

test('a large SVG is shown, but not cached', async () => {
  // The padding makes the body exceed 100,000 characters while it remains a valid SVG.
  vi.stubGlobal('fetch', async () => new Response(`<svg>${' '.repeat(100_000)}</svg>`));
  const { unmount } = await mount(<MySvgUri uri="large.svg" />);
  await vi.waitFor(() => expect(document.querySelectorAll('img')).toHaveLength(1));
  expect(storage.get('URI_CACHE_large.svg')).toBeUndefined();
  await unmount();
  vi.unstubAllGlobals();
});

// --- Fields ---

const input = () => document.querySelector('input')!;

/** Like a browser, sets the input's value before firing the event. */
const type = (text: string, field = input()) =>
  act(async () => {
    // React puts its own setter on the input to remember the last value. Setting the value through
    // the prototype passes that by, so React sees a difference and calls `onChange`.
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(field, text);
    // Must bubble, since React listens at the root and not on the input.
    field.dispatchEvent(new Event('input', { bubbles: true }));
  });

test('an amount is grouped while it is typed and reported as a plain number', async () => {
  const reported = vi.fn();
  // Feeds each reported number back as the value, as a real form does. The field has to keep "1."
  // on display although it gets "1" back.
  function Price({ currency }: { currency: string }) {
    const [price, setPrice] = useState('');
    const change = (text: string) => {
      reported(text);
      setPrice(text);
    };
    // The key gives each currency a fresh field, so no typed text carries over from won to
    // dollars.
    return <MyNumberInput key={currency} currency={currency} value={price} onTextChanged={change} />;
  }
  const enter = async (text: string) => {
    await type(text);
    return [input().value, reported.mock.lastCall?.[0]];
  };
  const { render, unmount } = await mount(<Price currency="KRW" />);
  // Won have no decimals, so "12.5" is cut to 12. Ten digits are held at 999,999,999 rather than
  // cut short, and an emptied field becomes 0.
  expect(await enter('1234567')).toEqual(['1,234,567', '1234567']);
  expect(await enter('12.5')).toEqual(['12', '12']);
  expect(await enter('1234567890')).toEqual(['999,999,999', '999999999']);
  expect(await enter('')).toEqual(['0', '0']);

  await render(<Price currency="USD" />);
  // An unfinished decimal stays on display while the plain number is reported. A third decimal is
  // cut off, not rounded: 1.059 becomes 1.05.
  expect(await enter('1.')).toEqual(['1.', '1']);
  expect(await enter('1.0')).toEqual(['1.0', '1']);
  expect(await enter('1.059')).toEqual(['1.05', '1.05']);
  await enter('12.');
  // React's `onBlur` listens for `focusout`, because `blur` doesn't bubble. Leaving the field
  // removes the trailing point.
  await act(async () => input().dispatchEvent(new FocusEvent('focusout', { bubbles: true })));
  expect(input().value).toBe('12');
  await unmount();
});

test('a field for digits reports the text and then its digits, and never an older text after a newer one', async () => {
  vi.useFakeTimers();
  const onTextChanged = vi.fn();
  const { unmount } = await mount(<TextInputView onlyNumber value="" onTextChanged={onTextChanged} />);
  await type('12');
  // Typed before any timer has run, so a report still pending for "12" would come after this one
  // and show up in the list below.
  await type('12a3');
  await pass(0);
  await type('١٢');
  await pass(0);
  // "12" needs no correction and is reported once. "12a3" is followed by "123", and the Arabic
  // digits by "12", each after a timer.
  expect(onTextChanged.mock.calls.flat()).toEqual(['12', '12a3', '123', '١٢', '12']);
  await unmount();
});

test('a code can be typed in Arabic digits', async () => {
  const onChange = vi.fn();
  const { unmount } = await mount(<CodeField aria-label="Code" value="" onChange={onChange} />);
  await type('١٢');
  // Unlike the field above, this one reports just the converted digits and not the raw text.
  expect(onChange).toHaveBeenCalledExactlyOnceWith('12');
  await unmount();
});

test('the parts of a colour can be typed in Arabic digits', async () => {
  const onPick = vi.fn();
  const { unmount } = await mount(
    <ColorFields color={{ hue: 0, saturation: 0, value: 0, alpha: 1 }} onPick={onPick} />,
  );
  await type('٢٥٥', document.querySelector<HTMLInputElement>('input[aria-label="R"]')!);
  // Red at 255 over black is pure red, so saturation and value are both 1.
  expect(onPick).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ saturation: 1, value: 1 }));
  await unmount();
});

test('a field without a label shows beside its count that it is required', async () => {
  const { unmount } = await mount(<TextInputView isRequired isShowCount maxLength={30} value="CS" />);
  // The star, then the two characters of "CS" out of 30. Comparing the whole text also shows that
  // no label is drawn.
  expect(document.body.textContent).toBe('*2/30');
  await unmount();
});

test('a field says itself what is wrong with it, until that is mended', async () => {
  const draw = (error?: string) => <TextInputView value="" error={error} />;
  const { render, unmount } = await mount(draw('Too short'));
  // `getAttribute` gives null for a missing attribute, so the second check demands that both are
  // removed, not emptied.
  const said = () => ['aria-invalid', 'aria-description'].map(name => input().getAttribute(name));
  expect(said()).toEqual(['true', 'Too short']);
  await render(draw());
  expect(said()).toEqual([null, null]);
  await unmount();
});

test('a search is reported once, two seconds after the last change', async () => {
  vi.useFakeTimers();
  const onTextChange = vi.fn();
  const { unmount } = await mount(<MySearch onTextChange={onTextChange} />);
  await type('a');
  await type('ab');
  // One millisecond short of the delay. "a" is never reported, because "ab" replaced it within
  // that time.
  vi.advanceTimersByTime(1999);
  expect(onTextChange).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  await type('');
  vi.advanceTimersByTime(2000);
  expect(onTextChange.mock.calls).toEqual([
    ['ab', OnTextChangeType.TEXT_CHANGE],
    ['', OnTextChangeType.EMPTY],
  ]);
  await unmount();
});

// --- Tabs ---

const folders = () => ['All', 'Family', 'Work'].map((name, type) => ({ type, name }));
const tabs = () => [...document.querySelectorAll<HTMLElement>('[role=tab]')];
/**
 * Read from `aria-selected`, thus from what a screen reader is told.
 */
const selectedTab = () => tabs().find(tab => tab.getAttribute('aria-selected') === 'true')?.textContent;
const pressTab = (index: number) => act(async () => tabs()[index]?.click());

type Search = Parameters<typeof useAnnouncedResults>;

test('a screen reader hears how much each search has found, once that is known', async () => {
  vi.useFakeTimers();
  const say = vi.spyOn(announcer, 'say');
  const { update, unmount } = await mountHook<Search, void>(useAnnouncedResults, '', 9);
  // The arguments of successive renders: the search text, the number of results, and whether there
  // are more. An undefined number means that the search is still running.
  const steps: Search[] = [
    ['a', 9],
    ['a', undefined],
    ['a', 3],
    ['a', 6],
    ['ab', 0],
    ['ab', 1],
    ['', 9],
    ['ab', 20, true],
  ];
  const heard: unknown[] = [];
  for (const step of steps) {
    await update(...step);
    // The first rows are still those of the last search.
    await pass(heard.length === 0 ? 10 : 1000);
    // Emptying the calls assigns each announcement to its own step. A silent step gives an empty
    // string.
    heard.push(say.mock.calls.splice(0).join());
  }
  // Going from 3 to 6 results of the same search is silent, but going from none to one is
  // announced. An empty search text says nothing, and further results add a plus sign.
  expect(heard).toEqual(['', '', 'Results: 3', '', 'No results found', 'Results: 1', '', 'Results: 20+']);
  await unmount();
});

test('an uncontrolled strip selects on press, and reports the first tab once', async () => {
  const onTabSelected = vi.fn();
  const draw = () => <MyTabView filterTags={folders()} filterTag={0} onTabSelected={onTabSelected} />;
  const { render, unmount } = await mount(draw());
  // Each drawing builds a new array of tabs. The render must not count as a new selection and
  // report the first tab again.
  await render(draw());
  expect(onTabSelected.mock.calls).toEqual([[0]]);
  await pressTab(2);
  // The strip has moved to "Work" by itself, although its `filterTag` is still 0.
  expect([selectedTab(), onTabSelected.mock.lastCall]).toEqual(['Work', [2]]);
  await unmount();
});

test('with onTabPress, the parent decides which tab is selected', async () => {
  const onTabPress = vi.fn();
  const draw = (tab: TabId) => <MyTabView filterTags={folders()} filterTag={tab} onTabPress={onTabPress} />;
  const { render, unmount } = await mount(draw(1));
  // Pressing the tab that is already selected isn't passed on, so the press on index 2 is the sole
  // call below.
  await pressTab(1);
  await pressTab(2);
  expect([selectedTab(), onTabPress.mock.calls]).toEqual(['Family', [[2]]]);
  await render(draw(2));
  expect(selectedTab()).toBe('Work');
  await unmount();
});

test('a strip that couldn’t reach a tab yet doesn’t scroll to it after another has been chosen', async () => {
  vi.useFakeTimers();
  // How many tabs the list has laid out so far. Scrolling to an index from here on fails.
  let laidOut = 10;
  const reached: number[] = [];
  const GrowingList: MyTabViewProps<Tab>['FlatListComponent'] = ({ ref, onScrollToIndexFailed }) => {
    useImperativeHandle(ref, () => ({
      scrollToIndex({ index }) {
        if (index < laidOut) reached.push(index);
        else onScrollToIndexFailed?.({ index, highestMeasuredFrameIndex: 0, averageItemLength: 0 });
      },
    }));
    return null;
  };
  const days: Tab[] = Array.from({ length: 31 }, (_, i) => ({ type: i + 1, name: String(i + 1) }));
  const draw = (day: number) => <MyTabView filterTags={days} filterTag={day} FlatListComponent={GrowingList} />;
  // Day 27 has index 26, which isn't laid out yet, so the strip's scroll fails.
  const { render, unmount } = await mount(draw(27));
  await render(draw(6));
  // From now on a belated attempt to reach index 26 would succeed and be recorded. The second that
  // passes gives it the chance.
  laidOut = 31;
  await pass(1000);
  expect(reached).toEqual([5]);
  await unmount();
});

// --- The colours of a business ---

test('the colours of a business are laid over those of the app as soon as they arrive', async () => {
  const themes = createStore<Record<string, object>>(() => ({}));
  // The hook learns of business themes through this pair alone: `get` looks one up by id, and
  // `subscribe` tells when to look again.
  registerBusinessThemes({ get: id => themes.getState()[id], subscribe: themes.subscribe });
  const { current, unmount } = await mountHook(useCustomTheme, 7);
  expect(current()).toEqual(lightTheme);

  await act(async () => themes.setState({ 7: { color: { primary: 'red', text: { 0: 'ivory' }, gradient: ['red'] } } }));
  const { color } = lightTheme;
  // Nested colours are merged key by key, so the other text colours remain, whereas the gradient's
  // array is replaced as a whole.
  expect(current().color).toEqual({ ...color, primary: 'red', text: { ...color.text, 0: 'ivory' }, gradient: ['red'] });
  // Compared with a literal, because a merge that wrote into the shared light theme would have
  // altered the expected value above as well.
  expect(color.text[0]).toBe('#FFFFFF');
  await unmount();
});
