import { files } from '@/core/platform/files';
import { store } from '@/core/store/store';
import { withTemporaryFile } from '@/core/utils/actions/filePlaces';
import { addToGallery } from '@/core/utils/actions/saveFiles';
import { setCurrentBottomTool } from './drawingSlice';

/** Puts the picture, a PNG in a data URI, into the gallery and at the front of the photo picker's list. */
export async function saveSketch(picture: string) {
  await withTemporaryFile(`sketch_${Date.now()}.png`, async file => {
    await files.writeBase64(file, picture.replace(/^data:image\/png;base64,/, ''));
    await addToGallery(file, 'photo');
  });
  // Leaving the tool fixes all objects, so it has to wait until the picture is safe.
  store.dispatch(setCurrentBottomTool());
}
