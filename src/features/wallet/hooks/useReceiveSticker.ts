import { asFailure, isRefusal } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { getUid } from '@/core/storage/signInKeys';
import { sha256 } from '@/core/utils/digests';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showToast, ToastType } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { wait } from '@/core/utils/timing';

const BEFORE_ASKING_AGAIN = 2000;

/** Asks a second time if no answer came. */
async function askTwice<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  try {
    return await ask();
  } catch (error) {
    if (isRefusal(error)) throw error;
    await wait(BEFORE_ASKING_AGAIN);
    return ask();
  }
}

/** Collects the tag that an ad was watched for. Resolves to whether the back-end has confirmed it. */
export async function receiveSticker(sticker_id: string): Promise<boolean> {
  const isSignedIn = latest();
  try {
    const { verify_code } = await askTwice(() => socialApi.preReceiveSticker({ sticker_id }));
    const verify_value = sha256([getUid(), sticker_id, verify_code].join(':'));
    // The code is good for one tag only, however often it is sent.
    const receipt = await askTwice(() => socialApi.receiveSticker({ sticker_id, verify_value, verify_code }));
    const { history, user_sticker: held } = receipt;
    // The holding's own id is the tag's, where the back-end gives it none.
    const user_sticker = held ? { ...held, id: held.id ?? sticker_id } : undefined;
    if (isSignedIn()) myEmitter.emit(EmitEventConstant.STICKER_DATA_CHANGED, { history, user_sticker });
    return true;
  } catch (error) {
    // `showError` says nothing about the connection, and the ad would have been watched for nothing without a word.
    if (isSignedIn()) showToast({ type: ToastType.error, title: asFailure(error).message });
    return false;
  }
}

const receiver = { receiveSticker };

export const useReceiveSticker = () => receiver;
