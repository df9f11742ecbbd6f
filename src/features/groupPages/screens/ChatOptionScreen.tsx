import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { useHeaderAnimation } from '@/core/ui/headers/useHeaderAnimation';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useClearScreen } from '@/core/utils/actions/useClearScreen';
import { useFetchAlbums } from '@/features/albums/hooks/useAlbumOperations';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { keepPullingMessages } from '@/features/chat/data/messages/fetchMessages';
import { isPersonalGroup, isPersonGroup } from '@/features/chat/functions/groupKind';
import { useGroup, type DraftGroup } from '@/features/chat/hooks/useGroup';
import { useGroupFolder } from '@/features/chat/hooks/useGroupFolders';
import { useAdmin, useMembers } from '@/features/chat/hooks/useMembers';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { ActionComponent } from '../components/ActionComponent';
import { AnimatedHeader } from '../components/AnimatedHeader';
import { BottomSettingComponent } from '../components/BottomSettingComponent';
import { CoverPhotoComponent } from '../components/CoverPhotoComponent';
import { GroupInfoComponent } from '../components/GroupInfoComponent';
import { MemberListComponent } from '../components/MemberListComponent';
import { StoredDocumentComponent } from '../components/StoredDocumentComponent';
import { SwipeBack } from '../components/SwipeBack';
import { TabType } from '../constants/TabType';
import { getOtherUserId, getPageFlags } from '../functions/pageFlags';
import { useFetchGroupDetail } from '../hooks/useFetchGroupDetail';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** `userId` and `key` are not read. */
    [ScreenConstant.CHAT_OPTION_SCREEN]: { groupId: string; draftGroup?: DraftGroup; userId?: string; key?: string };
  }
}

interface OptionPageProps {
  groupId: string;
  /** Shown until the chat itself is stored. */
  draftGroup?: DraftGroup;
  onLeave: () => void;
}

function OptionPage({ groupId, draftGroup, onLeave }: OptionPageProps) {
  const stored = useGroup(groupId);
  const group = stored ?? draftGroup;
  const standing = useAdmin(groupId);
  const folder = useGroupFolder(group?.parent_id);
  const members = useMembers(groupId);
  const otherUserId = isPersonalGroup(group) ? getOtherUserId(groupId, members) : undefined;
  // A stranger's profile isn't stored yet, and without it they couldn't be blocked.
  const { profile } = useProfile(otherUserId ?? '', false, true);
  const { animatedValue, onScrollHandler } = useHeaderAnimation();
  const { fetchGroupDetail } = useFetchGroupDetail();
  const { fetchAlbums } = useFetchAlbums();

  const fetchDetail = useEffectEvent(fetchGroupDetail);
  useEffect(() => void fetchDetail(groupId), [groupId]);
  // The server doesn't know a personal chat before its first message.
  const mayBeKnown = !!stored || !isPersonGroup(groupId);
  const fetchShared = useEffectEvent(fetchAlbums);
  useEffect(() => {
    if (!mayBeKnown) return;
    void fetchShared({ group_id: groupId }, false, false);
    // What was shared stands in the messages, and a room that was never opened here has none of them yet.
    void keepPullingMessages(groupId);
  }, [groupId, mayBeKnown]);
  useClearScreen([ScreenConstant.GROUP_MEDIA_FILES_SCREEN]);

  const section = { groupId, group, flags: getPageFlags({ group, folder, profile, ...standing }) };
  return (
    <View style={styles.page}>
      <AnimatedHeader scrollY={animatedValue} group={group} tabIndex={TabType.OPTION} />
      <SwipeBack>
        <Animated.ScrollView showsVerticalScrollIndicator={false} scrollEventThrottle={16} onScroll={onScrollHandler}>
          <CoverPhotoComponent group={group} scrollY={animatedValue} isOwnerGroup={standing.isOwner} />
          <View pointerEvents="box-none" style={styles.sections}>
            <GroupInfoComponent {...section} />
            <StoredDocumentComponent groupId={groupId} />
            <ActionComponent {...section} />
            {mayBeKnown && <MemberListComponent {...section} userId={otherUserId} />}
            <BottomSettingComponent {...section} profile={profile} onLeave={onLeave} />
          </View>
        </Animated.ScrollView>
      </SwipeBack>
    </View>
  );
}

/** The third page of a group, beside its posts and its messages. */
export function ChatOptionScreen() {
  const params = useRouteParams(ScreenConstant.CHAT_OPTION_SCREEN, 'groupId');
  const [isLeaving, setIsLeaving] = useState(false);
  if (!params) return null;
  return (
    // Whoever leaves is told so on the main screen, and until it opens, the page stays as it was.
    <ChatPage groupId={isLeaving ? undefined : params.groupId}>
      <OptionPage {...params} onLeave={() => setIsLeaving(true)} />
    </ChatPage>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F5F6F8' },
  // The sections begin inside the cover, so that the group's picture overlaps it.
  sections: { gap: Spacing.xs, marginTop: normalize(116), marginHorizontal: Spacing.sm, paddingBottom: normalize(200) },
});
