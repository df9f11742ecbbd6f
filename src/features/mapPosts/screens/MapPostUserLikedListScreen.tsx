import type { ScrollViewProps } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { FooterLoading, HomeLoading } from '@/core/ui/lists/screenStates';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';
import { MyAvatarUser } from '@/features/posts/components/MyAvatarUser';
import { useFetchUserLikedList } from '../hooks/useFetchUserLikedList';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_POST_USER_LIKED_LIST_SCREEN]: { postId: string };
  }
}

function Likers({ postId }: { postId: string }) {
  const { t } = useTranslation();
  const likers = useFetchUserLikedList(postId);
  const refresh = () => void likers.refresh();
  const instead = () => {
    if (likers.isLoading) return <HomeLoading />;
    return likers.hasFailed ? <FailedRequest message={likers.error} onRetry={refresh} /> : <EmptyScreen />;
  };
  // Who comes back from a profile sees the likers of now.
  useFocusEffectFetchApi(() => !likers.isLoading && refresh(), []);
  return (
    <TitledScreen title={t('title_map_post_user_liked_list')}>
      <MyList
        data={likers.items}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <MyAvatarUser item={item} />}
        empty={instead()}
        onEndReached={() => void likers.loadMore()}
        refreshControl={
          (<Refresher refreshing={likers.isRefreshing} onRefresh={refresh} />) as ScrollViewProps['refreshControl']
        }
        ListFooterComponent={<FooterLoading isLoading={likers.isLoadingMore} />}
      />
    </TitledScreen>
  );
}

/** Who likes a map post. */
export function MapPostUserLikedListScreen() {
  const params = useRouteParams(ScreenConstant.MAP_POST_USER_LIKED_LIST_SCREEN, 'postId');
  return params && <Likers key={params.postId} postId={params.postId} />;
}
