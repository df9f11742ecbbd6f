/*
 * Lists a group's stored posts as cards, with an optional cover and category row scrolling along
 * above them. The posts come from `useEvents`, which is asked for more as the end comes near.
 * Changes in the group's event messages don't touch the list directly but lead to a call of
 * `followPosts`. What an empty list says is settled only once the stored posts have been read, and
 * then depends on fetching, failure and search in that order.
 */
import Camera from 'lucide-react-native/icons/camera';
import { useEffect, useEffectEvent } from 'react';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { EventModel } from '@/core/storage/tables/posts';
import { MyAddButton } from '@/core/ui/buttons/bottomButtons';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { globalStyles } from '@/core/ui/globalStyles';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList } from '@/core/ui/lists/MyList';
import { FooterLoading } from '@/core/ui/lists/screenStates';
import { emptyPictures } from '@/core/ui/pictures/emptyPictures';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useNews } from '@/core/ui/useNews';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { BANNER_HEIGHT } from '@/features/chat/components/roomSizes';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { ALL_CATEGORY } from '@/features/chat/constants/postCategories';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { changedSince, useMessageNews } from '@/features/chat/hooks/useMessageNews';
import { CoverPicture } from '@/features/groupPages/components/CoverPicture';
import { RoundIconButton } from '@/features/groupPages/components/RoundIconButton';
import { followPosts } from '../data/fetchPosts';
import { getImages } from '../functions/postDisplay';
import { useEvents } from '../hooks/useEvents';
import { useFeedSwipe } from '../hooks/useFeedSwipe';
import { useIsGroupClosed } from '../hooks/useIsGroupClosed';
import { EventListItem } from './EventListItem';

/**
 * `Cover` and `EmptyFeed` receive these props unchanged, so whatever is added here reaches them as
 * well.
 */
interface EventListProps {
  groupId: string;
  group?: DraftGroup;
  /** A category's id, or "ALL". */
  category?: string;
  /**
   * Filters the posts whether or not `isSearch` is set. That flag only governs the empty states
   * and the announcement of results.
   */
  textSearch?: string;
  isSearch?: boolean;
  needShowCover?: boolean;
  /**
   * The camera button needs this as well as `isOwner`; with only one of them the cover can't be
   * changed.
   */
  onChooseCover?: () => void;
  isOwner?: boolean;
  /** An empty list shows a spinner instead of saying that there are no posts. */
  isFetching?: boolean;
  /** Given after a failed fetch. An empty list offers it then. */
  onRetry?: () => void;
  /** Called when the first stored posts have been read and rendered, also if there are none. */
  onRead?: () => void;
  /** Rendered above the posts, below the cover. */
  renderCategory?: () => ReactNode;
  /** Lists only this member's posts. Any of the member's ids will do. */
  sortByUserId?: string;
}

/** A card is recycled only for one of its kind, so scrolling doesn't mount and unmount thumbnails. */
const getCardType = (post: EventModel) => (getImages(post)[0]?.url ? 'picture' : 'text');

function Cover({ group, isOwner, onChooseCover }: EventListProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.cover}>
      <CoverPicture source={getThumbnailUrl(group?.cover)} />
      {isOwner && onChooseCover && (
        <RoundIconButton
          icon={Camera}
          label={t('label_group_change_cover')}
          style={styles.coverButton}
          onPress={onChooseCover}
        />
      )}
    </View>
  );
}

function EmptyFeed({ groupId, group, isFetching, onRetry, isSearch, sortByUserId }: EventListProps) {
  const { t } = useTranslation();
  const isClosed = useIsGroupClosed(group);
  // The order matters. While a retry is running, `onRetry` may still be given, and the spinner has
  // to win over the failure. A failure in turn wins over the search screen, which would otherwise
  // claim that nothing matches.
  if (isFetching) return <FooterLoading isLoading />;
  if (onRetry) return <FailedRequest onRetry={onRetry} />;
  if (isSearch) return <EmptyScreen type={EmptyScreenType.SEARCH} />;
  // The invitation to write a post is left out in a closed group, and also when the list is
  // limited to one member, where the missing posts are those of that member.
  return (
    <View style={styles.empty}>
      <emptyPictures.franchisePosts />
      <MyTextBold>{t('title_newfeeds_empty')}</MyTextBold>
      {!isClosed && !sortByUserId && (
        <>
          <MyTextSmGray>{t('title_newfeeds_empty_suggestion')}</MyTextSmGray>
          <MyAddButton
            title={t('btn_create_newfeeds')}
            style={styles.create}
            onPress={() => navigate(ScreenConstant.CREATE_EVENT_SCREEN, { groupId })}
          />
        </>
      )}
    </View>
  );
}

