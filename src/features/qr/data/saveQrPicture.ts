import type { View } from 'react-native';
import { viewCapture } from '@/core/platform/viewCapture';
import { requestImageAndVideoStoragePermission } from '@/core/utils/actions/permissions';
import { moveToDownloads, saveToGallery } from '@/core/utils/actions/saveFiles';

/** Saves a picture of the view into the downloads and the gallery. False if the permissions were refused. */
export async function saveQrPicture(view: View, onCaptured: () => void): Promise<boolean> {
  const captured = await viewCapture.toFile(view, 'screenshot').finally(onCaptured);
  const isGranted = await requestImageAndVideoStoragePermission(true, true);
  if (isGranted) await saveToGallery(await moveToDownloads(captured, 'screenshot.png'), 'photo');
  return isGranted;
}
