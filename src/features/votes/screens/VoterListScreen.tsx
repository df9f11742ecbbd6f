/*
 * Matches the voter ids from the route against the group's members and lists those found, or shows
 * an empty screen if there are none.
 */
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyList } from '@/core/ui/lists/MyList';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { MyAvatarUser } from '@/features/posts/components/MyAvatarUser';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VOTER_LIST_SCREEN]: { voters?: readonly { id: string }[] | null; groupId?: string; title?: string };
  }
}

/** Those who chose an option and are still in the group. */
export function VoterListScreen() {
  const { voters, groupId, title = '' } = useRouteParams(ScreenConstant.VOTER_LIST_SCREEN);
  const members = useMembers(groupId);
  // Missing or null `voters` give an empty set, and so an empty list.
  const ids = new Set(voters?.map(({ id }) => id));
  // `original_id` goes before `id`: a user with id `a` and original id `b` is found only by `b`.
  // Members without a user drop out, and the order is that of the members, not of the voters.
  const users = members.flatMap(({ user }) => (user && ids.has(user.original_id ?? user.id) ? [user] : []));
  return (
    <ChatPage groupId={groupId}>
      <TitledScreen title={title}>
        <MyList
          data={users}
          keyExtractor={({ id }) => id}
          empty={<EmptyScreen />}
          renderItem={({ item }) => <MyAvatarUser item={item} members={members} />}
        />
      </TitledScreen>
    </ChatPage>
  );
}
