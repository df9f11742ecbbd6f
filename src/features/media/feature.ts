/*
 * Declares what the media feature adds to the app: its screens, a set-up for the start and one for
 * later. Screens and the later set-up are imported only when their functions are called, which
 * keeps their code out of the first load.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { onDiskFull } from '@/core/platform/room';
import { store } from '@/core/store/store';
import { registerGallery } from '@/core/ui/images/zoomGallery';
import { onMediaSaved } from '@/core/utils/actions/saveFiles';
import { LaterGallery } from './components/gallery/LaterGallery';
import { updateCameraRollPhotos } from './data/cameraRollSlice';
import { convertPhotoToFileSelectedModel } from './functions/selectedFile';

export const mediaFeature = {
  screens: {
    [ScreenConstant.PHOTO_PICKER]: async () => (await import('./screens/PhotoPickerScreen')).PhotoPickerScreen,
    [ScreenConstant.PHOTO_CROP_SCREEN]: async () => (await import('./screens/PhotoCropScreen')).PhotoCropScreen,
    [ScreenConstant.MY_IMAGE_VIEWING]: async () => (await import('./screens/MyImageViewing')).MyImageViewing,
    [ScreenConstant.MY_PREVIEWER_IMAGE]: async () => (await import('./screens/MyPreviewImage')).MyPreviewImage,
  },
  atStart: {
    setUp() {
      registerGallery(LaterGallery);
      onMediaSaved(entry => {
        const file = convertPhotoToFileSelectedModel(entry);
        // Without `isOverride` the photo joins the list instead of replacing it, so the picker
        // shows it without reading the album again.
        store.dispatch(updateCameraRollPhotos({ photos: [file] }));
        return file;
      });
    },
  },
  later: async () => {
    const [{ saveUnclaimed }, { makeRoom }, { removeLeftFiles }] = await Promise.all([
      import('./data/saveUnclaimed'),
      import('./data/makeRoom'),
      import('@/core/storage/removeLeftFiles'),
    ]);
    return {
      setUp() {
        // `makeRoom` tells by its result whether anything was freed.
        onDiskFull(makeRoom);
        // Not awaited: it catches its own errors, and set-up goes on meanwhile.
        void saveUnclaimed();
        void removeLeftFiles();
      },
    };
  },
} satisfies Feature;
