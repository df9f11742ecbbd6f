import type { View } from 'react-native';
import { downloads } from '@/core/platform/downloads';
import { shareSheet } from '@/core/platform/shareSheet';
import type { ShareResult } from '@/core/platform/shareSheet/types';
import { viewCapture } from '@/core/platform/viewCapture';
import { saveTicketToFile } from '@/core/utils/actions/savePictures';

/**
 * Saves a picture of the view into the gallery. Resolves as soon as the picture is taken, with false if that failed;
 * the saving goes on afterwards and tells `done` how it ended.
 */
export async function downloadFromViewShot(
  view: View | null,
  title: string,
  successText?: string,
  errorText?: string,
  done?: (error?: unknown) => void,
): Promise<boolean> {
  const picture = view && (await viewCapture.toBase64(view).catch(() => undefined));
  if (!picture) return false;
  void saveTicketToFile(picture, title, successText, errorText, done);
  return true;
}

/** Hands a picture of the view to another app. Never rejects: a failure is the result. */
export async function shareFromViewShot(
  view: View | null,
  fileName: string,
  message: string,
): Promise<ShareResult | Error> {
  if (!view) return new Error('The view is gone.');
  try {
    const address = await viewCapture.toFile(view, fileName);
    const name = `${fileName}.png`;
    const result = await shareSheet.shareFile({ address, name, mimeType: 'image/png', title: message });
    // Most desktop browsers have no share sheet.
    if (result === 'unavailable') await downloads.handOut(address, name);
    return result;
  } catch (error) {
    return error instanceof Error ? error : new Error(String(error));
  }
}
