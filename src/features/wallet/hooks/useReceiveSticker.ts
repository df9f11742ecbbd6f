import type { StickerReceipt } from '@/core/network/answers/wallet';
import { asFailure, isRefusal } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { getUid } from '@/core/storage/signInKeys';
import { sha256 } from '@/core/utils/digests';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';

/** Sent again once after a lost answer: the code is good for one tag only. */
async function receive(sticker_id: string, verify_code: string): Promise<StickerReceipt> {
  const verify_value = sha256([getUid(), sticker_id, verify_code].join(':'));
  const request = { sticker_id, verify_value, verify_code };
  try {
    return await socialApi.receiveSticker(request);
  } catch (error) {
    if (isRefusal(error)) throw error;
    return socialApi.receiveSticker(request);
  }
}

/** Collects the tag that an ad was watched for. */
async function receiveSticker(stickerId: string) {
  const isSignedIn = latest();
  try {
    const { verify_code } = await socialApi.preReceiveSticker({ sticker_id: stickerId });
    const { history, user_sticker: held } = await receive(stickerId, verify_code);
    // The holding's own id is the tag's, where the back-end gives it none.
    const user_sticker = held ? { ...held, id: held.id ?? stickerId } : undefined;
    if (isSignedIn()) myEmitter.emit(EmitEventConstant.STICKER_DATA_CHANGED, { history, user_sticker });
  } catch (error) {
    if (isSignedIn()) showError(asFailure(error).message);
  }
}

const receiver = { receiveSticker };

export const useReceiveSticker = () => receiver;
