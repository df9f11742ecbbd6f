import { files } from '@/core/platform/files';
import { gallery } from '@/core/platform/gallery';
import { store } from '@/core/store/store';
import { getFilePath } from '@/core/utils/actions/filePlaces';
import { APP_FOLDER_NAME } from '@/core/utils/files/names';
import { updateCameraRollPhotos } from '@/features/media/data/cameraRollSlice';
import { convertPhotoToFileSelectedModel } from '@/features/media/functions/selectedFile';
import { setCurrentBottomTool } from './drawingSlice';

/** Puts the picture, a PNG in a data URI, into the gallery and at the front of the photo picker's list. */
export async function saveSketch(picture: string) {
  const file = getFilePath(`sketch_${Date.now()}.png`);
  await files.writeBase64(file, picture.replace(/^data:image\/png;base64,/, ''));
  const entry = await gallery.save(file, { type: 'photo', album: APP_FOLDER_NAME });
  // Leaving the tool fixes all objects, so it has to wait until the picture is safe.
  store.dispatch(setCurrentBottomTool());
  store.dispatch(updateCameraRollPhotos({ photos: [convertPhotoToFileSelectedModel(entry)] }));
}
