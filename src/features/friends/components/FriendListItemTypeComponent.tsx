/*
 * Builds the row for a person out of parts that each read the same props: a picture with a mark,
 * the lines of text, and the buttons on the right. The profileType chooses the second line and the
 * buttons, while the screenType tells a chat's members from other lists and changes the mark, the
 * chat button's target and the offer of a friend request. Answers to requests are left to the
 * parent's callbacks; chats, calls, profiles and new friend requests are started from here.
 */
import Check from 'lucide-react-native/icons/check';
import IdCard from 'lucide-react-native/icons/id-card';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Phone from 'lucide-react-native/icons/phone';
import Tag from 'lucide-react-native/icons/tag';
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyIconButton, MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextXs, MyTextXsGray, MyTextXxsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { formatPhone } from '@/core/utils/phone';
import { getMemberRoleIcon } from '@/features/chat/components/memberRoleIcon';
import { replaceWithBackground } from '@/features/chat/functions/searchHits';
import { ProfileType } from '@/features/people/constants/profileType';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { ScreenTypeFriendList } from '../constants/screenTypeFriendList';
import { callPerson, openChatWith, openProfile } from '../data/openPerson';
import { countMutualFriends, getLabels, getPhone, getUserId, isOwnRow, type RowPerson } from '../functions/rowPerson';
import { useAddFriend } from '../hooks/useAddFriend';
import { useCheckRequestFriendById } from '../hooks/useCheckRequestFriendById';
import { useRelationshipSheet } from '../hooks/useRelationshipSheet';
import { getUserAvatar } from './getUserAvatar';
import { MeTag } from './MeTag';
import { PersonRow } from './PersonRow';
import { getRelationshipIcon } from './relationshipOption';
import { RoundButton } from './RoundButton';

const ICON = normalize(19);

export interface FriendRowProps {
  profile: RowPerson;
  /** What the person is to the one who is signed in, which decides on the buttons. */
  profileType?: ProfileType;
  /**
   * Consulted for a friend's row alone. The signed-in person's own row has the chat button
   * regardless.
   */
  needShowChat?: boolean;
  /**
   * Shows the number for people who aren't friends too, and then replaces the line about mutual
   * friends.
   */
  needShowPhoneNumber?: boolean;
  /**
   * Lets the account's own name appear beside the friendship's name, so that a hit on the former
   * makes sense.
   */
  isSearching?: boolean;
  textSearch?: string;
  screenType?: ScreenTypeFriendList;
  /** In place of opening the profile. */
  onPress?: () => void;
  /**
   * This and the next three callbacks reach a button only under the matching profileType. The
   * button is drawn even if its callback is missing.
   */
  onCancelRequestFriend?: () => void;
  onAcceptRequestAddFriend?: () => void;
  onRejectRequestAddFriend?: () => void;
  onUnBlockFriend?: () => void;
}

/**
 * The mark on rows outside a chat's member list. It passes the whole profile to the card screen,
 * not just an id.
 */
function CardButton({ profile }: { profile: RowPerson }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyIconButton
      aria-label={`${t('title_more_feature_business_card')}: ${getFriendshipName(profile)}`}
      icon={<IdCard size={normalize(12)} color={color.primary} />}
      style={[styles.card, { backgroundColor: color.primaryLight, borderColor: color.background.primary }]}
      onPress={() => navigate(ScreenConstant.BUSINESS_CARD_LIST_SCREEN, { profile })}
    />
  );
}

