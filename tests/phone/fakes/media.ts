/** The gallery, the choosers of pictures and documents, and sounds. */
import type { Fake } from '../border';

export const media: Fake = () => ({
  expo: {
    ExpoMediaLibrary: { MediaType: { photo: 'photo', video: 'video' }, SortBy: {} },
    ExponentImagePicker: {},
    ExpoDocumentPicker: {},
    ExpoAudio: {},
  },
});
