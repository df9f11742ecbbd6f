/*
 * Shows the guest book of the user whose id the route carries, newly loaded messages being added
 * page by page. VisitorMessagesScreen reads the id, GuestBook owns the pages and the deletion, and
 * Entry draws a single message. A deleted message leaves the list before the server has answered
 * and is put back if the deletion fails.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { VisitorMessage } from '@/core/network/answers/profiles';
import { socialApi } from '@/core/network/services/registry';
import { isMe } from '@/core/storage/signInKeys';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyPrimaryCell } from '@/core/ui/lists/MyPrimaryCell';
import { usePages } from '@/core/ui/lists/usePages';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useTimeAgo } from '@/core/utils/hooks/useClock';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { PagedRows } from '../components/PagedRows';
import { deleteVisitorMessage } from '../data/deleteVisitorMessage';
import { putBack } from '../functions/putBack';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** The id of the person whose guest book it is. */
    [ScreenConstant.VISITOR_MESSAGES_SCREEN]: { userId: string };
  }
}

/**
 * A message may come without an id; the fallback still gives usePages and PagedRows a string.
 */
const idOf = (message: VisitorMessage) => message.id ?? '';

/**
 * onDelete is both the action and the permission: where it is missing, no delete button is drawn.
 * Author, time and content are shown in any case.
 */
function Entry({ message, onDelete }: { message: VisitorMessage; onDelete?: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { from_user: author, content, created_at } = message;
  const time = useTimeAgo(created_at);
  const name = useDisplayName(author);
  // Without an author there is no profile to open, and openAuthor is then the empty author value
  // itself. The "|| undefined" below turns a possible null into the undefined that onPressAvatar
  // expects.
  const openAuthor = author && (() => navigate(ScreenConstant.PROFILE_SCREEN, { userId: author.id }));
  return (
    <View>
      <MyPrimaryCell
        style={styles.author}
        avatar={author?.avatar}
        title={name}
        description={time}
        onPressAvatar={openAuthor || undefined}
        rightComponent={
          onDelete && (
            <MyIconButton
              aria-label={`${t('btn_app_delete')}: ${name}`}
              icon={<Trash2 size={normalize(20)} color={color.interface[60]} strokeWidth={1.8} />}
              onPress={onDelete}
            />
          )
        }
      />
      <MyTextSm style={styles.content}>{content}</MyTextSm>
    </View>
  );
}

/**
 * Decides who may delete: the owner of the guest book may delete any message in it, and other
 * people only those they wrote themselves. The owner's profile is read here because
 * deleteVisitorMessage takes it along with the message.
 */
function GuestBook({ userId }: { userId: string }) {
  const { t } = useTranslation();
  const { profile } = useProfile(userId);
  const pages = usePages({
    load: async (page_number, page_count) =>
      (await socialApi.visitorMessageList({ page_number, page_count, to_user_id: userId })).messages,
    getId: idOf,
  });

  // Removes the message first and asks the server afterwards. With a, b and c loaded, deleting b
  // shows a and c at once; if the deletion fails, putBack receives the items of that moment, b,
  // and the old list a, b, c to find its position.
  async function remove(message: VisitorMessage) {
    // Has to be read before changeItems, since it records the order in which the message still had
    // its place.
    const before = pages.items;
    pages.changeItems(items => items.filter(({ id }) => id !== message.id));
    const isDeleted = await deleteVisitorMessage(message, profile);
    // The callback works on the current items instead of restoring the old list, so a page that
    // arrived while the request was running is not lost.
    if (!isDeleted) pages.changeItems(items => putBack(items, message, before));
  }

  return (
    <TitledScreen title={t('title_visitor_message')}>
      <PagedRows
        rows={pages.items}
        pages={pages}
        getId={idOf}
        renderItem={({ item }) => (
          <Entry
            message={item}
            onDelete={isMe(userId) || isMe(item.from_user?.id) ? () => void remove(item) : undefined}
          />
        )}
      />
    </TitledScreen>
  );
}

/** All that guests have written to somebody. */
export function VisitorMessagesScreen() {
  // As long as there is no userId, GuestBook is not mounted and nothing is loaded. A different
  // userId changes the key and so starts a new guest book with its own pages.
  const params = useRouteParams(ScreenConstant.VISITOR_MESSAGES_SCREEN, 'userId');
  return params && <GuestBook key={params.userId} {...params} />;
}

const styles = StyleSheet.create({
  author: { paddingBottom: Spacing.xxs },
  // In line with the name above.
  content: { marginStart: normalize(52) + Spacing.md, marginEnd: Spacing.md, marginBottom: Spacing.sm },
});
