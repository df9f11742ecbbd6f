/*
 * Lists the mutual friends found in the profile of the user whose id comes with the route.
 * MutualFriendListScreen reads the id, MutualFriendList reads that user's profile and takes the
 * friends out of it, and FriendRow then reads the profile of each friend for the phone number. A
 * row opens the friend's profile, and its buttons start a chat or a call.
 */
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Phone from 'lucide-react-native/icons/phone';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { MutualFriend } from '@/core/network/answers/profiles';
import { isMe } from '@/core/storage/signInKeys';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMedium, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatPhone } from '@/core/utils/phone';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { PersonRow } from '@/features/friends/components/PersonRow';
import { RoundButton } from '@/features/friends/components/RoundButton';
import { callPerson, openChatWith } from '@/features/friends/data/openPerson';
import { getPhone, getUserId } from '@/features/friends/functions/rowPerson';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { getFriendshipName, getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { NobodyHere } from '../components/NobodyHere';
import { getMutualFriends } from '../functions/mutualFriends';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MUTUAL_FRIEND_LIST]: { userId: string };
  }
}

const ICON = normalize(19);

/**
 * Works with two objects for one person: friend, the entry from the list, gives the name, the
 * picture and the chat, while person, read separately, gives the number and the call. Each row
 * needs its own useProfile, which is why it is a component and not inline code in renderItem.
 */
function FriendRow({ friend, canCall }: { friend: MutualFriend; canCall: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const name = getFriendshipName(friend);
  // Only their own profile knows their number.
  const { profile: person = friend } = useProfile(getUserId(friend), false);
  // Until the friend's own profile is there, person is the list entry, because the default steps
  // in for an undefined profile. The row therefore shows at once and can gain its number later;
  // without a number the second line is left out.
  const phone = formatPhone(getPhone(person));
  return (
    <PersonRow
      picture={getUserAvatar(friend.user)}
      texts={
        <>
          <MyTextMedium autolink={false} numberOfLines={1}>
            {name}
          </MyTextMedium>
          {phone ? <MyTextXsGray autolink={false}>{phone}</MyTextXsGray> : null}
        </>
      }
      onPress={() => push(ScreenConstant.PROFILE_SCREEN, { userId: getUserId(friend) })}
    >
      <RoundButton
        label={`${t('btn_member_profile_send_message')}: ${name}`}
        icon={<MessageCircle size={ICON} color={color.primary} />}
        background={color.primaryLight}
        onPress={() => openChatWith(friend)}
      />
      {canCall && (
        <RoundButton
          label={`${t('btn_member_profile_phone_call')}: ${name}`}
          icon={<Phone size={ICON} color={color.primary} />}
          background={color.primaryLight}
          onPress={() => callPerson(person)}
        />
      )}
    </PersonRow>
  );
}

/**
 * While the profile is loading, the title is blank and data is undefined instead of an empty list,
 * which keeps "not known yet" apart from "no mutual friends". The call button depends on whose
 * list this is, not on the friend in the row: when userId is the signed-in person, isMe makes
 * canCall false for all rows.
 */
function MutualFriendList({ userId }: { userId: string }) {
  const { t } = useTranslation();
  const { profile, isLoading } = useProfile(userId, false);
  return (
    <TitledScreen title={isLoading ? '' : getUserDisplayName(profile?.user)} showTitleIcon={false}>
      <MyTextBold role="heading" numberOfLines={1} style={styles.heading}>
        {t('title_list_mutual_friend')}
      </MyTextBold>
      <MyPagedList
        data={isLoading ? undefined : getMutualFriends(profile).friends}
        ItemSeparatorComponent={MyDivider}
        emptyComponent={<NobodyHere text="title_member_profile_mutual_friend_empty" />}
        renderItem={({ item }) => <FriendRow friend={item} canCall={!isMe(userId)} />}
      />
    </TitledScreen>
  );
}

/**
 * Without usable params nothing of the list is mounted, so MutualFriendList can count on a userId.
 * The key makes React build the list anew for another user, so no state of the previous one is
 * carried over.
 */
export function MutualFriendListScreen() {
  const params = useRouteParams(ScreenConstant.MUTUAL_FRIEND_LIST, 'userId');
  return params && <MutualFriendList key={params.userId} {...params} />;
}

const styles = StyleSheet.create({ heading: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm } });
