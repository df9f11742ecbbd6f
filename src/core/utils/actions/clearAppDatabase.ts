import { socialApi } from '@/core/network/services/registry';
import { clearFetchedData } from '@/core/storage/clearData';
import { saveNeedClearData } from '@/core/storage/settings';

/**
 * Clears the local data because the server or an update asks for it. The person stays signed in. If clearing fails,
 * the request stays set on the device and on the server, so the next start tries again.
 */
export async function clearAppDatabase(): Promise<void> {
  if (!(await clearFetchedData())) return;
  saveNeedClearData(false);
  socialApi.updateNeedClear({ need_clear_data: false }).catch(() => {});
}
