/*
 * Mounts shared components in a document and checks what they draw, what they report and where
 * they navigate. Navigation, the route and the web view are replaced by fakes that record calls or
 * hand out prepared values. Time is faked too: `pass` moves it forward, and `press` clicks an
 * element found by its accessible name. Dialogs are opened through the shared modal store and
 * drawn by a mounted `ModalHost`, so each test unmounts what it mounted and leaves no modal open
 * for the next.
 */
import { act, createRef, useState, type ReactNode } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { WebViewProps } from '@/core/platform/webView/types';
import { getColorListSelected, setColorListSelected } from '@/core/storage/settings';
import { DatePickerType } from '@/core/utils/datePickerType';
import { myEmitter } from '@/core/utils/emitter';
import { isAnyModalOpen, openModals } from '@/core/utils/feedback';
import { Platform } from '@/core/utils/platformInfo';
import { mount as mountNode } from '@tests/helpers/mount';
import { BannerCarousel } from './carousel/BannerCarousel';
import { MyCalendarPickerForm } from './forms/MyCalendarPickerForm';
import { LazyPagerView } from './lazy/LazyPagerView';
import { LazyView, type LazyViewHandle } from './lazy/LazyView';
import { AlphabetFastScroll, SCROLL_THUMB } from './lists/AlphabetFastScroll';
import { MyImagesSelector } from './media/MyImagesSelector';
import { ModalHost } from './modals/ModalHost';
import { ModalName } from './modals/modalNames';
import { closeModal, openModal, registerModals } from './modals/modalRegistry';
import { MyCustomSuccessModal } from './modals/MyCustomSuccessModal';
import { MyDoubleInputModal } from './modals/MyDoubleInputModal';
import { TextPopUp } from './modals/TextPopUp';
import { ChooseColorScreen } from './screens/ChooseColorScreen';
import { MyWebView } from './web/MyWebView';

/**
 * Vitest moves `vi.mock` calls above the imports, so the values their factories use have to be
 * created by `vi.hoisted`, which runs early as well.
 */
const { navigate, drawnPages, route } = vi.hoisted(() => ({
  navigate: vi.fn(),
  drawnPages: [] as WebViewProps[],
  route: { params: {} },
}));
// The same `route` object is returned each time. A test sets `route.params` before it mounts a
// screen.
vi.mock('@react-navigation/native', () => ({ useRoute: () => route }));
vi.mock('@/core/navigation/navigation', () => ({ navigate, goBack: () => {}, onGotoHome: () => {} }));
vi.mock('@/core/platform/webView', () => ({
  WebView(props: WebViewProps) {
    // Each render adds an entry and the list is not emptied between tests, so only the last entry
    // tells what is shown now.
    drawnPages.push(props);
    return null;
  },
}));

// Animations need a browser's layout.
vi.mock('react-native-reanimated', async importOriginal => ({
  ...(await importOriginal<object>()),
  // Only this hook is replaced; the library's other exports stay as they are.
  useAnimatedStyle: () => ({}),
}));

// Registration lasts for the whole run of these tests, as it writes into one shared object.
registerModals({
  [ModalName.MY_CUSTOM_SUCCESS]: MyCustomSuccessModal,
  [ModalName.MY_DOUBLE_INPUT_MODAL]: MyDoubleInputModal,
  [ModalName.TEXT_POPUP]: TextPopUp,
});

