/*
 * Draws a person's profile card as a room with three things on its walls: the guest book, the
 * portrait and a clock. The profile may still be missing, and the parts then draw what they can
 * without it. Whose card it is decides much of the rest: one's own leads from the name and the
 * clock to the edit screen, while on another's the name calls the parent and a message may be
 * left. The walls are placed in percent of a box with a fixed shape, so they grow and shrink
 * together with the card.
 */
import { useIsFocused } from '@react-navigation/native';
import Mars from 'lucide-react-native/icons/mars';
import UserRoundCheck from 'lucide-react-native/icons/user-round-check';
import Venus from 'lucide-react-native/icons/venus';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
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
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { isEmpty } from '@/core/utils/values';
import { ProfileType } from '@/features/people/constants/profileType';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { GenderType } from '../constants/gender';
import { ProfileMessagePrivacy } from '../constants/profilePrivacy';
import type { ProfileItem } from '../data/observeProfiles';
import { GuestBoard } from './GuestBoard';
import { ProfileRoom } from './ProfileRoom';
import { WallClock } from './WallClock';

const AVATAR = normalize(70);
/**
 * For the name as drawn; the picture's label keeps the full one.
 */
const LONGEST_NAME = 15;

interface MyProfile3DProps {
  profile?: ProfileItem;
  /** For somebody else's card: their name was pressed. */
  onEditNickName?: () => void;
  /** A message has been left in the guest book. */
  onCreateMessage?: () => void;
}

/**
 * Three cases: ALL admits everybody, NOT_ALLOWED nobody, and any other value, a missing one too,
 * only those with a friendship on the profile. That it isn't one's own card is checked by the
 * caller.
 */
function canLeaveMessage({ profile_message_privacy, friendship }: ProfileItem) {
  if (profile_message_privacy === ProfileMessagePrivacy.ALL) return true;
  return profile_message_privacy !== ProfileMessagePrivacy.NOT_ALLOWED && !isEmpty(friendship);
}

function GenderMark({ gender }: { gender?: number | null }) {
  const { color } = useTheme();
  // Any other value, null included, gives no mark, and then the round background is left out as
  // well.
  const Mark = gender === GenderType.MALE ? Mars : gender === GenderType.FEMALE ? Venus : undefined;
  if (!Mark) return null;
  return (
    <View style={[styles.gender, { backgroundColor: color.interface[0] }]}>
      <Mark size={normalize(14)} color={gender === GenderType.MALE ? color.secondary : color.accents.primary} />
    </View>
  );
}

/**
 * With no handler for the name, its button is disabled but still drawn. The picture can be pressed
 * in any case and opens the previewer.
 */
function Portrait({ profile, onPressName }: { profile?: ProfileItem; onPressName?: () => void }) {
  const { color } = useTheme();
  // Empty until the profile is there, and the heading role waits for it too, so that no empty
  // heading is announced.
  const name = profile ? getFriendshipName(profile) : '';
  const avatar = getPhotoUrl(profile?.user?.avatar);
  // Of a picture that isn't there, there is no first and last.
  const preview = { images: [avatar], canZoom: true, renderBottom: avatar ? undefined : <></> };
  return (
    <>
      <CountryFlag code={profile && getCountryCode(profile.country)} width={normalize(40)} height={normalize(24)} />
      <MyTouchableOpacity aria-label={name} onPress={() => navigate(ScreenConstant.MY_PREVIEWER_IMAGE, preview)}>
        <MyAvatar source={avatar} size={AVATAR} />
        <GenderMark gender={profile?.gender} />
      </MyTouchableOpacity>
      {/* Around the button: a heading in one isn't heard of. */}
      <View role={name ? 'heading' : undefined} style={styles.title}>
        <MyTouchableOpacity style={styles.name} disabled={!onPressName} onPress={onPressName}>
          <MyTextBoldSm autolink={false} numberOfLines={2} style={styles.centred}>
            {beginningOf(name, LONGEST_NAME)}
          </MyTextBoldSm>
          {profile?.type === ProfileType.FRIEND && <UserRoundCheck size={normalize(14)} color={color.primary} />}
        </MyTouchableOpacity>
      </View>
    </>
  );
}

