/*
 * Starts the app against a real store with two reducers and plays taps on a notification into it.
 * Before the main screen exists a tap must end up in the store; afterwards it must be opened
 * directly.
 */
import { configureStore } from '@reduxjs/toolkit';
import { expect, test, vi } from 'vitest';
import { localNotifications } from '@/core/platform/localNotifications';
import { mainReducer, setHasMain } from '@/core/store/mainSlice';
import { registerStore } from '@/core/store/store';
import { notificationReducer } from '@/features/notifications/data/notificationSlice';
import { startApp } from './startApp';

const openFromNotification = vi.hoisted(() => vi.fn());
vi.mock('@/features/notifications/data/openNotification', () => ({ onOpenFromNotification: openFromNotification }));

test('a notification that is tapped while the app starts waits for the main screen, which the start leads to', async () => {
  const store = configureStore({ reducer: { main: mainReducer, notification: notificationReducer } });
  registerStore(store as never);
  const listen = vi.spyOn(localNotifications, 'onForegroundEvent');
  const stop = startApp();
  // Calls the handler that startApp registered last, so startApp has to run before the first tap.
  const tap = (data: object) => listen.mock.lastCall![0]({ type: 'press', id: 'one', data: { ...data } });

  tap({ type: 'NEW_MESSAGE' });
  // The handler passes a press on through setTimeout, so the result can't be checked
  // synchronously.
  await vi.waitFor(() => expect(store.getState().main.notificationData).toEqual({ type: 'NEW_MESSAGE' }));
  expect(openFromNotification).not.toHaveBeenCalled();
  store.dispatch(setHasMain(true));
  tap({ type: 'FRIEND_REQUEST' });
  await vi.waitFor(() => expect(openFromNotification).toHaveBeenCalledExactlyOnceWith({ type: 'FRIEND_REQUEST' }));
  stop();
});
