import { files } from '@/core/platform/files';
import { pictures } from '@/core/platform/pictures';
import { addToGallery } from '@/core/utils/actions/saveFiles';
import { getSavedKind } from '@/core/utils/files/kinds';

/** Brings photos whose picker has been ended to where all others are. Those that can't be saved wait for the next start. */
export async function saveUnclaimed() {
  try {
    for (const { uri, name } of await pictures.findUnclaimed()) {
      await addToGallery(uri, getSavedKind(name) ?? 'photo');
      await files.remove(uri);
    }
  } catch (error) {
    console.debug('A photo of the camera could not be saved', error);
  }
}
