/*
 * Shows the notification list, with a button above it that marks everything as read. The rows come
 * from the store: useNotificationPages only sends the requests and steers the list through the
 * shared ref, and useNotificationPresence reports that the person is looking. Signed out, the list
 * is empty even if the store still holds entries.
 */
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useAppSelector } from '@/core/store/store';
import { useAuthLoggedIn } from '@/core/store/useAuth';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyPagedList, type MyPagedListHandle } from '@/core/ui/lists/MyPagedList';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useDebounce } from '@/core/utils/hooks/useDebounce';
import { notificationsSelector, unReadNotificationsSelector } from '@/features/chat/hooks/useMainBadge';
import { NotificationItem } from '../components/NotificationItem';
import type { NotificationEntry } from '../data/notificationSlice';
import { openEntry } from '../data/openEntry';
import { useNotificationPages } from '../hooks/useNotificationPages';
import { useNotificationPresence } from '../hooks/useNotificationPresence';
import { useNotificationReadAll } from '../hooks/useNotificationReadAll';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.NOTIFICATIONS_SCREEN]: NoParams;
  }
}

/**
 * One shared array, so that the list gets the same data at each render while signed out. A new []
 * each time would look like changed rows.
 */
const NONE: NotificationEntry[] = [];

function ReadAllButton() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Fills the number in the button's title.
  const unread = useAppSelector(unReadNotificationsSelector);
  const { readAllNotification } = useNotificationReadAll();
  return (
    <MyPrimaryTextButton
      title={t('title_notification_read_all').format(unread)}
      style={styles.readAll}
      styleTitle={{ color: color.primary }}
      onPress={() => void readAllNotification()}
    />
  );
}

export function NotificationScreen() {
  const { t } = useTranslation();
  const { isLoggedIn } = useAuthLoggedIn();
  const stored = useAppSelector(notificationsSelector);
  const entries = isLoggedIn ? stored : NONE;
  // The same ref must go to the hook and to the list, since the hook resets, scrolls and ends the
  // loading state through it.
  const list = useRef<MyPagedListHandle<NotificationEntry>>(null);
  // A failed request counts as an answer too, and signed out hasAnswer is true at once. So the
  // loading view stands in for the empty one only until the first request has ended.
  const { hasAnswer, refresh, loadMore } = useNotificationPages(list, isLoggedIn);
  const onPress = useDebounce(openEntry);
  useNotificationPresence(isLoggedIn);

  return (
    <TitledScreen title={t('menu_bottom_tab_notification')}>
      <MyPagedList
        ref={list}
        isLoadFromSever
        data={entries}
        renderItem={({ item }) => <NotificationItem item={item} onPress={onPress} />}
        ListHeaderComponent={entries.length > 0 ? <ReadAllButton /> : undefined}
        emptyComponent={hasAnswer ? undefined : <HomeLoading style={styles.loading} />}
        onRefresh={refresh}
        onLoadMore={loadMore}
      />
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  readAll: { alignSelf: 'flex-end', marginHorizontal: Spacing.md, marginVertical: Spacing.sm },
  loading: { paddingVertical: Spacing.xxl },
});
