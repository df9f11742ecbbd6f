/*
 * Shows one group member: an introduction on top, and below it three pages with their messages,
 * their media and their events. The route's two ids select the member, and a single page index
 * drives both the tab buttons and the pager. A member who is no longer found is looked up as a
 * former one, so the introduction can still show a name. In open chats a separate profile is
 * fetched as well, and its arrival takes the member buttons out of the header.
 */
import Images from 'lucide-react-native/icons/images';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Newspaper from 'lucide-react-native/icons/newspaper';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyContainer, MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { LazyPagerView } from '@/core/ui/lazy/LazyPagerView';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextAccent, MyTextBold, MyTextMediumSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatPhone } from '@/core/utils/phone';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { ChatProvider } from '@/features/chat/components/ChatProvider';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { isOpenChatGroup } from '@/features/chat/functions/groupKind';
import { getNameDisplay } from '@/features/chat/functions/names';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { useGroupMember } from '@/features/chat/hooks/useMembers';
import { useMentioned } from '@/features/chat/hooks/useMentioned';
import { MemberAvatar } from '@/features/friends/components/MemberAvatar';
import { getMemberRelation } from '@/features/friends/functions/getMemberRelation';
import { useFetchDetailAnonymousProfile } from '@/features/friends/hooks/useFetchDetailAnonymousProfile';
import { MemberButtons } from '@/features/groupPages/components/MemberButtons';
import { MemberMediaFileLinkComponent } from '@/features/groupPages/components/MemberMediaFileLinkComponent';
import { openMemberProfile } from '@/features/groupPages/data/openMemberProfile';
import { ProfileType } from '@/features/people/constants/profileType';
import { EventListComponent } from '@/features/posts/components/EventListComponent';
import { openProfileOf } from '@/features/posts/data/openProfileOf';
import { MessageList } from '../components/MessageList';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** `userId` is the member's id in the group. */
    [ScreenConstant.CHAT_MEMBER_OPTION_SCREEN]: { groupId: string; userId: string };
  }
}

/**
 * The position in this array is the page number, so the order must match the order of the pager's
 * children: index 1 is the media button and has to meet the media component. Titles serve as React
 * keys too and must stay distinct.
 */
const pages = [
  { title: 'btn_chat_member_option_store_message', icon: MessageCircle },
  { title: 'btn_chat_member_option_store_media', icon: Images },
  { title: 'btn_chat_member_option_store_event', icon: Newspaper },
] as const;

/**
 * Holds no state of its own: the selected index comes in as `page`, and a press or the space key
 * hands the new one to `onSelect`.
 */
function PageButtons({ page, onSelect }: { page: number; onSelect: (page: number) => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View role="tablist" style={styles.buttons}>
      {pages.map(({ title, icon: Icon }, index) => {
        // The icon and the label share this colour, which has to stand out against the button's
        // fill. Both depend on the same comparison and should change together.
        const tint = index === page ? color.primaryContrast : color.text[80];
        return (
          <MyTouchableOpacity
            key={title}
            role="tab"
            aria-selected={index === page}
            onPress={() => onSelect(index)}
            {...spaceKey(() => onSelect(index))}
            style={[styles.button, { backgroundColor: index === page ? color.primary : color.interface[20] }]}
          >
            <Icon size={normalize(18)} color={tint} />
            <MyTextMediumSm numberOfLines={1} style={{ color: tint, flexShrink: 1 }}>
              {t(title)}
            </MyTextMediumSm>
          </MyTouchableOpacity>
        );
      })}
    </View>
  );
}

/**
 * `member` has three states: `undefined` while there is no answer yet, `null` when the group has
 * no such member, and otherwise the member. Only `null` starts the search for a former member.
 * Before the answer the heading holds a single space, which keeps its line in the layout without
 * showing a wrong name.
 */
