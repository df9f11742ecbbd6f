import type { Feature } from '@/core/feature';
import { store } from '@/core/store/store';
import { onMediaSaved } from '@/core/utils/actions/saveFiles';
import { updateCameraRollPhotos } from './data/cameraRollSlice';
import { convertPhotoToFileSelectedModel } from './functions/selectedFile';

export const mediaFeature = {
  atStart: {
    setUp: () =>
      onMediaSaved(entry => {
        store.dispatch(updateCameraRollPhotos({ photos: [entry] }));
        return convertPhotoToFileSelectedModel(entry);
      }),
  },
} satisfies Feature;
