/** What reads the world for the app: the camera's scanner, pictures of views, and the contact book. */
import type { Fake } from '../border';
import { SharedObject } from '../expoClasses';

/** One white pixel. */
const PICTURE = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAAAAAA6fptVAAAACklEQVR4nGP4DwABAQEAsTj2FAAAAABJRU5ErkJggg==';

const book = [{ id: '1', fullName: 'Grandma Rose', phones: [{ id: '1', label: 'mobile', number: '0491 570 313' }] }];

export const scanning: Fake = () => ({
  turbo: { RNViewShot: { captureRef: async () => PICTURE } },
  expo: {
    ExpoCamera: { isModernBarcodeScannerAvailable: false, Picture: class extends SharedObject {}, ViewPrototypes: {} },
    ExpoContacts: {},
    ExpoContactsNext: {
      Contact: class extends SharedObject {
        static getAllDetails = async () => book;
      },
    },
  },
  views: { ViewManagerAdapter_ExpoCamera: { props: ['facing'] } },
});
