// oxlint-disable-next-line no-restricted-imports -- the rows are wrapped in guardRows here
import { LegendList, type LegendListRef } from '@legendapp/list/react-native';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View, type NativeScrollEvent } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { interactions } from '@/core/platform/interactions';
import { onLocalDataCleared } from '@/core/storage/personal';
import { guardRows } from '@/core/ui/errors/guardRows';
import { normalize, SCREEN_HEIGHT, Spacing } from '@/core/ui/sizes';
import { useChatMessage, useChatStatic, useChatUI } from '@/features/chat/hooks/useChatContext';
import { MyMessageContainer } from '@/features/messages/components/MyMessageContainer';
import { QuotedContext } from '@/features/messages/components/quotes/quotedContext';
import { getRowType, isSameRow, type MessageRow } from '../../functions/messageRows';
import { useJumps } from '../../hooks/useJumps';
import { useMessageRows } from '../../hooks/useMessageRows';
import { useSeenWatch } from '../../hooks/useSeenWatch';
import { MessageSeperator } from './MessageSeperator';
import { getScrollProps } from './scrollProps';

/** Further than this from the end, the person is reading older messages. */
const END_ZONE = normalize(80);
/** Two lines with their sender. The list first renders as many rows as fill the screen at this height. */
const USUAL_ROW_HEIGHT = normalize(112);
/** `SeenWatch` times each row itself: the list's `minimumViewTime` only delays its report. */
const VIEWABILITY = { itemVisiblePercentThreshold: 50, minimumViewTime: 0 };

function Row({ row, isGroupMessages }: { row: MessageRow; isGroupMessages: boolean }) {
  const { message, next, quoted, isLastRead } = row;
  return (
    <>
      <QuotedContext value={quoted}>
        <MyMessageContainer message={message} isGroupMessages={isGroupMessages} />
      </QuotedContext>
      {next && <MessageSeperator message={next} previousMessage={message} isFirstUnread={isLastRead} />}
    </>
  );
}

const rowsOf = (isGroupMessages: boolean) =>
  guardRows(({ item }: { item: MessageRow }) => <Row row={item} isGroupMessages={isGroupMessages} />);
const [renderRoomRow, renderMemberRow] = [rowsOf(true), rowsOf(false)];

/** The list keeps the measured rows of closed rooms, with their messages, for as long as this function lives. */
const newKeyOf =
  () =>
  ({ message }: MessageRow) =>
    message.id;
let keyOf = newKeyOf();
onLocalDataCleared(() => (keyOf = newKeyOf()));

const Gap = () => <View style={styles.gap} />;

interface MessageRowsProps {
  isGroupMessages: boolean;
  canScroll: boolean;
  /** For the buttons that float over the end of the list. */
  spaceBelow: number;
  /** Called when the person leaves the end of the list, or returns to it. */
  onAwayChange: (isAway: boolean) => void;
}

