import { applicationId } from 'expo-application';
import { clearSharedPayloads, getSharedPayloads } from 'expo-sharing';
import { Linking } from 'react-native';
import { files } from '../files';
import { isOthersFile, isShareAddress } from './shareAddress';
import type { SharedData, SharedDataService } from './types';

const isFromOutside = (address: string) => isOthersFile(address, applicationId ?? '');

function takeShare(): SharedData | undefined {
  const payloads = getSharedPayloads();
  clearSharedPayloads();
  if (payloads.length === 0) return undefined;

  const isText = (type: string) => type === 'text' || type === 'url';
  return {
    text: payloads.find(({ shareType }) => isText(shareType))?.value,
    files: payloads
      .filter(({ shareType }) => !isText(shareType))
      .map(({ value }) => value)
      .filter(isFromOutside),
  };
}

export const sharedData: SharedDataService = {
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
        const info = await files.info(address);
        // The other app's permission to read ends with this share, so the file becomes our own.
        const { uri, name, type, size } = await files.keep(address, info?.name ?? '', info?.type);
        return { uri, name, mimeType: type, size };
      }),
    ),
};
