/*
 * Checks that the launch tap and later taps are kept apart. A small fake of the native side holds
 * the newest tap and passes taps to the listener. The launch tap has to be in place before
 * `onTapped` is called, because that reads it.
 */
import type { NotificationResponse } from 'expo-notifications';
import { expect, test, vi } from 'vitest';

/** The native side: it keeps the newest tap, and also tells of it. */
const native = vi.hoisted(() => ({
  last: null as NotificationResponse | null,
  tell: (_tap: NotificationResponse) => {},
}));
// The factory runs before the module's ordinary variables exist, hence the hoisted `native`.
vi.mock('expo-notifications', () => ({
  getLastNotificationResponse: () => native.last,
  clearLastNotificationResponse: () => void (native.last = null),
  addNotificationResponseReceivedListener(listener: typeof native.tell) {
    native.tell = listener;
    return { remove() {} };
  },
}));

const tapOn = (identifier: string, type?: 'push') =>
  ({
    notification: { date: 1, request: { identifier, content: {}, trigger: type ? { type } : null } },
  }) as unknown as NotificationResponse;

test('the tap that opened the app is taken once, by those whom it concerns', async () => {
  const { isPush, onTapped, takeLaunchNotification } = await import('./responses');
  const launch = tapOn('a', 'push');
  native.last = launch;
  const heard: string[] = [];
  onTapped(({ request }) => void heard.push(request.identifier));
  // The same identifier and date as the launch tap, so the listener skips it.
  native.tell(launch);
  native.tell(tapOn('b'));

  const taken = [
    takeLaunchNotification(notification => !isPush(notification)),
    takeLaunchNotification(isPush),
    takeLaunchNotification(isPush),
  ];
  // The first caller refuses the push and leaves it, the second takes it, and the third finds
  // nothing.
  expect(taken.map(notification => notification?.request.identifier)).toEqual([undefined, 'a', undefined]);
  expect(heard).toEqual(['b']);
});