/** The recycled list. It opens at its end, follows new messages there, and holds still anywhere else. */
export function MessageRows({ isGroupMessages, canScroll, spaceBelow, onAwayChange }: MessageRowsProps) {
  const { t } = useTranslation();
  const { chatListRef } = useChatStatic();
  const { previousReadingId: previousReadingRef } = useChatUI();
  const { hasMore, loadMore, keepLoaded, releaseLoaded } = useChatMessage();
  const rows = useMessageRows();

  const listRef = useRef<LegendListRef>(null);
  const isAwayRef = useRef(false);
  const newestMessage = rows.findLast(({ message }) => message.message_id > 0)?.message;
  const newest = newestMessage?.message_id ?? 0;
  const isKeepingRef = useRef(false);
  const [isReady, setIsReady] = useState(false);
  const [drawsAhead, setDrawsAhead] = useState(false);
  useEffect(() => (isReady ? interactions.runAfter(() => setDrawsAhead(true)) : undefined), [isReady]);
  useEffect(() => {
    // The list ignores a new `drawDistance` until the next scroll or change. Reporting no inset makes it look now.
    if (drawsAhead) listRef.current?.reportContentInset(null);
  }, [drawsAhead]);
  const { cancelJump, isUnderWay, isAhead, getTarget } = useJumps(listRef, isReady);
  const seen = useSeenWatch(newestMessage, isAwayRef, isAhead);
  useImperativeHandle(chatListRef, () => ({
    scrollToEnd(options) {
      cancelJump();
      void listRef.current?.scrollToEnd(options);
    },
    getNumberInView() {
      const target = getTarget();
      const list = listRef.current?.getState();
      if (target || !list || list.isAtEnd) return target ?? newest;
      return rows[Math.floor((list.start + list.end) / 2)]?.message.message_id ?? newest;
    },
  }));

  const mayFollow = () => isReady && !isAwayRef.current && !isUnderWay();
  // The list itself follows from its very end. Sent there meanwhile, it could stop a line short of a new message.
  const follow = () => {
    const list = listRef.current;
    if (mayFollow() && !list?.getState().isFollowingEnd) void list?.scrollToEnd({ animated: false });
  };
  const highestRef = useRef(newest);
  const followNew = useEffectEvent(() => {
    follow();
    if (mayFollow()) seen.arrive();
  });
  useEffect(() => {
    if (newest > highestRef.current) followNew();
    highestRef.current = Math.max(newest, highestRef.current);
  }, [newest]);

  const notePlace = () => {
    const list = listRef.current?.getState();
    if (!list) return;
    // While the list follows a burst, its end runs ahead of it for a moment.
    const isAway = isReady && list.distanceFromEnd > END_ZONE && !list.isFollowingEnd;
    // Rows that go during a jump would lead it astray.
    if (isKeepingRef.current && list.distanceFromEnd <= 1 && !isUnderWay()) {
      isKeepingRef.current = false;
      releaseLoaded();
    }
    if (isAway === isAwayRef.current) return;
    isAwayRef.current = isAway;
    onAwayChange(isAway);
    if (!isAway) {
      seen.arrive();
      return;
    }
    isKeepingRef.current = true;
    keepLoaded();
  };
  // A keyboard that closes can bring the end near without any scrolling.
  const followHeight = () => {
    follow();
    notePlace();
  };
  const followScroll = ({ contentOffset }: NativeScrollEvent) => {
    if (contentOffset.y === 0 && !hasMore) previousReadingRef.current = '';
    notePlace();
  };

  return (
    <LegendList
      {...getScrollProps(canScroll)}
      ref={listRef}
      aria-label={t('label_chat_messages')}
      data={rows}
      renderItem={isGroupMessages ? renderRoomRow : renderMemberRow}
      keyExtractor={keyOf}
      getItemType={getRowType}
      itemsAreEqual={isSameRow}
      recycleItems
      estimatedItemSize={USUAL_ROW_HEIGHT}
      // The rows beyond the screen wait until those on it are shown.
      drawDistance={drawsAhead ? SCREEN_HEIGHT * 1.1 : 0}
      alignItemsAtEnd
      initialScrollAtEnd
      maintainScrollAtEnd
      // Otherwise any change would take a person who is a little above the end to it.
      maintainScrollAtEndThreshold={0}
      maintainVisibleContentPosition
      ListHeaderComponent={Gap}
      ListFooterComponent={<View style={{ height: Math.max(spaceBelow, Spacing.xs) }} />}
      onLoad={() => setIsReady(true)}
      onLayout={followHeight}
      onScroll={({ nativeEvent }) => followScroll(nativeEvent)}
      scrollEventThrottle={16}
      onUserScroll={cancelJump}
      onStartReached={hasMore ? loadMore : undefined}
      onStartReachedThreshold={2}
      viewabilityConfig={VIEWABILITY}
      onViewableItemsChanged={({ viewableItems }) => seen.show(viewableItems.map(({ item }) => item.message))}
    />
  );
}

const styles = StyleSheet.create({ gap: { height: Spacing.xs } });
