/*
 * Shows one post with its comments and a bar for liking and commenting. The post is read live from
 * the database, fetched on opening, and followed for news, so what is on screen changes as the
 * stored row does. Effects mark it as seen, focus the comment field and fetch again when the row
 * has gone. The bar and the list meet in `useCommentThread`, whose ref is also used to focus the
 * field.
 */
import { useIsFocused } from '@react-navigation/core';
import { useEffect, useEffectEvent, useState } from 'react';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { chatApi } from '@/core/network/services/registry';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { NotLoaded } from '@/core/ui/lists/NotLoaded';
import { useNews } from '@/core/ui/useNews';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { useMayPin } from '@/features/chat/hooks/useMembers';
import { useMessageNews } from '@/features/chat/hooks/useMessageNews';
import { CommentInputComponent } from '../components/CommentInputComponent';
import { CommentListComponent } from '../components/CommentListComponent';
import { EventComponent } from '../components/EventComponent';
import { HeaderedPage } from '../components/HeaderedPage';
import { MoreButton } from '../components/MoreButton';
import { followPost } from '../data/fetchPosts';
import { openPostOptions } from '../data/openPostOptions';
import { useCommentThread } from '../hooks/useCommentThread';
import { useEvent } from '../hooks/useEvent';
import { useDeleteEvent, useSeenEvent, useToggleLike } from '../hooks/useEventOperations';
import { useIsGroupClosed } from '../hooks/useIsGroupClosed';

interface DetailEventParams {
  eventId: string;
  /** The post's own group unless given. */
  groupId?: string;
  /** The comment field takes the focus whenever the screen does. */
  needShowKeyBoard?: boolean;
  /** Advertisements pass these. The screen is the same with them. */
  viewSource?: string;
  needGotoHome?: boolean;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.EVENT_DETAIL_SCREEN]: DetailEventParams;
  }
}

/**
 * In milliseconds. A post left sooner than this is not marked as seen.
 */
const SEEN_AFTER = 500;

function PostDetail({ eventId, needShowKeyBoard, ...params }: DetailEventParams) {
  // `true` fetches the post on opening even when it is already stored.
  const { event, isMissing, hasFailed, onRefresh } = useEvent(eventId, true);
  // Stays undefined until the row has been read, unless the route names the group.
  const groupId = params.groupId ?? event?.group_id ?? undefined;
  // What is stored may be old, so a failed fetch is made up for.
  useNews([useMessageNews(groupId, MessageType.EVENT, eventId), hasFailed], () => followPost(eventId));
  const group = useGroup(groupId);
  const isClosed = useIsGroupClosed(group);
  const isFocused = useIsFocused();
  const { barRef, onReply, onCommentPress } = useCommentThread(eventId, {
    groupId,
    comments: event?.comments,
    fetch: () => chatApi.fetchEventDetail({ id: eventId }),
  });
  const { seenEvent } = useSeenEvent();
  const { deleteEvent } = useDeleteEvent(true);
  const toggleLike = useToggleLike();
  const mayPin = useMayPin(groupId);
  const isThere = !!event;

  const markSeen = useEffectEvent(() => void seenEvent({ id: eventId }));
  // Depends on whether the post is there, not on the post itself, so live updates of the row do
  // not restart the timer.
  useEffect(() => {
    if (!isThere) return undefined;
    const timer = setTimeout(() => markSeen(), SEEN_AFTER);
    return () => clearTimeout(timer);
  }, [isThere]);

  // Somebody else has deleted the post, perhaps while another screen covered this one: the fetch says so and closes it.
  const [isDeleting, setDeleting] = useState(false);
  // `isMissing` is still false while the database is being read, so a slow first read is not taken
  // for a deletion.
  const closeIfDeleted = useEffectEvent(() => isMissing && void onRefresh());
  // Waits for focus, so a covered screen does nothing until it is in front again. `isDeleting`
  // keeps the user's own deletion, which also makes the row vanish, from starting this fetch.
  useEffect(() => {
    if (isFocused && !isThere && !isDeleting) closeIfDeleted();
  }, [isFocused, isThere, isDeleting]);
  // The bar is rendered only once the post is there, so before that the ref has nothing to show.
  useEffect(() => {
    if (isFocused && isThere && needShowKeyBoard) barRef.current?.show();
  }, [barRef, isFocused, isThere, needShowKeyBoard]);

  // This return has to stay below all hooks, since their order must be the same with and without a
  // post.
  if (!event) {
    return (
      <HeaderedPage>
        <NotLoaded hasFailed={hasFailed} onRetry={onRefresh} />
      </HeaderedPage>
    );
  }
  const remove = async () => {
    // Set before the request, because the row may vanish before the answer arrives. A successful
    // deletion leaves it set until the screen closes; a failed one clears it again.
    setDeleting(true);
    setDeleting(await deleteEvent({ id: eventId, groupId: groupId ?? '' }));
  };
  const openOptions = () => openPostOptions(event, mayPin, remove);
  // In a closed group this is `false`: no bar is rendered, and replying to a comment opens no
  // field.
  const bar = !isClosed && (
    <CommentInputComponent
      ref={barRef}
      eventId={eventId}
      groupId={groupId}
      isLiked={event.is_liked}
      onLikePressed={() => void toggleLike(event)}
      onCommentPress={onCommentPress}
    />
  );
  return (
    <ChatPage groupId={groupId}>
      <HeaderedPage title={event.title} buttons={<MoreButton onPress={openOptions} />}>
        <MyKeyboardAvoidingView bottomComponent={bar}>
          <EventComponent event={event} group={group} />
          <CommentListComponent groupId={groupId} event={event} onReply={onReply} onRefresh={() => void onRefresh()} />
        </MyKeyboardAvoidingView>
      </HeaderedPage>
    </ChatPage>
  );
}

export function DetailEventScreen() {
  const params = useRouteParams(ScreenConstant.EVENT_DETAIL_SCREEN, 'eventId');
  // Nothing is rendered without parameters. The key gives each post its own state, so a pending
  // timer or a running deletion does not carry over to the next one.
  return params && <PostDetail key={params.eventId} {...params} />;
}
