import { isRefusal } from '@/core/network/failure';
import type { PinReset } from '@/core/network/services/auth';
import { authApi } from '@/core/network/services/registry';
import { updateHasSetPinCodeSuccess } from '@/core/store/profileSlice';
import { store } from '@/core/store/store';
import { latest } from '@/core/utils/generation';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { fetchProfile } from '@/features/friends/data/fetchProfiles';
import { setSecret } from './setSecret';

// Every PIN in here is a digest already: the digits stay on the screen where they are typed.

/** From now on the settings offer to change the PIN, and chats can be locked. */
export function noteThatPinExists() {
  store.dispatch(updateHasSetPinCodeSuccess(true));
  void SocialStoreImpl.updateHasPinCode();
}

const check =
  (pincode = '') =>
  () =>
    authApi.pinCodeValidate({ pincode });

const setPin = (pincode: string, send: () => Promise<unknown>) =>
  setSecret({ secret: pincode, send, checkNew: check(pincode) });

export async function setFirstPin(pincode: string): Promise<void> {
  const isWanted = latest();
  try {
    await setPin(pincode, () => authApi.pinCodeSetup({ pincode }));
  } catch (error) {
    if (isRefusal(error) && isWanted()) {
      // It is refused if another device has set one. Only the profile can say that there is none after all.
      const profile = await fetchProfile(undefined, () => {});
      if (isWanted() && profile?.has_set_pincode !== false) noteThatPinExists();
    }
    throw error;
  }
}

export async function changePin(request: { old_pincode?: string; new_pincode: string }): Promise<void> {
  await setSecret<unknown>({
    secret: request.new_pincode,
    checkOld: check(request.old_pincode),
    send: () => authApi.pinCodeChange(request),
    checkNew: check(request.new_pincode),
  });
}

/** Sets a PIN in place of a forgotten one. A request with the proof of a phone number names none. */
export async function resetPin(request: PinReset): Promise<void> {
  const send = () => authApi.pinCodeForgotValidate(request);
  await (request.pincode ? setPin(request.pincode, send) : send());
}
