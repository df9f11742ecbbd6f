/*
 * Draws an avatar that is one single button: a tap anywhere on it starts `pickAvatar`, which is
 * given the owner's callback directly. Nothing is kept here, so the picture changes only when the
 * owner passes another `avatarLocal`.
 */
import Camera from 'lucide-react-native/icons/camera';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { pickAvatar } from '@/features/groupPages/data/pickPicture';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';

interface ChangeAvatarProps {
  /** The address of the picked picture. */
  avatarLocal?: string;
  /**
   * Gets the whole file and not just its address. The owner must store it and pass its address
   * back as `avatarLocal`, or the old picture stays.
   */
  onAvatarLocalChange: (file: FileSelectedModel) => void;
  style?: StyleProp<ViewStyle>;
}

export function ChangeAvatarComponent({ avatarLocal, onAvatarLocalChange, style }: ChangeAvatarProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      aria-label={t('label_profile_change_picture')}
      onPress={() => pickAvatar(onAvatarLocalChange)}
      style={[styles.holder, style]}
    >
      <MyAvatar source={avatarLocal} size={normalize(80)} />
      <View style={[styles.badge, { backgroundColor: color.primary, borderColor: color.background.primary }]}>
        <Camera size={normalize(14)} color={color.primaryContrast} />
      </View>
    </MyTouchableOpacity>
  );
}

/**
 * A radius of 14 on a side of 28 makes the badge round. It hangs 4 over the corner, and its border
 * in the page's colour sets it off from the picture. `end` instead of `right` lets it change sides
 * in right-to-left layouts.
 */
const styles = StyleSheet.create({
  holder: { alignSelf: 'center' },
  badge: {
    ...globalStyles.center,
    position: 'absolute',
    end: -4,
    bottom: -4,
    width: normalize(28),
    height: normalize(28),
    borderWidth: 2,
    borderRadius: normalize(14),
  },
});
