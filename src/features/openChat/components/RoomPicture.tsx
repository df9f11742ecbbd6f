/*
 * Shows a room's picture, cropped to fill its frame, and gives MyImage a sign in the theme's
 * colours as its error content.
 */
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';

interface RoomPictureProps {
  avatar: string | null | undefined;
  /** The size of the sign that stands in for a missing picture. */
  signSize?: number;
  /**
   * Has to bring the size, as the frame sets none. It comes last, so it can also replace the
   * ground.
   */
  style: StyleProp<ViewStyle>;
}

/**
 * signSize is used as it is, so pass a value that is already scaled, like the default.
 */
export function RoomPicture({ avatar, signSize = normalize(32), style }: RoomPictureProps) {
  const { color } = useTheme();
  return (
    <MyImage
      source={getPhotoUrl(avatar)}
      resizeMode="cover"
      containerStyle={[styles.frame, { backgroundColor: color.primaryLight }, style]}
      childrenError={
        <View style={globalStyles.center}>
          <MessagesSquare size={signSize} strokeWidth={1.5} color={color.primary} />
        </View>
      }
    />
  );
}

/**
 * Clips the picture to the rounded corners that a caller's style may give.
 */
const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
