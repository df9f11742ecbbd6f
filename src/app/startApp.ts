import { registerJobQueue } from '@/core/network/jobs/registerJobQueue';
import { connectAtOnce, logoutSocket } from '@/core/network/socket/connection';
import { localNotifications } from '@/core/platform/localNotifications';
import { reachability } from '@/core/platform/reachability';
import { startMigration } from '@/core/storage/postMigrations';
import { globalVariable } from '@/core/utils/globalVariable';
import { updatePlatform } from '@/core/utils/platformInfo';
import { onOpenFromNotification } from '@/features/notifications/data/openNotification';
import { initNotifee, notificationInit } from '@/features/notifications/data/start';

/** After a crash the root is drawn anew. Push messages are still heard then, and would be shown twice. */
let hearsPushMessages = false;

/**
 * What runs once when the root is shown, in this order and none waiting for another. The screens inside have run their
 * own first steps by then: the splash screen relies on the migrations being under way. Returns what ends it.
 */
export function startApp() {
  void startMigration();
  if (!hearsPushMessages)
    notificationInit().catch(error => console.warn('CheckNotification: push messages are not heard', error));
  hearsPushMessages = true;

  void updatePlatform();
  registerJobQueue();

  const stopReports = reachability.onReport(({ isInternetReachable }) => {
    const isBack = isInternetReachable && !globalVariable.isInternetReachable;
    globalVariable.isInternetReachable = isInternetReachable;
    if (isBack) connectAtOnce();
  });

  void initNotifee();
  const stopEvents = localNotifications.onForegroundEvent(({ type, data }) => {
    if (type === 'press') setTimeout(() => onOpenFromNotification(data), 0);
  });

  return () => {
    stopReports();
    logoutSocket();
    stopEvents();
  };
}