function Introduction({ member, userId }: { member: GroupMember | null | undefined; userId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const phone = formatPhone(member?.user?.phone);
  // Whoever has taken another profile since is no member under this one.
  const former = useMentioned(member === null ? [userId] : [], [])?.[0];
  // A former member has only a user, so it is wrapped in the shape of a member without a role,
  // which the avatar and `getNameDisplay` can take. If nobody is found either, the name is made
  // from an empty object.
  const shown = member ?? (former && { role: null, user: former });
  // Stays `undefined` until a former member is found, rather than being a function that would have
  // nobody to open.
  const openFormer = former && (() => openProfileOf(former, []));
  // A present member opens through the group's own route, a former one through the general
  // profile. With neither, both touchables get no handler.
  const handleClickProfile = member ? () => openMemberProfile(member) : openFormer;
  // The avatar is hidden from screen readers and keyboard focus because the text button below
  // performs the same action, and it would otherwise be met twice.
  return (
    <View style={styles.introduction}>
      <MyTouchableOpacity aria-hidden focusable={false} onPress={handleClickProfile}>
        <MemberAvatar member={shown} size={normalize(80)} />
      </MyTouchableOpacity>
      <MyTextBold role="heading" autolink={false} numberOfLines={2} style={styles.name}>
        {member === undefined ? ' ' : getNameDisplay(shown ?? {})}
      </MyTextBold>
      {phone ? <MyTextSmGray autolink={false}>{phone}</MyTextSmGray> : null}
      <MyPrimaryTextButton
        title={t('title_chat_group_member_watch_profile')}
        styleTitle={{ color: color.primary, textDecorationLine: 'underline' }}
        onPress={handleClickProfile}
      />
      {member && getMemberRelation(member) === ProfileType.BLOCK && (
        <MyTextAccent style={styles.blocked}>{t('title_user_blocked')}</MyTextAccent>
      )}
    </View>
  );
}

/**
 * Relies on being mounted anew for another member: the page index and the fetched profile are
 * local state that nothing here resets.
 */
function MemberPage({ groupId, userId }: { groupId: string; userId: string }) {
  const { color } = useTheme();
  const group = useGroup(groupId);
  const member = useGroupMember(groupId, userId);
  // The pager only receives this position and has no callback to report one, so the tab buttons
  // are the only way to change it.
  const [page, setPage] = useState(0);

  const { anonymousProfile, fetchDetailAnonymousProfile } = useFetchDetailAnonymousProfile();
  // Set only in an open chat, and only if the member's user isn't marked as default. While the
  // member loads, the optional chain ends in `undefined` and nothing is fetched.
  const profileId = isOpenChatGroup(group) && !member?.user?.is_default ? member?.profile_id : undefined;
  // An effect event stays out of the dependency list, so a new function identity on a later render
  // doesn't fetch the same profile again.
  const fetchShown = useEffectEvent(fetchDetailAnonymousProfile);
  // Runs once for each new `profileId`, not for other changes of the member, such as a new name.
  useEffect(() => {
    if (profileId) void fetchShown({ id: profileId });
  }, [profileId]);

  // The header's buttons need both the group and the member. The `!!` turns missing values into
  // `false`, so the prop receives an element or a boolean. The message page has a `ChatProvider`
  // of its own, as the list depends on that context.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        hideLine
        hideRightComponent
        titleCustomComponent={
          !!group && !!member && !anonymousProfile && <MemberButtons group={group} member={member} />
        }
      />
      <Introduction member={member} userId={userId} />
      <MyDivider />
      <PageButtons page={page} onSelect={setPage} />
      <LazyPagerView position={page}>
        <MyContainer style={{ backgroundColor: color.chat.background }}>
          <ChatProvider>
            <MessageList isGroupMessages={false} />
          </ChatProvider>
        </MyContainer>
        <MemberMediaFileLinkComponent groupId={groupId} memberId={userId} />
        <EventListComponent group={group} groupId={groupId} sortByUserId={userId} />
      </LazyPagerView>
    </MySafeAreaView>
  );
}

/** One member of a group, and what they have written and shared there. */
export function ChatMemberOptionScreen() {
  // Without params the screen renders nothing. The key joins both ids, so another member or group
  // starts a fresh page. The space keeps pairs apart: groups "1" and "12" with members "23" and
  // "3" would otherwise both give "123".
  const params = useRouteParams(ScreenConstant.CHAT_MEMBER_OPTION_SCREEN, 'groupId', 'userId');
  return (
    params && (
      <ChatPage groupId={params.groupId}>
        <MemberPage key={`${params.groupId} ${params.userId}`} {...params} />
      </ChatPage>
    )
  );
}

/**
 * The buttons grow and shrink from the width of their labels, so a longer title gets more room. A
 * radius of 18 is half the height of 36, which rounds the ends fully.
 */
const styles = StyleSheet.create({
  introduction: { alignItems: 'center', gap: Spacing.xxs, paddingHorizontal: Spacing.md, paddingBottom: Spacing.md },
  name: { marginTop: Spacing.xxs, fontSize: FontSizes.lg, textAlign: 'center' },
  blocked: { fontSize: FontSizes.sm },
  buttons: { flexDirection: 'row', gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  button: {
    ...globalStyles.center,
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    gap: Spacing.xls,
    height: normalize(36),
    paddingHorizontal: Spacing.xxs,
    borderRadius: normalize(18),
  },
});
