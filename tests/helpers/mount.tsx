import { NavigationRouteContext } from '@react-navigation/core';
// oxlint-disable-next-line typescript/triple-slash-reference -- nothing else brings in the types of an untyped package
import { act, useLayoutEffect, type ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { vi } from 'vitest';
import { wait } from '@/core/utils/timing';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

const mounted = new Set<() => Promise<void>>();

/** Draws for a test. Every call returns once React has nothing left to do. */
export async function mount(node: ReactNode) {
  const place = document.body.appendChild(document.createElement('div'));
  const root = createRoot(place);
  const render = (next: ReactNode) => act(async () => root.render(next));
  const unmount = async () => {
    mounted.delete(unmount);
    await act(async () => root.unmount());
    place.remove();
  };
  mounted.add(unmount);
  await render(node);
  return { render, unmount };
}

export async function unmountAll() {
  for (const unmount of mounted) await unmount();
}

const page = { key: 'page', name: 'Page' };

/** Calls a hook from a page, again with other arguments by `update`. `current()` is what it gave last. */
export async function mountHook<Args extends unknown[], Result>(useHook: (...args: Args) => Result, ...first: Args) {
  let given: Result;
  function Caller({ args }: { args: Args }) {
    const result = useHook(...args);
    useLayoutEffect(() => {
      given = result;
    });
    return null;
  }
  const call = (args: Args) => (
    <NavigationRouteContext value={page}>
      <Caller args={args} />
    </NavigationRouteContext>
  );
  const { render, unmount } = await mount(call(first));
  return { current: () => given, update: (...args: Args) => render(call(args)), unmount };
}

/** Waits until this holds. Not in a single `act`: React would draw what comes meanwhile only at its end. */
export const waitToSee = (check: () => void) =>
  vi.waitFor(async () => {
    await act(() => wait(1));
    check();
  });
