/*
 * Lists the people who liked a post. They come complete with the route and aren't fetched here, so
 * the list shows what the caller had when it opened the screen.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { UserRecord } from '@/core/network/answers/profiles';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyList } from '@/core/ui/lists/MyList';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { MyAvatarUser } from '../components/MyAvatarUser';

/**
 * Both parameters are optional, so the page has to render without a group and without any likers.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.POST_LIKER_LIST_SCREEN]: { liker?: readonly UserRecord[]; groupId?: string };
  }
}

export function PostLikerListScreen() {
  const { t } = useTranslation();
  const { liker, groupId } = useRouteParams(ScreenConstant.POST_LIKER_LIST_SCREEN);
  // Read once here and passed to each row, so that the rows don't each look up the group's
  // members.
  const members = useMembers(groupId);
  return (
    <ChatPage groupId={groupId}>
      <TitledScreen title={t('title_liker_post_list')}>
        <MyList
          data={liker}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => <MyAvatarUser item={item} members={members} />}
        />
      </TitledScreen>
    </ChatPage>
  );
}
