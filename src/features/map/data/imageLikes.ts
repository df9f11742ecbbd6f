import { requireLoginAndRun } from '@/core/navigation/loginGate';
import type { MapImage } from '@/core/network/answers/map';
import { asFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { personal } from '@/core/storage/personal';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { getMapStore } from './mapStore';
import { switchLike } from './switchLike';

const order = personal(new AnswerOrder());
/** Of two quick presses the second may be answered first, or fail. */
const likes = personal(new AnswerOrder());

export const askForImages = () => order.ask();

/** Keeps what an answer says of its pictures, except of those that were liked since it was asked for. */
export const storeImages = (images: readonly MapImage[], askedAt: number) =>
  getMapStore().insertOrUpdateImageLiked(images.filter(({ id }) => order.accept(id, askedAt)));

async function changeLike(id: string, isLiked: boolean) {
  const [askedAt, isWanted] = [likes.ask(), latest()];
  try {
    const image = await switchLike<MapImage>({
      id,
      isLiked,
      async send() {
        const { image, like } = await mapApi.likeImage({ image_id: id });
        return { ...image, id, is_like: !!like };
      },
      async look() {
        const liked = (await mapApi.fetchImagesMapUserLiked()).images.find(each => each.id === id);
        return { ...liked, id, is_like: !!liked };
      },
    });
    if (!isWanted() || !likes.accept(id, askedAt)) return;
    order.noteChange(id);
    getMapStore().insertOrUpdateImageLiked([image]);
  } catch (error) {
    showError(asFailure(error).message);
  }
}

/** Switches the like, given what the button shows. A guest is asked to sign in first. */
export const likeImage = (imageId: string, isLiked: boolean) =>
  requireLoginAndRun(() => void changeLike(imageId, isLiked));
