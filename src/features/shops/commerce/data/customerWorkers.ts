import { createAction } from '@reduxjs/toolkit';
import type { GeneralAnswer } from '@/core/network/answers/general';
import { socialApi } from '@/core/network/services/registry';
import { getToken, saveAuthValidateResponse } from '@/core/storage/signInKeys';
import { updateVersionCode } from '@/core/store/profileSlice';
import type { Watcher } from '@/core/store/watchers';
import { worker, type WorkerCallback } from '@/core/store/worker';
import { getDeviceId, getDeviceName } from '@/core/utils/identity';
import { Platform, updatePlatform } from '@/core/utils/platformInfo';
import { loginSuccess } from '@/features/account/data/authSlice';

interface GeneralQuestion {
  request: { device_id?: string; device_name?: string };
  callback?: WorkerCallback<GeneralAnswer>;
}

export const fetchGeneral = createAction<GeneralQuestion>('FETCH_GENERAL');

/** The app asks before the device has told its name and number, so they are waited for here. */
async function askGeneral({ request }: GeneralQuestion) {
  if (!Platform.deviceId) await updatePlatform();
  const token = getToken();
  const answer = await socialApi.fetchGeneral({
    ...request,
    device_id: getDeviceId(),
    device_name: getDeviceName(),
  });
  // Whoever has signed in meanwhile stays: the guest's sign-in was for the token that was sent.
  return getToken() === token ? answer : { ...answer, anonymous: undefined };
}

/** A guest's sign-in takes the place of the one that was stored. */
function signInAsGuest(guest: NonNullable<GeneralAnswer['anonymous']>) {
  saveAuthValidateResponse(guest, true);
  return loginSuccess({ uid: String(guest.uid), isAnonymous: true });
}

/** The start asks for the general data. All else that customers do can wait. */
export const customerWatchers: readonly Watcher[] = [
  worker(fetchGeneral, {
    call: askGeneral,
    done: ({ version, anonymous }) => [updateVersionCode(version), ...(anonymous ? [signInAsGuest(anonymous)] : [])],
    latestOf: () => true,
  }),
];
