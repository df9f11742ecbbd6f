import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { keyboard } from '@/core/platform/keyboard';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';

const pickOne =
  (canCrop: boolean) => (onPicked: (picture: FileSelectedModel) => void, current?: FileSelectedModel | null) => {
    keyboard.dismiss();
    navigate(ScreenConstant.PHOTO_PICKER, {
      maxSelection: 1,
      bothGiftAndImage: false,
      canCrop,
      selected: current ? [current] : undefined,
      callback: ([picture]: readonly FileSelectedModel[]) => {
        if (picture) onPicked(picture);
      },
    });
  };

/** Opens the photo picker for one picture, which goes through the cropper. */
export const pickAvatar = pickOne(true);
export const pickCover = pickOne(false);
