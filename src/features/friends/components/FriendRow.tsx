/*
 * Draws a row for a person in one of two forms, chosen by the profile's type. An invitation shows
 * the count of mutual friends with buttons to refuse or accept; any other type shows the phone
 * number with a button for the chat. The name is worked out once in the row and handed to the
 * buttons for their labels. Nothing is stored here, so the row changes when the profile passed in
 * does.
 */
import Check from 'lucide-react-native/icons/check';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize } from '@/core/ui/sizes';
import { MyTextMedium, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { formatPhone } from '@/core/utils/phone';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { makeDraftPersonGroup } from '@/features/chat/functions/draftGroups';
import { ProfileType } from '../constants/profileType';
import { acceptRequestAddFriend, rejectRequestAddFriend } from '../data/answerRequest';
import type { ProfileItem } from '../data/observeProfiles';
import { getFriendshipName } from '../functions/userDisplayName';
import { PersonRow } from './PersonRow';

const ICON = normalize(20);

interface RoundButtonProps {
  /**
   * Read out by screen readers, as the button's only content is an icon.
   */
  label: string;
  background: string;
  onPress: () => void;
  children: ReactNode;
}

const RoundButton = ({ label, background, onPress, children }: RoundButtonProps) => (
  <MyTouchableOpacity aria-label={label} style={[styles.button, { backgroundColor: background }]} onPress={onPress}>
    {children}
  </MyTouchableOpacity>
);

/**
 * Needs just the id and the name. Both answers are sent from here directly, without a callback to
 * the parent, and void marks that their promises aren't awaited.
 */
function RequestButtons({ userId, name }: { userId: string; name: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <>
      <RoundButton
        label={`${t('btn_member_profile_cancel')}: ${name}`}
        background={color.interface[20]}
        onPress={() => void rejectRequestAddFriend(userId)}
      >
        <X size={ICON} color={color.interface[60]} />
      </RoundButton>
      <RoundButton
        label={`${t('btn_member_profile_accept')}: ${name}`}
        background={color.primary}
        onPress={() => void acceptRequestAddFriend(userId)}
      >
        <Check size={ICON} color={color.primaryContrast} />
      </RoundButton>
    </>
  );
}

function ChatButton({ profile, name }: { profile: ProfileItem; name: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The draft's own id is what navigateToChat gets as groupId, so the two must come from the same
  // draft. Both are passed, which gives the opening code a group to work with as well as an id.
  const draftGroup = makeDraftPersonGroup(profile);
  return (
    <RoundButton
      label={`${t('btn_member_profile_send_message')}: ${name}`}
      background={color.primaryLight}
      onPress={() => void navigateToChat({ groupId: draftGroup.id, draftGroup })}
    >
      <MessageCircle size={ICON} color={color.text[80]} strokeWidth={1.8} />
    </RoundButton>
  );
}

/** A friend, or somebody who would like to be one. */
export function FriendRow({ profile }: { profile: ProfileItem }) {
  const { t } = useTranslation();
  const { id, user, phone, mutual_friends } = profile;
  // The one test behind both the second line and the buttons. A type other than INVITATIONS, or
  // none at all, is treated as a friend.
  const isRequest = profile.type === ProfileType.INVITATIONS;
  const name = getFriendshipName(profile);
  // A missing count of mutual friends reads as 0. For a friend, the phone on the user record wins
  // over the one on the profile; since ?? is used, an empty string on the user record is kept and
  // doesn't fall through to the profile's.
  const details = isRequest
    ? t('title_friend_list_mutual_friend').format(mutual_friends ?? 0)
    : formatPhone(user?.phone ?? phone);
  // The second line is left out when details is empty, for instance when no number came out of the
  // formatting. The profile's id serves as the user id here, for the profile screen as well as for
  // the answers to a request.
  return (
    <PersonRow
      picture={getPhotoUrl(user?.avatar)}
      onPress={() => push(ScreenConstant.PROFILE_SCREEN, { userId: id })}
      texts={
        <>
          <MyTextMedium autolink={false} numberOfLines={1}>
            {name}
          </MyTextMedium>
          {details ? <MyTextXsGray numberOfLines={1}>{details}</MyTextXsGray> : null}
        </>
      }
    >
      {isRequest ? <RequestButtons userId={id} name={name} /> : <ChatButton profile={profile} name={name} />}
    </PersonRow>
  );
}

/**
 * A radius of 22 on a side of 44 makes the buttons round. If the size changes, the radius has to
 * follow.
 */
const styles = StyleSheet.create({
  button: {
    width: normalize(44),
    height: normalize(44),
    borderRadius: normalize(22),
    alignItems: 'center',
    justifyContent: 'center',
  },
});
