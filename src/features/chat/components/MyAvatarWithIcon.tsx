import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

type AvatarProps = ComponentProps<typeof MyAvatar>;

interface MyAvatarWithIconProps extends Pick<AvatarProps, 'source' | 'size'> {
  icon?: ReactNode;
  /** Shown while there is no picture. */
  renderAvatarDefault?: AvatarProps['defaultAvatar'];
}

/** An avatar with a small icon, such as a member's role, at its lower right corner. */
export function MyAvatarWithIcon({ icon, renderAvatarDefault, ...avatar }: MyAvatarWithIconProps) {
  const { color } = useTheme();
  return (
    <View>
      <MyAvatar {...avatar} defaultAvatar={renderAvatarDefault} />
      {icon ? <View style={[styles.icon, { backgroundColor: color.background.primary }]}>{icon}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  icon: { position: 'absolute', right: -normalize(3), bottom: -normalize(3), padding: 2, borderRadius: normalize(12) },
});
