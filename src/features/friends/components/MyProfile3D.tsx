import { useIsFocused } from '@react-navigation/native';
import Mars from 'lucide-react-native/icons/mars';
import UserRoundCheck from 'lucide-react-native/icons/user-round-check';
import Venus from 'lucide-react-native/icons/venus';
import { StyleSheet, View } from 'react-native';
import { getCountryCode, getTimezoneByLanguage } from '@/core/i18n/countries';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { ProfileStatusOverview } from '@/core/network/answers/profiles';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { beginningOf } from '@/core/ui/text/beginningOf';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { isEmpty } from '@/core/utils/values';
import { GenderType } from '../constants/gender';
import { ProfileMessagePrivacy } from '../constants/profilePrivacy';
import { ProfileType } from '../constants/profileType';
import type { ProfileItem } from '../data/observeProfiles';
import { getFriendshipName } from '../functions/userDisplayName';
import { GuestBoard } from './GuestBoard';
import { ProfileRoom } from './ProfileRoom';
import { WallClock } from './WallClock';

const AVATAR = normalize(70);
const LONGEST_NAME = 15;

interface MyProfile3DProps {
  profile?: ProfileItem;
  /** For somebody else's card: their name was pressed. */
  onEditNickName?: () => void;
  /** A message has been left in the guest book. */
  onCreateMessage?: () => void;
}

function canLeaveMessage({ profile_message_privacy, friendship }: ProfileItem) {
  if (profile_message_privacy === ProfileMessagePrivacy.ALL) return true;
  return profile_message_privacy !== ProfileMessagePrivacy.NOT_ALLOWED && !isEmpty(friendship);
}

function GenderMark({ gender }: { gender?: number | null }) {
  const { color } = useTheme();
  const Mark = gender === GenderType.MALE ? Mars : gender === GenderType.FEMALE ? Venus : undefined;
  if (!Mark) return null;
  return (
    <View style={[styles.gender, { backgroundColor: color.interface[0] }]}>
      <Mark size={normalize(14)} color={gender === GenderType.MALE ? color.secondary : color.accents.primary} />
    </View>
  );
}

function Portrait({ profile, onPressName }: { profile?: ProfileItem; onPressName?: () => void }) {
  const { color } = useTheme();
  const name = profile ? getFriendshipName(profile) : '';
  const avatar = getPhotoUrl(profile?.user?.avatar);
  return (
    <View style={styles.portrait}>
      <CountryFlag code={getCountryCode(profile?.country)} width={normalize(40)} height={normalize(24)} />
      <MyTouchableOpacity
        aria-label={name}
        onPress={() => navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: [avatar], canZoom: true })}
      >
        <MyAvatar source={avatar} size={AVATAR} />
        <GenderMark gender={profile?.gender} />
      </MyTouchableOpacity>
      <MyTouchableOpacity style={styles.name} disabled={!onPressName} onPress={onPressName}>
        <MyTextBoldSm autolink={false} numberOfLines={2} style={styles.centred}>
          {beginningOf(name, LONGEST_NAME)}
        </MyTextBoldSm>
        {profile?.type === ProfileType.FRIEND && <UserRoundCheck size={normalize(14)} color={color.primary} />}
      </MyTouchableOpacity>
    </View>
  );
}

/** A person's card: their room, with the guest book, the portrait and the clock on its wall. */
export function MyProfile3D({ profile, onEditNickName, onCreateMessage }: MyProfile3DProps) {
  const isFocused = useIsFocused();
  const isMine = isMe(profile?.id);
  const editProfile = isMine ? () => navigate(ScreenConstant.EDIT_USER_INFO) : undefined;
  const overview = profile?.profile_status_overview as Partial<ProfileStatusOverview> | undefined;
  return (
    <View style={styles.card}>
      <View style={globalStyles.absoluteFill}>
        <ProfileRoom />
      </View>
      <View style={[styles.wall, styles.left]}>
        <GuestBoard
          userId={profile?.user?.id}
          overview={overview}
          isMine={isMine}
          canWrite={!!profile && !isMine && canLeaveMessage(profile)}
          onCreateMessage={onCreateMessage}
        />
      </View>
      <Portrait profile={profile} onPressName={editProfile ?? onEditNickName} />
      <MyTouchableOpacity style={[styles.wall, styles.right]} disabled={!editProfile} onPress={editProfile}>
        {isFocused && (
          <WallClock
            timezone={getTimezoneByLanguage(profile?.country)}
            status={overview?.status?.content ?? undefined}
          />
        )}
      </MyTouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '100%',
    aspectRatio: 1.25,
    flexDirection: 'row',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    paddingTop: Spacing.xl,
    borderRadius: 16,
    overflow: 'hidden',
  },
  wall: { height: '72%', gap: Spacing.xs },
  left: { flex: 43, transform: [{ perspective: 1000 }, { rotateY: '20deg' }] },
  right: { flex: 25, transform: [{ perspective: 1000 }, { rotateY: '-20deg' }] },
  portrait: { flex: 28, alignItems: 'center', gap: Spacing.xs },
  gender: { position: 'absolute', right: 0, bottom: 0, borderRadius: 10, padding: 2 },
  name: { minHeight: normalize(40), alignItems: 'center', justifyContent: 'center' },
  centred: { textAlign: 'center' },
});
