/*
 * Draws the top of a chat room in one of two modes, chosen by the caller through isSearching.
 * While reading, it shows the room's title with its buttons, then the banner of a planner item and
 * the pinned message. While searching, it shows a title bar with a way out and the search field.
 * The switch unmounts the other mode, so anything that must outlast it, such as the search key,
 * lives outside these components. The caller's notice stays below in both modes.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import Pencil from 'lucide-react-native/icons/pencil';
import Search from 'lucide-react-native/icons/search';
import Store from 'lucide-react-native/icons/store';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { HeaderSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatNumber } from '@/core/utils/number';
import { isGroupMySelf, isPersonalGroup, isVereriziGroup } from '@/features/chat/functions/groupKind';
import { getGroupNameDisplay } from '@/features/chat/functions/names';
import { useChatGroup, useChatSearch, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { getRelationshipIcon } from '@/features/friends/components/relationshipOption';
import { getLabels } from '@/features/friends/functions/rowPerson';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { AvatarGroup } from '@/features/groups/components/AvatarGroup';
import { useMessage } from '@/features/messages/hooks/useMessage';
import { useEvent } from '@/features/planner/hooks/useEvent';
import { isShowShoppingMall, openShoppingMall } from '@/features/shoppingMall/data/shoppingMall';
import { getPlannerItem } from '../../functions/groupData';
import { useSharedMembers } from '../../hooks/useSharedMembers';
import { ChatSearchMessageComponent } from './ChatSearchMessageComponent';
import { ChatVereriziEventComponent } from './ChatVereriziEventComponent';
import { PinnedItemComponent } from './PinnedItemComponent';

/**
 * The label is a text key that is translated here and read aloud, as the button shows an icon
 * alone. The press is wrapped so that the handler gets no event: goBack, for one, is passed in
 * directly and would otherwise receive it as an argument.
 */
function HeaderButton({ icon: Icon, label, onPress }: { icon: typeof Search; label: TextKey; onPress: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyTouchableOpacity aria-label={t(label)} onPress={() => onPress()} style={styles.button}>
      <Icon size={normalize(22)} color={color.text[100]} />
    </MyTouchableOpacity>
  );
}

/** How the person has labelled the other member of a personal chat. */
function Relationship({ groupId }: { groupId: string }) {
  // Takes the first member who isn't the user, which fits a chat of two. Until the members are
  // known there is none.
  const other = useSharedMembers(groupId).find(({ member_id }) => !isMe(member_id));
  // Hooks can't be skipped, so an empty id stands in while the other member is unknown. The labels
  // of the profile go before the relationship stored with the member.
  const { profile } = useProfile(other?.member_id ?? '', false);
  // A back-end may say only in the list of friends how they are labelled, and here that they are friends.
  return getRelationshipIcon((profile && getLabels(profile)) || other?.friend_ship.relationship);
}

/**
 * The reading mode puts together what the room's group carries with what the message and planner
 * hooks know. In a room with oneself a back button takes the place of the avatar and an edit
 * button is added. The member count is left out of personal chats, and also when it is missing or
 * 0.
 */