beforeEach(() => {
  // The clock is faked before anything is mounted, so timers started by a component obey `pass`.
  vi.useFakeTimers();
  navigate.mockClear();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const insets = { top: 0, right: 0, bottom: 0, left: 0 };
const inApp = (node: ReactNode) => <SafeAreaInsetsContext value={insets}>{node}</SafeAreaInsetsContext>;
async function mount(node: ReactNode) {
  const { render, unmount } = await mountNode(inApp(node));
  // A new render is wrapped in the same provider as the first. With a bare node the root would
  // change its type, and React would mount everything anew and lose the state the tests look at.
  return { render: (next: ReactNode) => render(inApp(next)), unmount };
}
/**
 * The async variant also lets promises settle between timers, so `pass(0)` is enough to wait for a
 * mocked `fetch`. `act` makes React apply the resulting updates before the test goes on.
 */
const pass = (time: number) => act(async () => vi.advanceTimersByTimeAsync(time));
const named = (name: string) =>
  [...document.querySelectorAll<HTMLElement>('[role]')].filter(
    element => (element.getAttribute('aria-label') ?? element.textContent) === name,
  );
/**
 * Of several matches the last in the document is clicked. Without a match nothing happens and
 * nothing is thrown, so a wrong name shows up only in a later expectation.
 */
const press = (name: string) => act(async () => named(name).at(-1)?.click());
const text = () => document.body.textContent;

// --- Lazily mounted pages ---

/** Counts mounts, to distinguish a remounted page from a kept one. */
let built = 0;
function Page({ name }: { name: string }) {
  // The initial function of `useState` runs once per mount, so the number stays the same over
  // re-renders and grows when the page is built again.
  const [number] = useState(() => (built += 1));
  return `${name}${number} `;
}
const pages = ['a', 'b', 'c'].map(name => <Page key={name} name={name} />);

// The positions are 0, 2, 0. A kept page `a` is still number 1 at the end, whereas with `isForce`
// it is built a second time, as number 3. Page `b` is never visited and never built.
test.each([
  ['a page is kept once it was shown', false, ['a1 ', 'a1 c2 ', 'a1 c2 ']],
  ['only the shown page is kept', true, ['a1 ', 'c2 ', 'a3 ']],
])('%s', async (_, isForce, shown) => {
  built = 0;
  const draw = (position: number) => (
    <LazyPagerView position={position} isForce={isForce}>
      {pages}
    </LazyPagerView>
  );
  const { render, unmount } = await mount(draw(0));
  const texts = [text()];
  for (const position of [2, 0]) {
    await render(draw(position));
    texts.push(text());
  }
  expect(texts).toEqual(shown);
  // A kept page remains in the document but is hidden from assistive technology.
  expect([...document.querySelectorAll('[aria-hidden=true]')].map(page => page.textContent)).toEqual(
    isForce ? [] : ['c2 '],
  );
  await unmount();
});

test('a lazy page is empty until it is first active, and then stays mounted', async () => {
  built = 0;
  const page = createRef<LazyViewHandle>();
  const draw = (isActive: boolean) => (
    <LazyView ref={page} isActive={isActive}>
      <Page name="found" />
    </LazyView>
  );
  const { render, unmount } = await mount(draw(false));
  expect(text()).toBe('');
  await act(async () => page.current?.setActive());
  await render(draw(true));
  await render(draw(false));
  // The number 1 shows that one mount served all steps: activation through the ref, then the prop
  // going on and off.
  expect(text()).toBe('found1 ');
  await unmount();
});

// --- Dialogs ---

test('a success notice closes itself and calls its callback, unless it was closed earlier', async () => {
  const { unmount } = await mount(<ModalHost />);
  // The return value records whether a modal was open at the moment of the call. It has to be
  // false: the notice closes first, so that the callback can open something of its own.
  const goOn = vi.fn(() => isAnyModalOpen());
  const open = () => act(async () => openModal(ModalName.MY_CUSTOM_SUCCESS, { content: 'Shared', callback: goOn }));
  await open();
  await pass(799);
  expect(goOn).not.toHaveBeenCalled();
  await pass(1);
  expect(goOn).toHaveReturnedWith(false);

  await open();
  await pass(700);
  // Closed at 700 ms, before the 800 ms are over. The long wait afterwards shows that the callback
  // isn't merely late.
  await act(async () => closeModal(ModalName.MY_CUSTOM_SUCCESS));
  await pass(2000);
  expect(goOn).toHaveBeenCalledOnce();
  await unmount();
});

test('two values are reported as they are, by the right button only', async () => {
  const { unmount } = await mount(<ModalHost />);
  const onConfirm = vi.fn();
  // No first text is given, so it is reported as an empty string rather than undefined.
  const open = () => act(async () => openModal(ModalName.MY_DOUBLE_INPUT_MODAL, { secondText: 'Busan', onConfirm }));
  await open();
  await press('Cancel');
  // Gives the dialog the 500 ms of `DIALOG_FADE` to go before it is opened again.
  await pass(500);
  expect([isAnyModalOpen(), onConfirm.mock.calls]).toEqual([false, []]);
  await open();
  await press('OK');
  expect(onConfirm).toHaveBeenCalledExactlyOnceWith(['', 'Busan']);
  await pass(500);
  await unmount();
});

test('a text over the screen starts from the given one each time, and an empty one is not applied', async () => {
  const { unmount } = await mount(<ModalHost />);
  const onConfirm = vi.fn();
  // The second round has no text. Its field must not keep "Hello" from the first, and pressing
  // "Apply" closes the dialog without a report.
  for (const given of ['Hello', undefined]) {
    await act(async () => openModal(ModalName.TEXT_POPUP, { text: given, onConfirm }));
    expect(document.querySelector('input')?.value).toBe(given ?? '');
    await press('Apply');
    await pass(500);
  }
  expect(onConfirm.mock.calls.map(([value]) => value)).toEqual(['Hello']);
  expect(isAnyModalOpen()).toBe(false);
  await unmount();
});

// --- The alphabet scroller ---

test('each new letter is reported once, until nothing has been touched for a moment', async () => {
  const [onScrollToIndex, onHidePopup] = [vi.fn(), vi.fn()];
  const draw = (letters: string[]) => (
    <AlphabetFastScroll sectionData={letters} onScrollToIndex={onScrollToIndex} onHidePopup={onHidePopup} />
  );
  const { render, unmount } = await mount(draw(['A', 'B', 'C']));
  const track = () => document.querySelector('[role=slider]');
  const key = (name: string) =>
    act(async () => track()?.dispatchEvent(new KeyboardEvent('keydown', { key: name, bubbles: true })));

  // The first press leads from index 0 to 1, the second to 2. The third finds no further letter
  // and reports nothing, so two calls are expected from three presses.
  await key('ArrowDown');
  await pass(200);
  await key('ArrowDown');
  await key('ArrowDown');
  expect(onScrollToIndex.mock.calls).toEqual([
    [1, 'B'],
    [2, 'C'],
  ]);
  // Each press starts the wait of 300 ms again: by now 499 ms have gone by since the first press,
  // but only 299 since the last.
  await pass(299);
  expect(onHidePopup).not.toHaveBeenCalled();
  await pass(1);
  await key('ArrowDown');
  expect([onHidePopup.mock.calls.length, onScrollToIndex.mock.lastCall]).toEqual([1, [2, 'C']]);

  await pass(300);
  // Only 0 is an index of the three letters. After 7 and -1 the track must still name a real
  // letter.
  for (const index of [0, 7, -1]) await act(async () => myEmitter.emit(SCROLL_THUMB, index));
  expect(track()?.getAttribute('aria-valuetext')).toBe('A');
  await render(draw([]));
  expect(track()).toBeNull();
  await unmount();
});

// --- Fields ---

test('photos are picked, removed and kept when the parent re-renders', async () => {
  // Two photos share a `uri`, so the previewer has to be opened by position: "Photo 2" gives index
  // 1.
  const photos = ['a.jpg', 'b.jpg', 'a.jpg'].map(uri => ({ uri, name: `My ${uri}` }));
  const onDataChanged = vi.fn();
  // Each draw passes a new array with equal content. The component must not take it for new items,
  // or the re-render would bring the deleted photos back.
  const draw = (canEdit = true) => (
    <MyImagesSelector label="Photos" items={[...photos]} canEdit={canEdit} onDataChanged={onDataChanged} />
  );
  const { render, unmount } = await mount(draw());
  await press('Photo 2');
  expect(navigate).toHaveBeenLastCalledWith(
    ScreenConstant.MY_PREVIEWER_IMAGE,
    expect.objectContaining({ images: ['a.jpg', 'b.jpg', 'a.jpg'], index: 1 }),
  );
  await press('Delete');
  // One press removes both entries with the `uri` "a.jpg", which leaves one photo and the count
  // 1/5.
  expect(onDataChanged).toHaveBeenLastCalledWith([photos[1]]);
  await render(draw());
  expect(text()).toContain('1/5');

  await press('Photos');
  // The picker screen gets its callback as a navigation parameter. Calling it by hand plays the
  // part of a person who returns with three photos; they replace the selection and are not added
  // to it.
  const [screen, { callback, ...wishes }] = navigate.mock.lastCall!;
  expect([screen, wishes]).toMatchObject([ScreenConstant.PHOTO_PICKER, { maxSelection: 5, selected: [photos[1]] }]);
  await act(async () => callback(photos));
  expect(text()).toContain('3/5');

  await render(draw(false));
  navigate.mockClear();
  await press('Photo 1');
  // Without the right to edit, the counter and the delete buttons are gone, and pressing a photo's
  // name leads nowhere.
  expect([text(), named('Delete'), navigate.mock.calls]).toEqual(['Photos', [], []]);
  await unmount();
});

test('a day is picked on a screen of its own, a month in a dialog', async () => {
  // A component that draws nothing is enough, because this test reads the store and mounts no
  // host.
  registerModals({ [ModalName.MY_CALENDAR_PICKER]: () => null });
  const draw = (mode: DatePickerType) => <MyCalendarPickerForm label="When" mode={mode} expectedValue="2024-03-05" />;
  const { render, unmount } = await mount(draw(DatePickerType.calendar));
  const wishes = { mode: DatePickerType.calendar, selected: '2024-03-05', isMultiple: false };
  await press('When');
  expect(navigate).toHaveBeenCalledWith(ScreenConstant.CALENDAR_PICKER_SCREEN, expect.objectContaining(wishes));

  await render(draw(DatePickerType.monthYear));
  await pass(500);
  await press('When');
  expect(openModals.getState()).toMatchObject([{ name: ModalName.MY_CALENDAR_PICKER }]);
  expect(navigate).toHaveBeenCalledOnce();
  // With no host to remove the closed modal, the store is emptied by hand, or the dialog would
  // count as open in the next test.
  await act(async () => openModals.setState([], true));
  await unmount();
});

test('a carousel shows and counts its initial picture, also when pictures arrive late or are removed', async () => {
  const pictures = ['a', 'b', 'c', 'd'].map(name => ({ url: `${name}.jpg` }));
  const band = (count: number, first: number) => (
    <BannerCarousel items={pictures.slice(0, count)} defaultIndex={first} loop={false} autoPlay={false} />
  );
  const shown = () => [
    document.querySelector('[role=group]:not([aria-hidden=true])')?.getAttribute('aria-label'),
    text(),
  ];
  // Starts without pictures and with an index of -1. The later draws check the limits: index 2 of
  // four pictures is the third, index 2 of two becomes the last, and -1 becomes the first.
  const { render, unmount } = await mount(band(0, -1));
  await render(band(4, 2));
  expect(shown()).toEqual(['3 / 4', '3/4']);
  await render(band(2, 2));
  expect(shown()).toEqual(['2 / 2', '2/2']);
  await render(band(2, -1));
  expect(shown()).toEqual(['1 / 2', '1/2']);
  await unmount();
});

test('an applied colour is handed back and leads the recent ones; without a choice, the last one is applied', async () => {
  setColorListSelected('#00f');
  setColorListSelected('#ff8800');
  const callback = vi.fn();
  const open = async (params: object) => {
    // Has to happen before mounting, since the screen reads its parameters through the mocked
    // `useRoute`.
    route.params = { callback, ...params };
    return mount(<ChooseColorScreen />);
  };
  const first = await open({ color: '#0000FF80' });
  await press('#ff8800');
  await press('Spectrum');
  await press('Select');
  // The colour is handed back in capitals, yet the recent list gets no second entry for it:
  // spellings that differ only in case count as one colour.
  expect([callback.mock.lastCall, getColorListSelected()]).toEqual([['#FF8800'], ['#ff8800', '#00f']]);
  await first.unmount();

  const second = await open({ color: '#00F' });
  await press('Select');
  // "#00F" takes the place of "#00f" and moves to the front, so the list still has two entries.
  expect([callback.mock.lastCall, getColorListSelected()]).toEqual([['#00F'], ['#00F', '#ff8800']]);
  await second.unmount();

  const third = await open({});
  await press('Select');
  expect(callback.mock.lastCall).toEqual(['#00F']);
  await third.unmount();
});

// --- Web pages ---

const shownSource = () => drawnPages.at(-1)?.source;

test('a new URL loads a new page; a source that is no URL is shown as written', async () => {
  const { render, unmount } = await mount(<MyWebView url="https://a.example/one" />);
  expect(shownSource()).toMatchObject({ uri: expect.stringContaining('https://a.example/one?lang=en') });
  await render(<MyWebView url="https://a.example/two" />);
  expect(shownSource()).toMatchObject({ uri: expect.stringContaining('https://a.example/two?lang=en') });
  // The text contains "http" but is no address, so finding those letters isn't enough to load it.
  // Its markup is escaped and appears as characters instead of taking effect.
  await render(<MyWebView url="<b>http</b> & more" />);
  expect(shownSource()).toEqual({ html: expect.stringContaining('&lt;b&gt;http&lt;/b&gt; &amp; more') });
  await unmount();
});

test('a document that can’t be shown gives an error, and can be retried', async () => {
  // This flag is a plain field of a shared object. `afterEach` restores only timers and stubbed
  // globals, so the test sets it back itself.
  Platform.isNative = true;
  const fetch = vi.fn(async () => new Response(null, { status: 404 }));
  vi.stubGlobal('fetch', fetch);
  const { unmount } = await mount(<MyWebView url="https://a.example/plan.pdf" />);
  await pass(0);
  expect(text()).toContain('Please try again later');

  fetch.mockResolvedValue(new Response('', { status: 200 }));
  await press('Refresh');
  await pass(0);
  expect(shownSource()).toMatchObject({ uri: expect.stringContaining('https://a.example/plan.pdf') });
  // One request per attempt: the failed one and the one after "Refresh".
  expect(fetch).toHaveBeenCalledTimes(2);
  Platform.isNative = false;
  await unmount();
});