/** Below the name: a number, or how many friends the two have in common. */
function SecondLine({ profile, profileType, needShowPhoneNumber }: FriendRowProps) {
  const { t } = useTranslation();
  // The number comes first: with needShowPhoneNumber set, a pending request shows its number and
  // not the mutual friends. Without a number the line is left out altogether.
  if (profileType === ProfileType.FRIEND || needShowPhoneNumber) {
    const phone = formatPhone(getPhone(profile));
    return phone ? (
      <MyTextXsGray autolink={false} numberOfLines={1}>
        {phone}
      </MyTextXsGray>
    ) : null;
  }
  // Mutual friends are shown for requests in either direction. Blocked people and rows without a
  // type get no second line.
  if (profileType !== ProfileType.MY_REQUESTS && profileType !== ProfileType.INVITATIONS) return null;
  // This line has a press handler of its own, which opens the list of mutual friends instead of
  // what the row opens.
  return (
    <MyTextXsGray
      autolink={false}
      numberOfLines={1}
      onPress={() => navigate(ScreenConstant.MUTUAL_FRIEND_LIST, { userId: getUserId(profile) })}
    >
      {t('title_friend_list_mutual_friend').format(countMutualFriends(profile))}
    </MyTextXsGray>
  );
}

function Texts(props: FriendRowProps) {
  const { profile, isSearching, textSearch } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  const name = getFriendshipName(profile);
  const ownName = profile.user?.name;
  // The cast only satisfies the type checker and converts nothing. Without a friendship the value
  // is undefined and the line with the date is dropped.
  const since = profile.friendship?.created_at as string | undefined;
  // The account's own name needs four things to show: a search going on, a friendship, a name that
  // isn't empty, and a difference from the name already shown. Otherwise one person would be named
  // twice.
  return (
    <>
      <View style={styles.names}>
        {isOwnRow(profile) && <MeTag />}
        <MyTextMedium
          markup={replaceWithBackground(name, textSearch)}
          colorHighlight={color.primary}
          backgroundColorHighlight="transparent"
          numberOfLines={1}
          style={styles.name}
        />
        {isSearching && profile.friendship && ownName && ownName !== name ? (
          <MyTextXs autolink={false} numberOfLines={1} style={styles.name}>
            {t('title_vemo_chat_item_name').format(ownName)}
          </MyTextXs>
        ) : null}
      </View>
      <SecondLine {...props} />
      {since ? (
        <MyTextXxsGray autolink={false} numberOfLines={1}>
          {t('title_friend_list_added_time').format(formatDateMMDDYYYY(since))}
        </MyTextXxsGray>
      ) : null}
    </>
  );
}

/** What can be done at once with somebody who stands in this relationship. */
function RowButtons({ profile, profileType, screenType, ...props }: FriendRowProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Has to stay above the early return for the own row below, since hooks must be called in the
  // same order on every render.
  const openRelationshipSheet = useRelationshipSheet();
  const name = getFriendshipName(profile);
  // Adds the person's name to a button's label, because a list repeats the same buttons in row
  // after row.
  const labelled = (text: string) => `${text}: ${name}`;
  // A member's record names the chat that both are in.
  const person = screenType ? { ...profile, group_id: undefined } : profile;

  // Built once up front because two cases use it: the own row and a friend's row. It opens the
  // chat with person, the copy without the group's id, while the other buttons work on the
  // untouched profile.
  const chat = (
    <RoundButton
      label={labelled(t('btn_member_profile_send_message'))}
      icon={<MessageCircle size={ICON} color={color.primary} />}
      background={color.primaryLight}
      onPress={() => openChatWith(person)}
    />
  );
  // Comes before the switch, so the own row offers the chat and nothing else, whatever profileType
  // says.
  if (isOwnRow(profile)) return chat;
  switch (profileType) {
    // Up to three buttons: the relationship's label, the chat if it was asked for, and a call. A
    // friend without a relationship icon gets a grey tag in its place, so the sheet can still be
    // opened.
    case ProfileType.FRIEND:
      return (
        <>
          <MyIconButton
            aria-label={labelled(t('title_profile_relationship_classification'))}
            icon={
              getRelationshipIcon(getLabels(profile), 18) ?? <Tag size={normalize(18)} color={color.interface[60]} />
            }
            style={styles.label}
            onPress={() => openRelationshipSheet(profile)}
          />
          {props.needShowChat && chat}
          <RoundButton
            label={labelled(t('btn_member_profile_phone_call'))}
            icon={<Phone size={ICON} color={color.primary} />}
            background={color.primaryLight}
            onPress={() => callPerson(profile)}
          />
        </>
      );
    // A request that the signed-in person sent can only be withdrawn.
    case ProfileType.MY_REQUESTS:
      return (
        <RoundButton
          label={labelled(t('btn_member_profile_cancel_add_friend'))}
          icon={<X size={ICON} color={color.text[80]} />}
          background={color.interface[20]}
          onPress={props.onCancelRequestFriend}
        />
      );
    // A request that came in is accepted or turned down. The filled primary colour sets accepting
    // apart from the grey refusal.
    case ProfileType.INVITATIONS:
      return (
        <>
          <RoundButton
            label={labelled(t('btn_member_profile_accept'))}
            icon={<Check size={ICON} color={color.primaryContrast} />}
            background={color.primary}
            onPress={props.onAcceptRequestAddFriend}
          />
          <RoundButton
            label={labelled(t('btn_member_profile_cancel'))}
            icon={<X size={ICON} color={color.text[80]} />}
            background={color.interface[20]}
            onPress={props.onRejectRequestAddFriend}
          />
        </>
      );
    case ProfileType.BLOCK:
      return <MyPrimaryTextButton title={t('title_friend_list_unblock')} onPress={props.onUnBlockFriend} />;
    // A type that has no case here gets no buttons.
    default:
      return null;
  }
}

