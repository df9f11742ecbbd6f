import { requireLoginAndRun } from '@/core/navigation/loginGate';
import type { MapImage } from '@/core/network/answers/map';
import { asFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { personal } from '@/core/storage/personal';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { getMapStore } from './mapStore';

const order = personal(new AnswerOrder());
/** Of two quick presses the second may be answered first, or fail. */
const likes = personal(new AnswerOrder());

export const askForImages = () => order.ask();

/** Keeps what an answer says of its pictures, except of those that were liked since it was asked for. */
export const storeImages = (images: readonly MapImage[], askedAt: number) =>
  getMapStore().insertOrUpdateImageLiked(images.filter(({ id }) => order.accept(id, askedAt)));

async function switchLike(imageId: string) {
  const [askedAt, isWanted] = [likes.ask(), latest()];
  try {
    const { image, like } = await mapApi.likeImage({ image_id: imageId });
    if (!isWanted() || !likes.accept(imageId, askedAt)) return;
    order.noteChange(imageId);
    getMapStore().insertOrUpdateImageLiked([{ ...image, id: imageId, is_like: !!like }]);
  } catch (error) {
    showError(asFailure(error).message);
  }
}

/** The server switches the like with each request. A guest is asked to sign in first. */
export const likeImage = (imageId: string) => requireLoginAndRun(() => void switchLike(imageId));