/** Width to height. */
const SHAPE = 25 / 24;

/** As wide as the window, save where the card would then fill most of it: on a tablet, or a phone on its side. */
function useCardWidth() {
  const { width, height } = useWindowInfo();
  // The card's height is its width divided by SHAPE, so the inner term is the width at which it
  // takes 68% of the window's height. A window of 400 by 850 allows about 602, so the card keeps
  // its 400. One of 1000 by 800 allows about 567, which makes the card 544 high. In very low
  // windows normalize(340) takes over as the least allowance, but the outer min still keeps the
  // card within the window.
  return Math.min(width, Math.max(height * 0.68 * SHAPE, normalize(340)));
}

/**
 * A person's card, as wide as the window and up to its upper edge: their room, with the guest book, the portrait and the
 * clock on its walls.
 */
export function MyProfile3D({ profile, onEditNickName, onCreateMessage }: MyProfile3DProps) {
  // The clock is mounted only while the screen has focus, so it does no work behind other screens.
  // The wall that holds it stays.
  const isFocused = useIsFocused();
  const { top } = useSafeAreaInsets();
  const width = useCardWidth();
  // Compares the profile's own id, whereas the guest book is given the id of the user within the
  // profile.
  const isMine = isMe(profile?.id);
  // Undefined on somebody else's card, which does two things below: it disables the clock's button
  // and lets the name fall back to `onEditNickName`.
  const editProfile = isMine ? () => navigate(ScreenConstant.EDIT_USER_INFO) : undefined;
  // Typed as partial because parts of the overview may be missing; readers have to allow for each
  // gap.
  const overview = profile?.profile_status_overview as Partial<ProfileStatusOverview> | undefined;
  // The room lies absolutely in the outer view and so also fills the strip behind the status bar,
  // while the top padding moves only the box with the walls below it.
  return (
    <View style={[styles.card, { paddingTop: top }]}>
      <View style={globalStyles.absoluteFill}>
        <ProfileRoom />
      </View>
      <View style={{ width, height: width / SHAPE }}>
        <View style={[styles.wall, styles.board]}>
          <GuestBoard
            userId={profile?.user?.id}
            overview={overview}
            isMine={isMine}
            canWrite={!!profile && !isMine && canLeaveMessage(profile)}
            onCreateMessage={onCreateMessage}
          />
        </View>
        <View style={[styles.wall, styles.portrait]}>
          <Portrait profile={profile} onPressName={editProfile ?? onEditNickName} />
        </View>
        <MyTouchableOpacity style={[styles.wall, styles.clock]} disabled={!editProfile} onPress={editProfile}>
          {isFocused && profile && (
            <WallClock
              timezone={getTimezoneByLanguage(profile.country)}
              status={overview?.status?.content ?? undefined}
            />
          )}
        </MyTouchableOpacity>
      </View>
    </View>
  );
}

/**
 * Across, the board ends at 46%, the portrait goes from 48% to 73% and the clock from 74% to 98%,
 * so a wider one runs into its neighbour. In a box 500 wide and 480 high the board is 220 wide and
 * about 254 high. Board and clock are turned by opposite angles, like side walls that face each
 * other.
 */
const styles = StyleSheet.create({
  card: { width: '100%', alignItems: 'center', overflow: 'hidden' },
  wall: { position: 'absolute' },
  board: {
    start: '2%',
    top: '18%',
    width: '44%',
    height: '53%',
    transform: [{ perspective: 1000 }, { rotateY: '20deg' }],
  },
  portrait: { start: '48%', top: '20%', width: '25%', alignItems: 'center', gap: Spacing.xs },
  clock: {
    start: '74%',
    top: '22%',
    width: '24%',
    gap: Spacing.xs,
    transform: [{ perspective: 1000 }, { rotateY: '-20deg' }],
  },
  gender: { position: 'absolute', right: 0, bottom: 0, borderRadius: 10, padding: 2 },
  title: { alignSelf: 'stretch' },
  name: { minHeight: normalize(40), alignItems: 'center', justifyContent: 'center' },
  centred: { textAlign: 'center' },
});