/** Offers a friend request to a chat's member whom the person doesn't know yet. */
function AddButton({ profile }: { profile: RowPerson }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { addFriendRequest } = useAddFriend();
  // The hook decides whether the button is offered at first; its setter is used below to take the
  // button away once a request has been sent.
  const { showAddFriendIcon, setShowAddFriendIcon } = useCheckRequestFriendById(profile);
  if (!showAddFriendIcon) return null;
  // The icon is hidden only after the request has resolved. If it rejects, the setter isn't
  // reached and the button stays for another try.
  const add = async () => {
    await addFriendRequest({ uid: getUserId(profile), source: 'PHONE' });
    setShowAddFriendIcon(false);
  };
  return (
    <RoundButton
      label={`${t('label_member_add_friend')}: ${getFriendshipName(profile)}`}
      icon={<UserRoundPlus size={ICON} color={color.primary} />}
      background={color.primaryLight}
      onPress={() => void add()}
    />
  );
}

/** The one row in which lists show a person. */
export function FriendListItemTypeComponent(props: FriendRowProps) {
  const { profile, profileType, screenType, onPress } = props;
  // Compares with one particular value, whereas RowButtons drops the group's id for any screenType
  // that is set.
  const isMember = screenType === ScreenTypeFriendList.CHAT_MEMBERS;
  // The own row gets its buttons even without a profileType, as members of a chat may have none.
  // AddButton is mounted for members alone, so its check for an existing request doesn't run in
  // other lists.
  return (
    <PersonRow
      picture={getUserAvatar(profile.user)}
      mark={isMember ? getMemberRoleIcon(profile.role) : <CardButton profile={profile} />}
      texts={<Texts {...props} />}
      onPress={onPress ?? (() => openProfile(profile))}
    >
      {(profileType || isOwnRow(profile)) && <RowButtons {...props} />}
      {isMember && <AddButton profile={profile} />}
    </PersonRow>
  );
}

/**
 * The card button's radius is half its side, which makes it a circle, and its border takes the
 * background's colour so that it stands out from what lies beneath.
 */
const styles = StyleSheet.create({
  names: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  name: { flexShrink: 1 },
  label: { ...globalStyles.center, width: normalize(28), height: normalize(36) },
  card: {
    ...globalStyles.center,
    width: normalize(20),
    height: normalize(20),
    borderRadius: normalize(10),
    borderWidth: 1,
  },
});
