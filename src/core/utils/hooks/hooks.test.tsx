/*
 * Mounts hooks through `mountHook` and checks what they return or call as arguments, time and
 * events change. `current()` reads the result of the latest render, `update` renders again with
 * new arguments, and `unmount` closes the component. State changes are wrapped in `act`, so React
 * has rendered before an assertion reads the result. Timers are fake, so waits are exact to the
 * millisecond, and the back button is replaced by a list of handlers that the test calls itself.
 */
import { act, useLayoutEffect, type ReactNode } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { appState } from '@/core/platform/appState';
import { mountHook } from '@tests/helpers/mount';
import { myEmitter } from '../emitter';
import { useAppState } from './useAppState';
import { useArray } from './useArray';
import { useAsyncState } from './useAsyncState';
import { useTimeAgo, useToday } from './useClock';
import { useConst } from './useConst';
import { useDebounce } from './useDebounce';
import { useDisableBackHandler } from './useDisableBackHandler';
import { useEffectDelay } from './useEffectDelay';
import { useEmitter } from './useEmitter';
import { translateValidationMessage } from './useMessageYupTranslation';
import { useMounted } from './useMounted';
import { useNumber } from './useNumber';
import { usePagedList } from './usePagedList';
import { usePrevious } from './usePrevious';
import { useSetState } from './useSetState';

/**
 * `vi.mock` is moved above the imports, so the list that its factory uses must be hoisted as well.
 */
const press = vi.hoisted(() => ({ handlers: [] as (() => unknown)[] }));
vi.mock('@/core/platform/backButton', () => ({
  backButton: {
    onPress(handler: () => unknown) {
      press.handlers.push(handler);
      return () => void press.handlers.splice(press.handlers.indexOf(handler), 1);
    },
  },
}));

beforeEach(() => void vi.useFakeTimers());
// Without this, the time zone that the clock test stubs would leak into the tests after it.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

test.each([
  ['round at the top', { loop: true }, 10, 'increase', 3],
  ['round at the bottom', { loop: true }, 0, 'decrease', 10],
  ['held at the top', {}, 10, 'increase', 10],
  ['held at the bottom', {}, 0, 'decrease', 0],
  ['no way round to an upper limit of 0', { loop: true, upperLimit: 0, lowerLimit: -2 }, -2, 'decrease', -2],
] as const)('a bounded number: %s', async (_, options, from, operation, to) => {
  // `options` is spread last, so a row can replace the limits 0 and 10, as the last one does.
  const hook = await mountHook(useNumber, 3, { lowerLimit: 0, upperLimit: 10, ...options });
  const [, operations] = hook.current();
  // Both calls share one `act`, so the step must start from the value just set, not from the 3
  // that was rendered.
  await act(async () => {
    operations.setValue(from);
    operations[operation]();
  });
  expect(hook.current()[0]).toBe(to);
});

test('a list changes by its operations, which stay the same', async () => {
  const hook = await mountHook(useArray<{ id: number; name?: string } | null>, [null, { id: 1 }, { id: 2 }]);
  const [, operations] = hook.current();
  // Makes one change and gives the list as text: id and name of a row, "-" for null.
  const after = async (change: () => void) => {
    await act(async () => change());
    return hook
      .current()[0]
      .map(item => (item ? `${item.id}${item.name ?? ''}` : '-'))
      .join(' ');
  };
  // The null row goes along with row 2, or the text would be "- 1".
  expect(await after(() => operations.removeById(2))).toBe('1');
  expect(await after(() => operations.push([{ id: 2 }, { id: 3 }]))).toBe('1 2 3');
  // A target of -1 means the last place, so row 1 goes from the front to the end.
  expect(await after(() => operations.move(0, -1))).toBe('2 3 1');
  expect(await after(() => operations.modifyById(3, { name: 'c' }))).toBe('2 3c 1');
  expect(await after(() => operations.unshift({ id: 4 }))).toBe('4 2 3c 1');
  expect(hook.current()[1]).toBe(operations);
  // `JSON.parse` creates an own property called "__proto__", which an object literal wouldn't. If
  // the merge assigned it, row 4 would inherit the name and show as "4x".
  expect(await after(() => operations.modifyById(4, JSON.parse('{"__proto__": {"name": "x"}}')))).toBe('4 2 3c 1');
});

