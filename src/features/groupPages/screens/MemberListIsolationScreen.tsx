/*
 * Lists the isolated members of a chat and lets the person lift the isolation of one after
 * confirming. The list lives in useMemberIsolation, which IsolatedMembers asks to load when it
 * mounts and again after a change. The outer screen reads groupId from the route and wraps the
 * list in ChatPage.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { fetchGroupDetail } from '@/features/chat/data/groups/fetchGroups';
import { getNameDisplay } from '@/features/chat/functions/names';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { confirm } from '@/features/groups/data/confirm';
import { useMemberIsolation } from '../hooks/useMemberIsolation';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MEMBER_LIST_ISOLATION_SCREEN]: { groupId: string };
  }
}

function IsolatedMembers({ groupId: group_id }: { groupId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { memberIsolatons, listMemberIsolation, updateMemberIsolation } = useMemberIsolation();
  // As an effect event, the loader can be called from the effect without being one of its
  // dependencies. A new function from the hook on a later render therefore doesn't start another
  // request.
  const fetchShown = useEffectEvent(listMemberIsolation);
  // Loads on mount and whenever the group changes. void drops the promise, because React would
  // take a returned value for a cleanup function.
  useEffect(() => void fetchShown({ group_id }), [group_id]);

  // The row passes member_id, or profile_id when member_id is missing or empty, or an empty string
  // when neither is there. Nothing is sent until the person confirms.
  const cancelIsolationMember = (user_id: string) =>
    confirm({ title: 'title_member_list_isolated_confirm', message: 'title_member_list_isolated_cancel' }, async () => {
      await updateMemberIsolation({ group_id, user_id, is_isolated: false });
      // Must wait for the update, or the answer could still contain the member who was just
      // released.
      await listMemberIsolation({ group_id });
      // Refreshes the chat's own details too, since the list above is separate data. A rejected
      // step skips the ones after it.
      await fetchGroupDetail(group_id);
    });

  return (
    <TitledScreen title={t('title_chat_group_name_isolation_member')}>
      <MyTextXs style={[styles.notice, { backgroundColor: color.accents.secondaryTertiaryLight }]}>
        {t('title_role_anonymous')}
      </MyTextXs>
      <MyPagedList
        data={memberIsolatons}
        ItemSeparatorComponent={MyDivider}
        renderItem={({ item }) => (
          <View style={styles.row}>
            <MyAvatar source={getUserAvatar(item.user)} />
            <MyTextSm autolink={false} numberOfLines={1} style={styles.name}>
              {getNameDisplay(item)}
            </MyTextSm>
            <MyPrimaryTextButton
              title={t('btn_cancel_member_list_isolated')}
              styleTitle={{ color: color.primary }}
              onPress={() => cancelIsolationMember(item.member_id || (item.profile_id ?? ''))}
            />
          </View>
        )}
      />
    </TitledScreen>
  );
}

/** The members whose messages only admins see. */
export function MemberListIsolationScreen() {
  // params can be falsy, and then nothing is rendered; the components below can rely on having a
  // groupId.
  const params = useRouteParams(ScreenConstant.MEMBER_LIST_ISOLATION_SCREEN, 'groupId');
  return (
    params && (
      <ChatPage groupId={params.groupId}>
        <IsolatedMembers groupId={params.groupId} />
      </ChatPage>
    )
  );
}

const styles = StyleSheet.create({
  notice: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xsm,
  },
  name: { flex: 1 },
});