/** A group's stored posts as cards, newest first. */
export function EventListComponent(props: EventListProps) {
  const { groupId, category = ALL_CATEGORY, textSearch, isSearch, sortByUserId, onRead } = props;
  const members = useMembers(groupId);
  // Matches the given id against both ids that a member carries.
  const only = sortByUserId && members.find(({ id, member_id }) => [id, member_id].includes(sortByUserId));
  // Posts are matched to people by `original_id`, so the id found above is translated. If
  // `sortByUserId` is "m7" and belongs to a member whose user has the `original_id` "u3", the
  // posts of "u3" are listed. Without such a member, or if the member has no `original_id`, the
  // given id is used as it is.
  const creatorId = (only && only.user?.original_id) || sortByUserId;
  const { events, isRead, readMore } = useEvents({ groupId, category, textSearch, creatorId });
  const messages = useMessageNews(groupId, MessageType.EVENT);
  // Only the messages that `changedSince` reports against the known ones are passed on, so a
  // change in one post doesn't follow up all of them.
  useNews([messages], ([known]) => followPosts(groupId, changedSince(known, messages)));
  // The count is withheld until the first read is done, because a 0 before that would pass for a
  // search without results.
  useAnnouncedResults((isSearch && textSearch) || '', isRead ? events.length : undefined);
  // As an effect event it calls the latest `onRead` without being a dependency. If `onRead` itself
  // were one, a parent passing an inline function would be told again after each of its renders.
  const tellRead = useEffectEvent(() => onRead?.());
  useEffect(() => {
    if (isRead) tellRead();
  }, [isRead]);
  const { areaProps, exemptProps } = useFeedSwipe();
  // Has to stay below the hooks: React needs them to run in the same order on every render, and
  // the search text comes and goes while this component is mounted.
  if (isSearch && !textSearch) return <EmptyScreen type={EmptyScreenType.SEARCH} />;

  // Built once per render so that a card finds its author without searching all members. Members
  // without an `original_id` are left out; a post by one of them gets no `member`, and its card
  // falls back to the creator stored with the post.
  const authors = new Map(
    members.flatMap(member => (member.user?.original_id ? [[member.user.original_id, member]] : [])),
  );

  // `authors` goes in as `extraData` because the cards depend on it, and a list doesn't render its
  // rows again for changes outside `data`. The threshold of 2 asks for more posts while about two
  // screens are still left to scroll. `empty` stays undefined until storage was read, so the
  // message about missing posts doesn't flash up first.
  return (
    <View {...areaProps} style={globalStyles.fill}>
      <MyList
        data={events}
        onEndReached={readMore}
        onEndReachedThreshold={2}
        keyExtractor={({ id }) => id}
        getItemType={getCardType}
        extraData={authors}
        ListHeaderComponent={
          <>
            {props.needShowCover && <Cover {...props} />}
            <View {...exemptProps}>{props.renderCategory?.()}</View>
          </>
        }
        empty={isRead ? <EmptyFeed {...props} /> : undefined}
        renderItem={({ item }) => (
          <EventListItem
            groupId={groupId}
            event={item}
            category={category}
            member={authors.get(item.creator_id ?? '')}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { height: BANNER_HEIGHT },
  coverButton: { position: 'absolute', end: Spacing.sm, bottom: Spacing.xsm },
  empty: { alignItems: 'center', gap: Spacing.xs, padding: Spacing.xsl },
  create: { minWidth: normalize(200), marginTop: Spacing.sm },
});
