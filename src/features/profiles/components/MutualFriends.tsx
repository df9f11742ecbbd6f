import ChevronRight from 'lucide-react-native/icons/chevron-right';
import UsersRound from 'lucide-react-native/icons/users-round';
import { ScrollView, StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MemberItemComponent } from '@/features/friends/components/MemberItemComponent';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { getMutualFriends } from '../functions/mutualFriends';
import { ProfileCard } from './ProfileCard';

interface MutualFriendsProps {
  userId: string;
  profile?: ProfileItem;
}

/** The friends of both, each a way to their own profile. */
export function MutualFriends({ userId, profile }: MutualFriendsProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { friends, total, isNone } = getMutualFriends(profile);
  if (isNone || isMe(userId)) return null;
  return (
    <ProfileCard>
      <MyTouchableOpacity style={styles.title} onPress={() => push(ScreenConstant.MUTUAL_FRIEND_LIST, { userId })}>
        <UsersRound size={normalize(20)} color={color.interface[80]} strokeWidth={1.8} />
        <MyTextMediumSm style={styles.text}>{t('title_member_profile_mutual_friend').format(total)}</MyTextMediumSm>
        <ChevronRight size={normalize(20)} color={color.interface[60]} />
      </MyTouchableOpacity>
      {friends.length > 0 ? (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.friends}>
          {friends.map(friend => (
            <MemberItemComponent
              key={friend.id}
              item={{ user: { ...friend.user, nick_name: friend.friendship?.nickname } }}
              onPress={() => push(ScreenConstant.PROFILE_SCREEN, { userId: friend.user?.id })}
            />
          ))}
        </ScrollView>
      ) : (
        <MyTextSmGray style={styles.nobody}>{t('title_member_profile_mutual_friend_empty')}</MyTextSmGray>
      )}
    </ProfileCard>
  );
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: Spacing.md },
  text: { flex: 1 },
  friends: { paddingHorizontal: Spacing.xs, paddingBottom: Spacing.sm },
  nobody: { paddingHorizontal: Spacing.md, paddingBottom: Spacing.md },
});