function ReadingHeader({ onPressSearch }: { onPressSearch: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { groupId } = useChatStatic();
  const { group } = useChatGroup();
  // The pinned message's id is also the key of PinnedItemComponent below, so a newly pinned
  // message mounts a new component and no state of the previous pin carries over.
  const pinned = useMessage(groupId, group?.pinned_message_id);
  // The group carries a copy of its planner item. It is read for this kind of room alone, and
  // gives useEvent the id to look up.
  const carried = isVereriziGroup(group) ? getPlannerItem(group) : undefined;
  // The looked-up event wins, and the group's copy fills in while there is none, so the title and
  // the banner can show at once. If neither has a title, the heading falls back to the group's
  // display name.
  const plannerItem = useEvent(carried?.id ?? undefined).eventDetail ?? carried;
  const isMemo = isGroupMySelf(group);

  return (
    <>
      <View style={[styles.bar, isMemo && styles.withBack, { borderColor: color.interface[30] }]}>
        {isMemo ? (
          <HeaderButton icon={ArrowLeft} label="label_app_back" onPress={goBack} />
        ) : (
          <AvatarGroup group={group} size={normalize(32)} />
        )}
        <View style={styles.titleBlock}>
          <View style={styles.title}>
            <MyTextBold autolink={false} role="heading" numberOfLines={1} style={styles.name}>
              {plannerItem?.title || (group && getGroupNameDisplay(group))}
            </MyTextBold>
            {isPersonalGroup(group) && <Relationship groupId={groupId} />}
          </View>
          {!isPersonalGroup(group) && !!group?.total_members && (
            <MyTextXsGray numberOfLines={1}>
              {t('title_chat_member_in_group_count').format(formatNumber(group.total_members))}
            </MyTextXsGray>
          )}
        </View>
        {isMemo && (
          <HeaderButton
            icon={Pencil}
            label="btn_app_edit"
            // The form that made the memo may still lie beneath, and `navigate` would go back to it.
            onPress={() => push(ScreenConstant.CREATE_MEMO_SCREEN, { groupId })}
          />
        )}
        <HeaderButton icon={Search} label="title_chat_option_screen_search" onPress={onPressSearch} />
        {isShowShoppingMall(group?.shopping_mall) && (
          <HeaderButton
            icon={Store}
            label="label_chat_shopping_mall"
            onPress={() => void openShoppingMall(group?.shopping_mall)}
          />
        )}
      </View>
      <ChatVereriziEventComponent event={plannerItem} />
      <PinnedItemComponent key={pinned?.message_id} groupId={groupId} messagePined={pinned} />
    </>
  );
}

/**
 * The search mode. Its title bar leads back to reading, and the field below it works on the same
 * search key through useChatSearch.
 */
function SearchHeader({ handleStopSearch }: { handleStopSearch: () => void }) {
  const { t } = useTranslation();
  const { setSearchKey } = useChatSearch();
  // The key is cleared as well as the mode left, because it is not held in this component and
  // would outlive it. Without that, the next search would start with the old text.
  const leave = () => {
    setSearchKey('');
    handleStopSearch();
  };
  return (
    <>
      <MyHeader title={t('title_chat_option_screen_search')} showTitleIcon={false} onLeftPress={leave} />
      <ChatSearchMessageComponent />
    </>
  );
}

/**
 * The caller holds the mode: the header reports a press on search or on back through the two
 * callbacks, and changes when isSearching does.
 */
interface ChatHeaderProps {
  isSearching: boolean;
  onPressSearch: () => void;
  handleStopSearch: () => void;
  /** A notice at the header's foot, where the customer panel can't cover it. */
  children?: ReactNode;
}

/** The room's name with the bars below it, or the search. */
export function ChatHeader({ isSearching, onPressSearch, handleStopSearch, children }: ChatHeaderProps) {
  const { color } = useTheme();
  return (
    <View style={[styles.header, { backgroundColor: color.background.primary }]}>
      {isSearching ? (
        <SearchHeader handleStopSearch={handleStopSearch} />
      ) : (
        <ReadingHeader onPressSearch={onPressSearch} />
      )}
      {children}
    </View>
  );
}

/**
 * The name may shrink, so that a long one is cut short and leaves room for the relationship icon
 * beside it. A bar that starts with a button gets less padding, since the 40 wide button already
 * has space around its icon.
 */
const styles = StyleSheet.create({
  // The customer panel and the hidden pin reach down over the list.
  header: { zIndex: 1, borderTopStartRadius: normalize(20), borderTopEndRadius: normalize(20) },
  bar: {
    height: HeaderSize,
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: Spacing.md,
    paddingEnd: Spacing.xxs,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  withBack: { paddingStart: Spacing.xxs },
  titleBlock: { flex: 1, marginStart: Spacing.xs },
  title: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  name: { flexShrink: 1, lineHeight: normalize(22), marginTop: 0, paddingBottom: 0 },
  button: { ...globalStyles.center, width: normalize(40), height: normalize(40) },
});
