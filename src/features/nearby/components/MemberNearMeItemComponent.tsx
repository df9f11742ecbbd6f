import MapPin from 'lucide-react-native/icons/map-pin';
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import UsersRound from 'lucide-react-native/icons/users-round';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ButtonSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextMediumXxs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatNumber } from '@/core/utils/number';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { RoundButton } from '@/features/friends/components/RoundButton';
import { GenderType } from '@/features/friends/constants/gender';
import { acceptRequestAddFriend, addFriendRequest, cancelRequestAddFriend } from '@/features/friends/data/friendSteps';
import { getGenderName } from '@/features/friends/functions/genderNames';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { ProfileType } from '@/features/people/constants/profileType';
import { getFriendshipName, type NamedUser } from '@/features/people/functions/userDisplayName';
import { NearbyRow } from './NearbyRow';

const TINTS = new Map<unknown, { text: string; background: string }>([
  [GenderType.FEMALE, { text: '#C2185B', background: '#FCE4EC' }],
  [GenderType.MALE, { text: '#0061B3', background: '#E1F0FC' }],
]);
const OTHER_TINT = { text: '#5F5F5F', background: '#EEEEEE' };

function GenderBadge({ gender }: { gender?: number | null }) {
  const { text, background } = TINTS.get(gender) ?? OTHER_TINT;
  return (
    <MyTextMediumXxs
      autolink={false}
      numberOfLines={1}
      style={[styles.gender, { color: text, backgroundColor: background }]}
    >
      {getGenderName(gender)}
    </MyTextMediumXxs>
  );
}

const toHundredths = (distance?: number | null) => Math.round((distance ?? 0) * 100) / 100;

interface NearbyPersonProps {
  userId: string;
  /** Kilometres. */
  distance?: number | null;
  /** What a search has said of them. It is shown until their profile has been read. */
  found?: (NamedUser & { avatar?: string | null }) | null;
  /** Called after a friend request from here, also if it failed. */
  onAddFriend?: () => void;
}

function RequestButton({
  userId,
  type,
  name,
  onAddFriend,
}: NearbyPersonProps & { type?: string | null; name: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const uid = userId;
  // A request to a friend or a blocked person would take that away.
  if (isMe(uid) || type === ProfileType.FRIEND || type === ProfileType.BLOCK) return null;
  if (type === ProfileType.MY_REQUESTS) {
    return (
      <MySecondaryButton
        heightType={ButtonSize.xs}
        title={t('btn_member_profile_cancel_add_friend')}
        style={styles.cancel}
        onPress={() => requireLoginAndRun(() => cancelRequestAddFriend({ uid }))}
      />
    );
  }
  // Both want it then, and nobody has to be asked again.
  const add = () =>
    type === ProfileType.INVITATIONS ? acceptRequestAddFriend({ uid }) : addFriendRequest({ uid, source: 'PHONE' });
  return (
    <RoundButton
      label={`${t('btn_search_friend_add')}: ${name}`}
      background={color.primaryLight}
      icon={<UserRoundPlus size={normalize(20)} color={color.primary} />}
      onPress={() => requireLoginAndRun(() => void add().then(onAddFriend))}
    />
  );
}

/** Somebody near the person, or near the middle of the map. */
export function MemberNearMeItemComponent({ userId, distance, found, onAddFriend }: NearbyPersonProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { profile } = useProfile(userId, false, true);
  const user = profile?.user ?? found;
  const name = user ? getFriendshipName({ ...profile, user }) : '';
  return (
    <NearbyRow
      label={name}
      picture={{ source: getUserAvatar(user) }}
      onPress={() => push(ScreenConstant.PROFILE_SCREEN, { userId })}
      texts={
        <>
          <View pointerEvents="none" style={styles.line}>
            {profile && <GenderBadge gender={profile.gender} />}
            <MyTextMedium autolink={false} numberOfLines={1} style={styles.name}>
              {name}
            </MyTextMedium>
          </View>
          <View pointerEvents="box-none" style={styles.line}>
            <MapPin size={normalize(14)} color={color.text[60]} />
            <MyTextXsGray autolink={false}>
              {t('title_distance_member').format(formatNumber(toHundredths(distance)))}
            </MyTextXsGray>
            {profile && (
              <MyTouchableOpacity
                onPress={() => navigate(ScreenConstant.MUTUAL_FRIEND_LIST, { userId })}
                style={[styles.line, styles.name]}
              >
                <UsersRound size={normalize(14)} color={color.text[60]} />
                <MyTextXsGray autolink={false} numberOfLines={1} style={styles.name}>
                  {t('title_friend_list_mutual_friend').format(profile.mutual_friends ?? 0)}
                </MyTextXsGray>
              </MyTouchableOpacity>
            )}
          </View>
        </>
      }
    >
      {profile && <RequestButton userId={userId} type={profile.type} name={name} onAddFriend={onAddFriend} />}
    </NearbyRow>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  gender: {
    flexShrink: 0,
    paddingHorizontal: Spacing.xxs,
    paddingVertical: normalize(1),
    borderRadius: normalize(4),
    overflow: 'hidden',
  },
  name: { flexShrink: 1 },
  cancel: { marginHorizontal: 0 },
});
