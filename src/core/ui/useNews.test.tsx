/*
 * Mounts a tiny page that calls `useNews` and controls everything the hook depends on: the values,
 * the focus, the app state, the clock and the answers. A test changes one of these, lets the clock
 * run and then checks which known values `ask` was called with. Requests stay open until the test
 * settles them, so answers can also come late or out of order.
 */
import { NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/core';
import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { brokenFailure } from '@/core/network/failure';
import { tryAgainNow } from '@/core/network/keepTrying';
import { appState } from '@/core/platform/appState';
import { mount } from '@tests/helpers/mount';
import { useNews } from './useNews';

// The hook's delay then passes only when `questions` moves the clock.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

type News = [first: unknown, second?: unknown];

/** A page that has come with these news. What it asks for is answered when `answer` is called. */
async function open(...first: News) {
  // Changed in place by `go`. The mocks read it when they are called, so they needn't be set up
  // again.
  const place = { isFocused: true, app: 'active' as 'active' | 'background' };
  // Focus and app state share this set, so each `go` notifies both. That does no harm, because the
  // hooks compare the state they read.
  const listeners = new Set<() => void>();
  const navigation = {
    isFocused: () => place.isFocused,
    // The event name can be ignored: the hook registers the same function for focus and blur, and
    // the set keeps it once.
    addListener(_: string, listener: () => void) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  } as unknown as NavigationProp<ParamListBase>;
  vi.spyOn(appState, 'current').mockImplementation(() => place.app);
  vi.spyOn(appState, 'onChange').mockImplementation(listener => {
    const tell = () => listener(place.app);
    listeners.add(tell);
    return () => listeners.delete(tell);
  });

  // Unsettled requests, oldest first. Calling an entry with a failure rejects its promise, without
  // one it resolves.
  const waiting: ((failure?: Error) => void)[] = [];
  const ask = vi.fn(
    (_known: News) =>
      new Promise<void>((resolve, reject) => waiting.push(failure => (failure ? reject(failure) : resolve()))),
  );
  function Page({ news }: { news: News }) {
    useNews(news, ask);
    return null;
  }
  const draw = (news: News) => (
    <NavigationContext value={navigation}>
      <Page news={news} />
    </NavigationContext>
  );
  const { render } = await mount(draw(first));
  return {
    come: (...news: News) => render(draw(news)),
    go: (to: Partial<typeof place>) =>
      act(async () => {
        Object.assign(place, to);
        for (const tell of listeners) tell();
      }),
    // Takes the oldest request, and throws if none is waiting.
    answer: (failure?: Error) => act(async () => waiting.shift()!(failure)),
    answerNewest: () => act(async () => waiting.pop()!()),
    /** The news of the last answer, for each question since the last call. */
    async questions() {
      // Well past the 300 ms within which changes are gathered.
      await act(() => vi.advanceTimersByTimeAsync(1000));
      const asked = ask.mock.calls.map(([known]) => known);
      // Forgets the calls but keeps the implementation, so later requests still end up in
      // `waiting`.
      ask.mockClear();
      return asked;
    },
  };
}

test('what comes together is asked for once, and what was there first isn’t', async () => {
  const page = await open(undefined, 0);
  // Fills in the value that was undefined, so ['a', 0] becomes the known state without a request.
  await page.come('a', 0);
  expect(await page.questions()).toEqual([]);
  await page.come('b', 0);
  await page.come('c', 0);
  await page.come('c', 1);
  expect(await page.questions()).toEqual([['a', 0]]);
  await page.answer();
  expect(await page.questions()).toEqual([]);
});

test.each([
  ['beneath another page', { isFocused: false }, { isFocused: true }],
  ['in the background', { app: 'background' }, { app: 'active' }],
] as const)(
  'nothing is asked for %s, and what has changed there is asked for once afterwards',
  async (_, away, back) => {
    const page = await open('a');
    await page.go(away);
    for (const news of ['b', 'c']) await page.come(news);
    expect(await page.questions()).toEqual([]);
    await page.go(back);
    expect(await page.questions()).toEqual([['a']]);
    await page.answer();
    await page.go(away);
    await page.go(back);
    expect(await page.questions()).toEqual([]);
  },
);

test('what a bad line keeps back is asked for again, also by whoever comes back to the page', async () => {
  const page = await open('a');
  await page.come('b');
  await page.questions();
  // The known values move on only after `ask` resolves, so the next attempt starts from ['a']
  // again.
  await page.answer(brokenFailure('unanswered'));
  tryAgainNow();
  expect(await page.questions()).toEqual([['a']]);
  await page.answer(brokenFailure('unanswered'));
  await page.go({ isFocused: false });
  // Leaving the page has made the pending attempt unwanted, so it returns before it asks.
  tryAgainNow();
  expect(await page.questions()).toEqual([]);
  await page.go({ isFocused: true });
  expect(await page.questions()).toEqual([['a']]);
});

test.each([
  ['once the earlier question is answered, only what came after it', ['answer'], 'b'],
  ['once both are, the later one first, only what is newer than both', ['answerNewest', 'answer'], 'c'],
] as const)('while an answer is awaited, what comes is asked for as well, and %s', async (_, answers, known) => {
  const page = await open('a');
  await page.come('b');
  await page.questions();
  await page.come('c');
  expect(await page.questions()).toEqual([['a']]);
  // In the first case the answer for 'b' is accepted although 'c' has come since, because the
  // known values are still those it was asked with. In the second, the answer for 'c' has already
  // replaced them, so the late one for 'b' changes nothing.
  for (const answer of answers) await page[answer]();
  await page.come('d');
  expect(await page.questions()).toEqual([[known]]);
});
