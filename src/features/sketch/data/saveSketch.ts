import { files } from '@/core/platform/files';
import { store } from '@/core/store/store';
import { getFilePath } from '@/core/utils/actions/filePlaces';
import { addToGallery } from '@/core/utils/actions/saveFiles';
import { setCurrentBottomTool } from './drawingSlice';

/** Puts the picture, a PNG in a data URI, into the gallery and at the front of the photo picker's list. */
export async function saveSketch(picture: string) {
  const file = getFilePath(`sketch_${Date.now()}.png`);
  await files.writeBase64(file, picture.replace(/^data:image\/png;base64,/, ''));
  await addToGallery(file, 'photo');
  // Leaving the tool fixes all objects, so it has to wait until the picture is safe.
  store.dispatch(setCurrentBottomTool());
}
