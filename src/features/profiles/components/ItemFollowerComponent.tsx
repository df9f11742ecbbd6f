import UsersRound from 'lucide-react-native/icons/users-round';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextMediumXs, MyTextXsGray, MyTextXxsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { PersonRow } from '@/features/friends/components/PersonRow';
import { GenderType } from '@/features/friends/constants/gender';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { getUserId } from '@/features/friends/functions/rowPerson';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { followFriend, unfollowFriend } from '../data/follow';

const genders = new Map<unknown, TextKey>([
  [GenderType.MALE, 'title_follow_male'],
  [GenderType.FEMALE, 'title_follow_female'],
]);

function ToggleButton({ profile, myProfile }: ItemFollowerProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { is_following } = profile;
  const look = is_following
    ? { borderColor: color.interface[40], backgroundColor: color.interface[0] }
    : { borderColor: color.primary, backgroundColor: color.primary };
  const title = t(is_following ? 'title_follow_un_follow' : 'title_follow_follow');
  return (
    <MyTouchableOpacity
      aria-label={`${title}: ${getFriendshipName(profile)}`}
      style={[styles.button, look]}
      onPress={() => void (is_following ? unfollowFriend : followFriend)(profile, myProfile)}
    >
      <MyTextMediumXs numberOfLines={1} style={{ color: is_following ? color.text[80] : color.primaryContrast }}>
        {title}
      </MyTextMediumXs>
    </MyTouchableOpacity>
  );
}

interface ItemFollowerProps {
  profile: ProfileItem;
  /** Counts whom the person follows. */
  myProfile?: ProfileItem;
}

/** Somebody who follows the person, or whom the person follows. */
export function ItemFollowerComponent({ profile, myProfile }: ItemFollowerProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const gender = genders.get(profile.gender);
  return (
    <PersonRow
      picture={getUserAvatar(profile.user)}
      onPress={() => push(ScreenConstant.PROFILE_SCREEN, { userId: getUserId(profile) })}
      texts={
        <>
          <View style={styles.line}>
            <MyTextMedium autolink={false} numberOfLines={1} style={styles.name}>
              {getFriendshipName(profile)}
            </MyTextMedium>
            {gender && (
              <View style={[styles.chip, { backgroundColor: color.background.secondary }]}>
                <MyTextXxsGray>{t(gender)}</MyTextXxsGray>
              </View>
            )}
          </View>
          <View style={styles.line}>
            <UsersRound size={normalize(14)} color={color.text[60]} />
            <MyTextXsGray numberOfLines={1} style={styles.name}>
              {t('title_follow_mutual_friends').format(profile.mutual_friends ?? 0)}
            </MyTextXsGray>
          </View>
        </>
      }
    >
      <ToggleButton profile={profile} myProfile={myProfile} />
    </PersonRow>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  name: { flexShrink: 1 },
  chip: { borderRadius: normalize(8), paddingHorizontal: Spacing.xls, paddingVertical: 1 },
  button: {
    minHeight: normalize(34),
    minWidth: normalize(76),
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderRadius: normalize(17),
  },
});
