import type { ScrollViewProps } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyKeyboardAvoidingViewWithoutScroll } from '@/core/ui/layout/formBodies';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { FooterLoading, HomeLoading } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { usePost } from '@/features/map/hooks/usePost';
import { HeaderedPage } from '@/features/posts/components/HeaderedPage';
import { MoreButton } from '@/features/posts/components/MoreButton';
import { InputCommentComponent } from '../components/InputCommentComponent';
import { PostCommentItem } from '../components/PostCommentItem';
import { PostInFull } from '../components/PostInFull';
import { openPostMenu } from '../data/openPostMenu';
import { useCommentList } from '../hooks/useComments';
import { useNewComments } from '../hooks/useNewComments';
import { usePostThread } from '../hooks/usePostThread';

interface MapPostDetailParams {
  postId: string;
  /** The picture to begin with. */
  currentId?: string;
  /** The post's id: it is one page, whichever picture it begins with. */
  key?: string;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_POST_DETAIL_SCREEN]: MapPostDetailParams;
  }
}

function MapPostDetail({ postId, currentId }: MapPostDetailParams) {
  const { t } = useTranslation();
  const post = usePost(postId);
  const commentIds = useCommentList(postId);
  const thread = usePostThread(postId);
  useNewComments(postId);
  const refresh = () => void thread.refresh();
  // A like leaves a part of a post that hasn't come yet. One without pictures may lack the list of them.
  const isWhole = post && (post.files !== undefined || !(thread.isLoading || thread.hasFailed));

  const instead = () => {
    if (thread.hasFailed) return <FailedRequest message={thread.error} onRetry={refresh} />;
    if (thread.isLoading) return <HomeLoading />;
    // Somebody else may delete it while it is open.
    return post ? undefined : <FailedRequest message={t('title_deleted_post')} />;
  };
  const refresher = <Refresher refreshing={thread.isRefreshing} onRefresh={refresh} />;
  return (
    <HeaderedPage
      title={t('title_album_post_detail')}
      buttons={post && <MoreButton onPress={() => openPostMenu(post, goBack)} />}
    >
      <MyKeyboardAvoidingViewWithoutScroll>
        <MyList
          data={commentIds ?? []}
          keyExtractor={id => id}
          // The row of a deleted comment would be given to one further down, and take the focus there.
          renderItem={({ item }) => <PostCommentItem key={item} needSpacing postId={postId} commentId={item} />}
          // A header that changes its identity would be mounted anew, and its carousel begin again.
          ListHeaderComponent={isWhole ? <PostInFull post={post} currentId={currentId} /> : undefined}
          ListHeaderComponentStyle={{ marginHorizontal: -Spacing.md }}
          contentContainerStyle={{ flexGrow: 1, paddingHorizontal: Spacing.md, paddingBottom: Spacing.md }}
          empty={instead()}
          onEndReached={() => void thread.loadMore()}
          refreshControl={refresher as ScrollViewProps['refreshControl']}
          ListFooterComponent={<FooterLoading isLoading={thread.isLoadingMore} />}
        />
        {post && <InputCommentComponent postId={postId} />}
      </MyKeyboardAvoidingViewWithoutScroll>
    </HeaderedPage>
  );
}

export function MapPostDetailScreen() {
  const params = useRouteParams(ScreenConstant.MAP_POST_DETAIL_SCREEN, 'postId');
  return params && <MapPostDetail key={params.postId} {...params} />;
}