test('state hooks behave consistently across renders', async () => {
  const merged = await mountHook(useSetState<{ a: number; b: number }>, { a: 1, b: 1 });
  await act(async () => {
    merged.current().setState({ a: 2 });
    // The updater must see the change queued just before it: `a` is 2 already, so `b` becomes 3.
    merged.current().setState(previous => ({ b: previous.a + 1 }));
  });
  expect(merged.current().state).toEqual({ a: 2, b: 3 });

  const shown = vi.fn();
  const state = await mountHook(useAsyncState<number>, 1);
  // Setting the same value changes nothing, so the callback waits. It is called with 2 at the next
  // real change, although that call passes no callback.
  await act(async () => state.current()[1](1, shown));
  expect(shown).not.toHaveBeenCalled();
  await act(async () => state.current()[1](2));
  expect(shown.mock.calls).toEqual([[2]]);

  // A null result isn't kept: the factory is asked again on a later render until it makes
  // something, and after that no other factory counts.
  const factory = vi.fn<() => string | null>(() => null);
  const constant = await mountHook<[() => string | null], string | null>(useConst, factory);
  expect(factory).toHaveBeenCalledOnce();
  factory.mockReturnValue('made');
  await constant.update(factory);
  await constant.update(() => 'too late');
  expect(constant.current()).toBe('made');

  const previous = await mountHook(usePrevious<number>, 1);
  expect(previous.current()).toBeUndefined();
  await previous.update(2);
  expect(previous.current()).toBe(1);
  // Rendering again with the same value makes it the previous one: what counts is the render
  // before, not the last different value.
  await previous.update(2);
  expect(previous.current()).toBe(2);

  // Here the value is a new object on every render, and the hook must still give the one from the
  // render before.
  const madeAnew = await mountHook((n: number) => usePrevious({ n }), 1);
  await madeAnew.update(2);
  expect(madeAnew.current()).toEqual({ n: 1 });
});

test('a burst of taps runs the action once, and dropped taps restart the wait', async () => {
  const ran: string[] = [];
  const hook = await mountHook(useDebounce<[string]>, tap => ran.push(tap));
  const tap = hook.current();
  await hook.update(name => ran.push(`newest ${name}`));
  // The gaps are 500, 700 and 1100 ms. The tap at 1200 is dropped although the last run was 1200
  // ms earlier, because the dropped tap at 500 restarted the wait. `tap` comes from the first
  // render, yet runs the newest function.
  const calls = [0, 500, 1200, 2300];
  calls.forEach((at, index) => {
    vi.advanceTimersByTime(at - (calls[index - 1] ?? 0));
    tap(String(at));
  });
  expect(ran).toEqual(['newest 0', 'newest 2300']);
  expect(hook.current()).toBe(tap);
});

test('the last call of a burst runs at its end, unless the component has closed', async () => {
  const run = vi.fn();
  // With `trailing` alone, 1 is replaced by 2, which runs after 600 ms. The 3 is still waiting
  // when the component closes, so it never runs.
  const hook = await mountHook(useDebounce<[number]>, run, 600, { leading: false, trailing: true });
  [1, 2].forEach(n => hook.current()(n));
  vi.advanceTimersByTime(600);
  hook.current()(3);
  await hook.unmount();
  vi.advanceTimersByTime(600);
  expect(run.mock.calls).toEqual([[2]]);
});

test('delayed steps run once things have been quiet, with the newest function', async () => {
  const ran: string[] = [];
  const hook = await mountHook(useEffectDelay, () => ran.push('old'), 1000, ['a']);
  vi.advanceTimersByTime(600);
  // A changed dependency restarts the wait, so "old" is never run. The next update keeps ["b"] and
  // changes just the function: the wait goes on and ends 1 ms later with "newest".
  await hook.update(() => ran.push('b'), 1000, ['b']);
  vi.advanceTimersByTime(999);
  await hook.update(() => ran.push('newest'), 1000, ['b']);
  expect(ran).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(ran).toEqual(['newest']);

  // The function is skipped at mounting and while the dependencies stay equal; it runs when 1
  // becomes 2.
  const changed = vi.fn();
  const change = await mountHook(useMounted, changed, [1]);
  await change.update(changed, [1]);
  expect(changed).not.toHaveBeenCalled();
  await change.update(changed, [2]);
  expect(changed).toHaveBeenCalledOnce();
});

/**
 * Adds the two test events to the emitter's payload types, so that `emit` and `useEmitter` accept
 * them.
 */
declare module '../emitter' {
  interface EventPayloads {
    A: string;
    B: string;
  }
}

