/*
 * Shows a picture with a camera badge, and opens the photo picker when pressed. It keeps no state:
 * the parent owns `picked`, and the picker's answer goes back through `onPicked`. A picked picture
 * wins over the stored one, and a violet tile with an icon stands in while there is neither.
 */
import Camera from 'lucide-react-native/icons/camera';
import UsersRound from 'lucide-react-native/icons/users-round';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { localAddress } from '@/core/network/upload/vocabulary';
import { keyboard } from '@/core/platform/keyboard';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';
import { SOFT_VIOLET } from '../constants/colors';

interface PictureButtonProps {
  size: number;
  /**
   * The parent has to set this from `onPicked`, or the new picture won't appear.
   */
  picked: FileSelectedModel | undefined;
  /** Shown until a picture has been picked. */
  stored?: string | null;
  onPicked: (picture: FileSelectedModel | undefined) => void;
}

/** The picture of a group or folder in its form. A press opens the photo picker. */
export function PictureButton({ size, picked, stored, onPicked }: PictureButtonProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // A picked file is shown from its local address, while a stored one first has to be turned into
  // a URL.
  const source = picked ? localAddress(picked) : getImageUrl(stored);

  const pick = () => {
    keyboard.dismiss();
    navigate(ScreenConstant.PHOTO_PICKER, {
      maxSelection: 1,
      bothGiftAndImage: false,
      selected: picked ? [picked] : [],
      // An empty answer makes `first` undefined. A parent that stores it as it comes thereby drops
      // the pick, and `stored` shows again.
      callback: ([first]) => onPicked(first),
    });
  };

  // The empty tile scales with `size`: at 100 its corners get a radius of 40 and its icon is 45
  // wide. The badge keeps its own size whatever `size` is.
  return (
    <MyTouchableOpacity aria-label={t('label_chat_choose_picture')} onPress={pick}>
      {source ? (
        <MyAvatar source={source} size={size} />
      ) : (
        <View style={[styles.empty, { width: size, height: size, borderRadius: size / 2.5 }]}>
          <UsersRound size={size * 0.45} strokeWidth={1.5} color={color.primary} />
        </View>
      )}
      <View style={[styles.badge, { backgroundColor: color.interface[60], borderColor: color.background.primary }]}>
        <Camera size={normalize(12)} color={color.text[0]} />
      </View>
    </MyTouchableOpacity>
  );
}

/**
 * The badge hangs 2 outside the picture's corner, and its border in the background colour sets it
 * off from the picture.
 */
const styles = StyleSheet.create({
  empty: { ...globalStyles.center, backgroundColor: SOFT_VIOLET },
  badge: {
    ...globalStyles.center,
    position: 'absolute',
    end: -2,
    bottom: -2,
    width: normalize(24),
    height: normalize(24),
    borderRadius: normalize(12),
    borderWidth: 2,
  },
});
