import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { DEFAULT_IMAGE_HEIGHT, DEFAULT_IMAGE_WIDTH } from '@/core/ui/media/assetType';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';

interface CropWishes {
  aspectRatio?: number;
  width?: number;
  height?: number;
  isCircle?: boolean;
  canGoBack?: boolean;
}

/** With an aspect ratio the person can turn the frame. Without one, the result has exactly the given size. */
export function openCropScreen(address: string, wishes: CropWishes, callback: (croppedUri: string) => void) {
  const { aspectRatio, width = DEFAULT_IMAGE_WIDTH, height = DEFAULT_IMAGE_HEIGHT, isCircle, canGoBack } = wishes;
  const frame = aspectRatio ? { aspectRatio } : { output: { width, height }, isCircle };
  push(ScreenConstant.PHOTO_CROP_SCREEN, { imageUri: getPhotoUrl(address), ...frame, canGoBack, callback });
}
