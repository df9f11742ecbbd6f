/*
 * Shows the person found for a typed phone number, with the actions that fit their relation to the
 * user. The row gives the name, the number with the typed digits marked, and a note if a request
 * is pending. `Actions` picks between answering a request, inviting by text message, sending a
 * request and showing nothing. Once a friend step has succeeded, its buttons disappear through
 * local state, without waiting for a new `friend` record.
 */
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { getReferralLink, getUserName, isMe } from '@/core/storage/signInKeys';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { ButtonSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { writeTextMessage } from '@/core/utils/actions/textMessage';
import { digitsOf } from '@/core/utils/digits';
import { formatPhone } from '@/core/utils/phone';
import { replaceWithBackgroundIgnoreSymbol } from '@/features/chat/functions/searchHits';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { PersonRow } from '@/features/friends/components/PersonRow';
import { fetchProfileAndRequestList } from '@/features/friends/data/fetchProfiles';
import { acceptRequestAddFriend, addFriendRequest, rejectRequestAddFriend } from '@/features/friends/data/friendSteps';
import { useProfileList } from '@/features/friends/hooks/useProfileList';
import { ProfileType } from '@/features/people/constants/profileType';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';

interface FoundPersonProps {
  friend: ProfileRecord;
  textSearch: string;
}

/** Empty if nobody has an account with the number. */
const userIdOf = ({ user, id }: ProfileRecord) => user?.id || id;
/**
 * The account's number comes first. The record's own number is used if the account is missing or
 * its number is empty.
 */
const numberOf = ({ user, phone }: ProfileRecord) => user?.phone || phone;

/** What can be done with the owner of a number, once. */
function Actions({ friend }: { friend: ProfileRecord }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The row keys `Actions` by phone number, so a different number starts with its buttons shown
  // again.
  const [isDone, setIsDone] = useState(false);
  // Requests that others have sent to the user. This hook has to stay above the early return
  // below, as hooks must run in the same order on each render.
  const received = useProfileList({ type: ProfileType.INVITATIONS }).profiles;
  const userId = userIdOf(friend);
  // An empty `friendship` object does not count: it has 0 keys, so only the type can then make the
  // person a friend.
  const isFriend = friend.type === ProfileType.FRIEND || Object.keys(friend.friendship ?? {}).length > 0;
  if (isFriend || isDone) return null;

  // Hides the buttons only when the work has succeeded. If it is rejected, `isDone` stays false
  // and the person can press again.
  const finish = (work: Promise<unknown>) => void work.then(() => setIsDone(true));
  // The lists are fetched again before the promise settles, so the buttons stay until both the
  // answer and the refresh are through.
  const answer = (send: typeof acceptRequestAddFriend) => send({ uid: friend.id }).then(fetchProfileAndRequestList);
  // Comes before the checks for an account and for the user's own request, so a request that waits
  // for an answer gets its two buttons in any case.
  if (received.some(({ id }) => id === friend.id)) {
    return (
      <>
        <MyIconButton
          aria-label={t('btn_member_profile_accept')}
          icon={<Check size={normalize(20)} color={color.primary} />}
          onPress={() => finish(answer(acceptRequestAddFriend))}
        />
        <MyIconButton
          aria-label={t('btn_member_profile_cancel')}
          icon={<X size={normalize(20)} color={color.text[60]} />}
          onPress={() => finish(answer(rejectRequestAddFriend))}
        />
      </>
    );
  }
  // Without an account there is nobody to send a request to, so the offer is a text message to the
  // number. It does not go through `finish`, and the button stays for another try.
  if (!userId) {
    const invitation = t('title_invited_install_app_to_message').format(getUserName() ?? '');
    // Dropping empty parts keeps a missing referral link from leaving a blank last line.
    const body = [invitation, getReferralLink()].filter(Boolean).join('\n');
    return (
      <MySecondaryButton
        heightType={ButtonSize.sm}
        title={t('btn_member_profile_invite_contact')}
        style={styles.button}
        onPress={() => void writeTextMessage(numberOf(friend), body)}
      />
    );
  }
  // Nobody can add themselves, and a request already sent needs no second one. For the latter the
  // row shows the pending note instead.
  if (isMe(userId) || friend.type === ProfileType.MY_REQUESTS) return null;
  return (
    <MyPrimaryButton
      heightType={ButtonSize.sm}
      title={t('btn_search_friend_add')}
      onPress={() => finish(addFriendRequest({ uid: userId, source: 'PHONE' }))}
    />
  );
}

/** The owner of the number that was typed, or the offer to invite them. */
export function SearchFriendByPhoneItem({ friend, textSearch }: FoundPersonProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Empty for a number without an account, and pressing the row then opens no profile.
  const userId = userIdOf(friend);
  // Holds markup, not plain text: the typed digits are marked in the formatted number, and the
  // text component below colours them.
  const phone = replaceWithBackgroundIgnoreSymbol(formatPhone(numberOf(friend)), digitsOf(textSearch));
  return (
    <PersonRow
      picture={getUserAvatar(friend.user)}
      onPress={() => userId && push(ScreenConstant.PROFILE_SCREEN, { userId })}
      texts={
        <View style={styles.texts}>
          <MyTextMedium autolink={false} numberOfLines={1}>
            {friend.id ? getUserDisplayName(friend.user) : friend.user?.name}
          </MyTextMedium>
          <MyTextXsGray
            markup={t('title_search_friend_number_phone').format(phone)}
            colorHighlight={color.primary}
            backgroundColorHighlight="transparent"
            numberOfLines={1}
          />
          {friend.type === ProfileType.MY_REQUESTS && (
            <MyTextXsGray numberOfLines={1}>{t('title_search_friend_invitation_pending')}</MyTextXsGray>
          )}
        </View>
      }
    >
      <Actions key={numberOf(friend)} friend={friend} />
    </PersonRow>
  );
}

const styles = StyleSheet.create({ texts: { gap: Spacing.xxxs }, button: { marginHorizontal: 0 } });
