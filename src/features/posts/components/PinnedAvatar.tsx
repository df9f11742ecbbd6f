/*
 * Lays a small pin badge over the corner of an avatar when `isPinned` is set. The plain wrapping
 * `View` takes the avatar's size, and the badge is positioned against it, so the badge keeps to
 * the corner at any `size`.
 */
import Pin from 'lucide-react-native/icons/pin';
import { StyleSheet, View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';

interface PinnedAvatarProps {
  user?: { avatar?: string | null } | null;
  size: number;
  isPinned?: boolean | null;
}

/** An author's picture, with a badge while what they wrote is pinned. */
export function PinnedAvatar({ user, size, isPinned }: PinnedAvatarProps) {
  const { color } = useTheme();
  return (
    <View>
      <MyAvatar size={size} source={getUserAvatar(user)} />
      {isPinned && (
        <View style={[styles.badge, { backgroundColor: color.primary }]}>
          <Pin size={normalize(10)} color={color.primaryContrast} fill={color.primaryContrast} />
        </View>
      )}
    </View>
  );
}

/**
 * The negative offsets let the badge stick out of the avatar by a quarter of its own width, so a
 * parent that clips its content would cut it.
 */
const styles = StyleSheet.create({
  badge: {
    ...globalStyles.center,
    position: 'absolute',
    top: -normalize(4),
    end: -normalize(4),
    width: normalize(16),
    height: normalize(16),
    borderRadius: normalize(8),
  },
});
