/*
 * Tests `watchReachability` against a real HTTP server on this machine and a made-up system
 * status. The cases cover the system's word alone, a back-end that answers, refuses or stays
 * silent, and what listeners hear over time. Timers are faked only where a test would otherwise
 * wait for seconds.
 */
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterEach, expect, test, vi } from 'vitest';
import { watchReachability } from './watch';

let server: Server | undefined;
afterEach(() => {
  vi.useRealTimers();
  server?.close();
  // `close` only stops new connections; those that `fetch` keeps alive must be ended too.
  server?.closeAllConnections();
});

/**
 * Port 0 lets the system pick a free one. Passing an earlier port brings the back-end back at the
 * same address. It answers 404, as any status counts as reachable.
 */
async function backEnd(port = 0): Promise<number> {
  server = createServer((_, answer) => answer.writeHead(404).end());
  await new Promise<void>(resolve => server!.listen(port, '127.0.0.1', resolve));
  return (server.address() as AddressInfo).port;
}

/**
 * `changed` does nothing until a first `onReport` makes the watcher register its own listener
 * there.
 */
function fakeSystem(network: { isConnected?: boolean; isInternetReachable?: boolean }) {
  const system = { network, changed: () => {} };
  const reachability = watchReachability({
    read: async () => system.network,
    onChange: listener => (system.changed = listener),
  });
  return { system, reachability };
}

test.each([
  [
    'the system knows',
    { isConnected: true, isInternetReachable: true },
    { isConnected: true, isInternetReachable: true },
  ],
  ["the system can't tell yet", { isConnected: true }, { isConnected: true, isInternetReachable: true }],
  ['no network', { isConnected: false }, { isConnected: false, isInternetReachable: false }],
  [
    'a network that leads nowhere',
    { isConnected: true, isInternetReachable: false },
    { isConnected: true, isInternetReachable: false },
  ],
])('without a back-end to probe: %s', async (_, network, report) => {
  expect(await fakeSystem(network).reachability.check()).toEqual(report);
});

test('in a closed network our own back-end decides', async () => {
  const port = await backEnd();
  const { reachability } = fakeSystem({ isConnected: false, isInternetReachable: false });
  reachability.askAt(`http://127.0.0.1:${port}/`);
  expect(await reachability.check()).toEqual({ isConnected: true, isInternetReachable: true });
  await new Promise(resolve => server!.close(resolve).closeAllConnections());
  expect((await reachability.check()).isInternetReachable).toBe(false);
});

test.each([
  ['a slow line counts as connected', { isConnected: true }, true],
  ['a line that leads nowhere does not', { isConnected: true, isInternetReachable: false }, false],
])('without an answer in time, %s', async (_, network, isReachable) => {
  // Never answers. The request's arrival moves the fake clock on by 5000 ms instead, which is just
  // when the probe gives up.
  server = createServer(() => vi.advanceTimersByTime(5000));
  await new Promise<void>(resolve => server!.listen(0, '127.0.0.1', resolve));
  // Faked before `check` starts, so that the probe's time limit runs on the fake clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const { reachability } = fakeSystem(network);
  reachability.askAt(`http://127.0.0.1:${(server.address() as AddressInfo).port}/`);
  expect((await reachability.check()).isInternetReachable).toBe(isReachable);
});

test("listeners get the first report, then only changes, including the back-end's return", async () => {
  const port = await backEnd();
  const { system, reachability } = fakeSystem({ isConnected: true });
  reachability.askAt(`http://127.0.0.1:${port}/`);
  const heard: boolean[] = [];
  const stop = reachability.onReport(report => heard.push(report.isInternetReachable));
  await vi.waitFor(() => expect(heard).toEqual([true]));

  // Starts a check that the next line overtakes. Only the newest check may tell listeners, and its
  // report equals the last one, so nothing is added.
  system.changed();
  await reachability.check();
  expect(heard).toEqual([true]);

  await new Promise(resolve => server!.close(resolve).closeAllConnections());
  // The failing check sets the timer for the next poll, which must already be a fake one to be
  // moved on below.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await reachability.check();
  expect(heard).toEqual([true, false]);

  await backEnd(port);
  // Sets off the poll that was due after 5000 ms. No system event is involved in noticing the
  // return.
  vi.advanceTimersByTime(5000);
  vi.useRealTimers();
  await vi.waitFor(() => expect(heard).toEqual([true, false, true]));
  stop();
});