test('listeners end with their component, and hear with what it has rendered last', async () => {
  const heard: string[] = [];
  // `shown` marks the render that a callback belongs to, so the log tells whether an outdated one
  // was called.
  const listen = (name: 'A' | 'B', shown: string) =>
    [name, (payload: string) => heard.push(`${shown} ${name} ${payload}`)] as const;
  const hook = await mountHook(useEmitter<'A' | 'B'>, ...listen('A', 'first'));
  await hook.update(...listen('B', 'second'));
  // Nobody hears this, because the hook has moved from A to B.
  myEmitter.emit('A', '1');
  myEmitter.emit('B', '2');
  await hook.update(...listen('B', 'third'));
  myEmitter.emit('B', '3');
  await hook.unmount();
  myEmitter.emit('B', '4');
  expect(heard).toEqual(['second B 2', 'third B 3']);

  const onBack = vi.fn();
  const back = await mountHook(useDisableBackHandler, false, onBack);
  // While the flag is false no handler may be registered at all.
  expect(press.handlers).toEqual([]);
  await back.update(true, onBack);
  expect(press.handlers.map(handler => handler())).toEqual([true]);
  expect(onBack).toHaveBeenCalledOnce();
  await back.unmount();
  expect(press.handlers).toEqual([]);
});

// "5" is valid JSON, yet must be treated as a key. In the record, `optionsTx` wins over `options`:
// "name" is translated to "[name]" and replaces "x". The stub translator ignores placeholders, so
// the function under test fills them itself.
test.each([
  ['a key', 'error_validate', '[error_validate]'],
  ['a number as text is a key too', '5', '[5]'],
  [
    'a record',
    { keyT: '{{min}} {{field}}', options: { min: 3, field: 'x' }, optionsTx: { field: 'name' } },
    '[3 [name]]',
  ],
  ['nothing', undefined, ''],
])('validation message: %s', (_, message, text) => {
  const given = typeof message === 'object' ? JSON.stringify(message) : message;
  expect(translateValidationMessage(given, key => `[${key}]`)).toBe(text);
});

test('another list begins empty, and its answer is the one that is shown', async () => {
  const useRows = (owner: string) =>
    usePagedList({
      // One row is less than a full page, so the list reports its end after page 1.
      load: async page => [`${owner}${page}`],
      getId: (row: string): ReactNode => row,
      watched: [owner],
    });
  const hook = await mountHook(useRows, 'a');
  expect(hook.current()).toMatchObject({ items: ['a1'], isLoading: false, isEnd: true });
  await hook.update('b');
  expect(hook.current().items).toEqual(['b1']);
});

test('what depends on the time changes with it, and the timer stops with the last of it', async () => {
  // After two minutes it is 23:59:30, still the same day. The next 30 seconds reach midnight
  // exactly, and the post shows its date although it is less than three minutes old.
  vi.setSystemTime(new Date('2026-12-31T23:57:30'));
  const posted = await mountHook(useTimeAgo, new Date());
  const today = await mountHook(useToday);
  const shown = () => [posted.current(), today.current()];
  await act(async () => vi.advanceTimersByTime(2 * 60_000));
  expect(shown()).toEqual(['2 minutes ago', '2026-12-31']);
  await act(async () => vi.advanceTimersByTime(30_000));
  expect(shown()).toEqual(['12/31/2026', '2027-01-01']);
  // The computer sleeps for two days, and its timers with it.
  vi.setSystemTime(new Date('2027-01-03T08:00:10'));
  // Setting the clock fires no timer, so the new date appears with the next tick, within a minute.
  await act(async () => vi.advanceTimersByTime(60_000));
  expect(today.current()).toBe('2027-01-03');
  // Then its clock is put right.
  vi.setSystemTime(new Date('2027-01-02T08:00:10'));
  await act(async () => vi.advanceTimersByTime(60_000));
  expect(today.current()).toBe('2027-01-02');
  // And its owner flies around the world.
  vi.setSystemTime(new Date('2027-01-02T12:00:10Z'));
  // Kiritimati is 14 hours ahead of UTC, so 12:00 UTC on January 2 is 02:00 on January 3 there.
  vi.stubEnv('TZ', 'Pacific/Kiritimati');
  await act(async () => vi.advanceTimersByTime(60_000));
  expect(today.current()).toBe('2027-01-03');
  await posted.unmount();
  await today.unmount();
  // A timer left over here would go on ticking with no component to serve.
  expect(vi.getTimerCount()).toBe(0);
});

test('an app that comes to the front while a screen opens isn’t in the background for it', async () => {
  let state: 'active' | 'background' = 'background';
  vi.spyOn(appState, 'current').mockImplementation(() => state);
  const { current } = await mountHook(() => {
    // The state changes after the first render, which could only read "background", and no event
    // announces it. The hook must therefore read the state again once it has rendered.
    useLayoutEffect(() => void (state = 'active'), []);
    return useAppState();
  });
  expect(current()).toBe('active');
});
