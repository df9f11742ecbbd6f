import { pushMessages } from '@/core/platform/pushMessages';
import { setBadgeCount } from './badge';

/**
 * For a device that nobody uses any more. The system shows a background push without asking the app, so the push service
 * itself must stop delivering. Never rejects.
 */
export async function stopNotifications() {
  await Promise.all([pushMessages.deleteToken().catch(() => {}), setBadgeCount(0)]);
}
