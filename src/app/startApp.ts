import { connectAtOnce, isSocketConnected, logoutSocket } from '@/core/network/socket/connection';
import { localNotifications } from '@/core/platform/localNotifications';
import { reachability } from '@/core/platform/reachability';
import { databaseEvents } from '@/core/storage/database/lifecycle';
import { startMigration } from '@/core/storage/postMigrations';
import { globalVariable } from '@/core/utils/globalVariable';
import { updatePlatform } from '@/core/utils/platformInfo';
import { initNotifee, notificationInit, openOrKeep } from '@/features/notifications/data/start';

/** The root remounts after a crash. The push listeners survive that, and adding them again would show pushes twice. */
let hearsPushMessages = false;

/**
 * Runs once when the root mounts. The steps start in this order and don't wait for each other. The screens' own mount
 * effects have run by then; the splash screen relies on the migrations having started. Returns a cleanup function.
 */
export function startApp() {
  void startMigration();
  if (!hearsPushMessages)
    notificationInit().catch(error => console.warn('CheckNotification: push messages are not heard', error));
  hearsPushMessages = true;

  void updatePlatform();

  const stopReports = reachability.onReport(({ isConnected, isInternetReachable }) => {
    // A system can take a closed or slow network for none. A socket that works proves the opposite.
    const isReachable = isInternetReachable || (isConnected && isSocketConnected());
    const isBack = isReachable && !globalVariable.isInternetReachable;
    globalVariable.isInternetReachable = isReachable;
    if (isBack) connectAtOnce();
  });

  // A new registration fetches everything, since the new database has reset the marks, and sends what is unsent.
  const lostFiles = databaseEvents.replaced$.subscribe(connectAtOnce);

  void initNotifee();
  const stopEvents = localNotifications.onForegroundEvent(({ type, data }) => {
    if (type === 'press') setTimeout(() => openOrKeep(data), 0);
  });

  return () => {
    stopReports();
    lostFiles.unsubscribe();
    logoutSocket();
    stopEvents();
  };
}
