/*
 * Checks the bookkeeping of notifications and the events they emit in a browser. The first test
 * compares what the module lists after showing, replacing and cancelling. The second puts fakes in
 * place of the browser's globals and runs the timers by hand, so that late close events have
 * arrived before it looks at the handlers.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { localNotifications } from './index';

/** A fake `Notification` that fires its close event asynchronously, as browsers do. */
class BrowserNotification {
  static permission = 'granted';
  static shown: BrowserNotification[] = [];
  onclick?: () => void;
  onclose?: () => void;
  constructor(
    readonly title: string,
    readonly options: { silent: boolean | null },
  ) {
    BrowserNotification.shown.push(this);
  }
  close() {
    setTimeout(() => this.onclose?.());
  }
}

// The module keeps its list between tests, so whatever a test left is cancelled here.
afterEach(async () => {
  await localNotifications.cancelAll();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('the app tracks its notifications whether or not the browser shows them', async () => {
  await localNotifications.show({ id: 'unread', title: 'New', body: '1' });
  const id = await localNotifications.show({ title: 'Mina', body: 'Hi', data: { group_id: '4' } });
  await localNotifications.show({ id: 'unread', title: 'New', body: '2', data: { count: 2 } });
  // Showing "unread" again deletes its entry and adds a new one, which puts it after the
  // notification with the generated id.
  expect(await localNotifications.displayed()).toEqual([
    { id, data: { group_id: '4' } },
    { id: 'unread', data: { count: 2 } },
  ]);
  await localNotifications.cancel([id]);
  expect((await localNotifications.displayed()).map(shown => shown.id)).toEqual(['unread']);
});

test('only a press or dismissal by the user emits an event', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('Notification', BrowserNotification);
  vi.stubGlobal('document', { visibilityState: 'visible' });
  vi.stubGlobal('window', { focus() {} });
  const inFront = vi.fn();
  const behind = vi.fn();
  const endings = [localNotifications.onForegroundEvent(inFront), localNotifications.onBackgroundEvent(behind)];

  await localNotifications.createChannel({ id: 'silent', name: 'silent', importance: 'low' });
  for (const body of ['1', '2']) {
    await localNotifications.show({ id: 'a', title: 'A', body, data: { body }, channelId: 'silent' });
  }
  await localNotifications.show({ id: 'b', title: 'B', body: '' });
  // Lets the close event of the replaced "a" arrive. Its entry already holds the second
  // notification, so nothing may be emitted.
  vi.runAllTimers();
  expect(inFront).not.toHaveBeenCalled();

  // Three were created: "a" with body 1, its replacement with body 2, and "b". The first is
  // skipped.
  const [, second, other] = BrowserNotification.shown;
  // A channel without a sound gives true; no channel gives null, which leaves the choice to the
  // browser.
  expect([second!.options.silent, other!.options.silent]).toEqual([true, null]);
  second!.onclick!();
  vi.stubGlobal('document', { visibilityState: 'hidden' });
  // Fired directly, as when the user dismisses it. The page is hidden by now, so the event belongs
  // to the background handler.
  other!.onclose!();
  vi.runAllTimers();
  expect(inFront.mock.calls).toEqual([[{ type: 'press', id: 'a', data: { body: '2' } }]]);
  expect(behind.mock.calls).toEqual([[{ type: 'dismiss', id: 'b', data: {} }]]);
  endings.forEach(end => end());
});
