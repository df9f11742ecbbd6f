import { socialApi } from '@/core/network/services/registry';
import { setAcceptLocation } from '@/core/storage/settings';
import { SocialStoreImpl } from './databaseSocialStore';

/**
 * Whether others may see where the person is. The choice holds on all their devices, which take it from the own profile:
 * otherwise one of them would go on sending its position after the person has stopped that on another.
 */
export async function saveLocationConsent(accept_location: boolean): Promise<void> {
  setAcceptLocation(accept_location);
  const settings = await socialApi.accountSettingUpdate({ accept_location });
  // A profile that was requested before may have brought the old choice back meanwhile.
  setAcceptLocation(accept_location);
  await SocialStoreImpl.updateSetting(settings);
}
