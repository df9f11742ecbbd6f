import { sentPictures } from '@/core/platform/gallery/sentPictures';
import { findUnsent } from '@/core/storage/removeLeftFiles';
import { store } from '@/core/store/store';
import { removeCameraRollPhotos } from './cameraRollSlice';

/** Lets go of photos that were sent from a browser's library: the server has them. False if there are none. */
export async function makeRoom(): Promise<boolean> {
  const removed = await sentPictures.remove(await findUnsent());
  if (removed.length > 0) store.dispatch(removeCameraRollPhotos(removed));
  return removed.length > 0;
}
