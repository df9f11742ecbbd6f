import { StyleSheet, View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getMemberRoleIcon } from '@/features/chat/components/memberRoleIcon';
import type { NamedUser } from '@/features/people/functions/userDisplayName';
import { getUserAvatar } from './getUserAvatar';

/** A stored member, a voter as the server lists them, or a friend. */
export interface ShownMember {
  role?: string | null;
  user: (NamedUser & { avatar?: string | null }) | null;
  friendship?: { nickname?: string | null } | null;
}

/** A group member's picture, with a badge for the owner and for admins. */
export function MemberAvatar({ member, size = normalize(48) }: { member?: ShownMember; size?: number }) {
  const { color } = useTheme();
  const badge = getMemberRoleIcon(member?.role, size / 8 + normalize(8));
  return (
    <View>
      <MyAvatar source={getUserAvatar(member?.user)} size={size} />
      {badge && (
        <View testID={`role-${member?.role}`} style={[styles.badge, { backgroundColor: color.background.primary }]}>
          {badge}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { ...globalStyles.center, position: 'absolute', end: -4, bottom: -2, padding: 3, borderRadius: normalize(20) },
});
