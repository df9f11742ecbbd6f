/*
 * Lists a group's bookmarks from the chat store and lets the person jump to, rename or delete
 * them. The page passes one editing switch to its rows, and each row works out its own label, icon
 * and actions. Changes go through the bookmark functions, and the list reads the store again
 * rather than keeping a copy. A tap closes the page and sends the message's number as an event, so
 * the row needs no handle on the message list.
 */
import Megaphone from 'lucide-react-native/icons/megaphone';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal, openModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { myEmitter } from '@/core/utils/emitter';
import { DOT } from '@/core/utils/globalVariable';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { MessageType } from '@/features/chat/constants/messageTypes';
import type { StoredBookmark } from '@/features/chat/data/store/chatStoreState';
import { getLastMessageDisplay } from '@/features/chat/functions/messageTexts';
import { useChatStore } from '@/features/chat/hooks/useChatStore';
import {
  deleteBookMark,
  fetchBookMark,
  getBookmarkedNumber,
  selectBookmarks,
  updaterBookMark,
} from '@/features/messages/data/bookmarks';
import { useMessage } from '@/features/messages/hooks/useMessage';
import { useWithheldLabel } from '@/features/messages/hooks/useWithheldLabel';

/**
 * Merged into the shared `RouteParams`, which gives `useRouteParams` the type of this page's
 * params.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.BOOK_MARK_SCREEN]: { groupId: string };
  }
}

const ICON = normalize(20);

/**
 * The bookmark's own copy of its message supplies the type and the creator, while `useMessage`
 * looks the message up by number to learn whether its text is withheld. The two can differ, so the
 * label must not rest on the copy alone.
 */
function BookmarkRow({
  bookmark,
  groupId,
  isEditing,
}: {
  bookmark: StoredBookmark;
  groupId: string;
  isEditing: boolean;
}) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const number = getBookmarkedNumber(bookmark);
  // The copy may be absent. Then neither icon appears, and the name after the dot stays blank.
  const type = bookmark.message?.message_type;
  // A bookmark is named after its message, whose text may have been recalled since.
  const withheld = useWithheldLabel(useMessage(groupId, number));
  // A withheld label comes before everything, even a name that the person typed. An empty name
  // counts as none because of `||`, and the fallback gets only the type, so it is a label for the
  // kind of message and not its text.
  const name = withheld ?? (bookmark.name || getLastMessageDisplay({ type }, t));
  // Such a row shows a fixed title in place of `name`, whatever the bookmark is called.
  const isNote = type === MessageType.EXTEND_MESSAGE;

  // The page is left first and the event follows, so the scrolling concerns the screen underneath
  // and not this one.
  const jump = () => {
    goBack();
    myEmitter.emit('SCROLL_TO_MESSAGE', number);
  };
  // The field starts empty for a withheld message, because the stored name may still repeat the
  // text that was withheld.
  const rename = () =>
    openModal(ModalName.EDIT_BOOK_MARK_NAME, {
      nameBookMark: withheld ? '' : bookmark.name,
      // The modal closes at once and doesn't wait for the update. The promise is dropped, so a
      // failure has to be dealt with inside `updaterBookMark`.
      onConfirmed(typed) {
        void updaterBookMark({ bookmark_id: bookmark.id, name: typed, group_id: groupId });
        closeModal(ModalName.EDIT_BOOK_MARK_NAME);
      },
    });

  return (
    <View style={styles.row}>
      <MyTouchableOpacity onPress={jump} style={styles.texts}>
        <View style={styles.title}>
          {isNote && <ChatIcon name="memo" size={ICON} color={color.primary} />}
          {type === MessageType.EVENT && <Megaphone size={ICON} color={color.primary} />}
          <MyTextMediumSm autolink={false} numberOfLines={2} style={styles.name}>
            {isNote ? t('title_book_mark_myself_message') : name}
          </MyTextMediumSm>
        </View>
        <MyTextXsGray autolink={false} numberOfLines={1}>
          {`${formatDateMMDDYYYYHHmm(bookmark.updated_at)} ${DOT} ${bookmark.message?.creator?.name ?? ''} `}
        </MyTextXsGray>
      </MyTouchableOpacity>
      {isEditing && (
        <>
          <MyIconButton
            aria-label={t('title_edit_book_mark_name_change_name')}
            icon={<ChatIcon name="edit" size={ICON} />}
            onPress={rename}
          />
          <MyIconButton
            aria-label={t('btn_app_delete')}
            icon={<ChatIcon name="delete" size={ICON} color={color.accents.primary} />}
            onPress={() => void deleteBookMark({ book_mark_id: bookmark.id, group_id: groupId, message_id: number })}
          />
        </>
      )}
    </View>
  );
}

/**
 * Kept outside the screen so that its identity is stable. A component created during render would
 * be a new type each time, and the separators would mount again.
 */
const Divider = () => <MyDivider isDark />;

export function BookMarkScreen() {
  const groupId = useRouteParams(ScreenConstant.BOOK_MARK_SCREEN, 'groupId')?.groupId;
  const { t } = useTranslation();
  const { color } = useTheme();
  const { bookmarks } = useChatStore();
  // Goes to the rows and also to the list's `extraData`, since the bookmarks themselves don't
  // change when editing starts.
  const [isEditing, setIsEditing] = useState(false);
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!groupId) return null;
  // A group without an entry in the store gives an empty list, which also takes the edit button
  // out of the header. The rows follow the key order of the stored object, as nothing sorts them
  // here.
  const listed = Object.values(selectBookmarks({ bookmarks }, groupId) ?? {});

  return (
    <ChatPage groupId={groupId}>
      <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
        <MyHeader
          title={t('title_book_mark_my_book_mark')}
          rightText={listed.length > 0 ? t('btn_book_mark_screen_edit') : undefined}
          onRightPress={() => setIsEditing(true)}
        />
        <MyPagedList
          data={listed}
          extraData={isEditing}
          renderItem={({ item }) => <BookmarkRow bookmark={item} groupId={groupId} isEditing={isEditing} />}
          ItemSeparatorComponent={Divider}
          onRefresh={() => void fetchBookMark({ group_id: groupId })}
        />
      </MySafeAreaView>
    </ChatPage>
  );
}

/**
 * The texts take the width that the icon buttons leave. `flexShrink` lets a long name wrap beside
 * its icon instead of pushing past the edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xsl, paddingHorizontal: Spacing.md },
  texts: { flex: 1, gap: Spacing.xxxs, paddingVertical: Spacing.sm },
  title: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xls },
  name: { flexShrink: 1 },
});
