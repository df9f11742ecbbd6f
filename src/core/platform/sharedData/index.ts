import { applicationId } from 'expo-application';
import { clearSharedPayloads, getSharedPayloads } from 'expo-sharing';
import { Linking } from 'react-native';
import { files } from '../files';
import { nameWithExtension, readShare } from './readShare';
import { isOthersFile, isShareAddress } from './shareAddress';
import type { SharedData, ShareDataModule } from './types';

const isFromOutside = (address: string) => isOthersFile(address, applicationId ?? '');

function takeShare(): SharedData | undefined {
  const payloads = getSharedPayloads();
  clearSharedPayloads();
  return payloads.length > 0 ? readShare(payloads, applicationId ?? '') : undefined;
}

export const sharedData: ShareDataModule = {
  available: true,
  getSharedData: async () => takeShare(),
  onShareReceived(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => {
      const share = isShareAddress(url) ? takeShare() : undefined;
      if (share) listener(share);
    });
    return () => subscription.remove();
  },
  getFilesInfo: addresses =>
    Promise.all(
      addresses.filter(isFromOutside).map(async address => {
        // Avoid the library's call that resolves the real file name: it writes to that name unchecked, even "../".
        const { name: ending = '', type: mimeType = '' } = (await files.info(address)) ?? {};
        // The read permission ends with this share, so copy the file into the app's storage.
        const { uri, name, type, size } = await files.keep(address, nameWithExtension(ending, mimeType), mimeType);
        return { uri, name, mimeType: type, size };
      }),
    ),
};
