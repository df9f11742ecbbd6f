/*
 * Shows the posts of one group, narrowed by a category, below a header that leads to the search
 * and to the writing of a new post. `EventListComponent` reads the posts and calls `onRead`, which
 * starts the request to the server. The outcome lands in `fetching`, and that one state decides
 * whether the list counts as still fetching and whether it is given a way to retry. The chosen
 * category is shared in the same way: the row of categories sets it and the list filters by it.
 * The exported screen only reads the route and mounts the feed anew for each group.
 */
import Search from 'lucide-react-native/icons/search';
import SquarePen from 'lucide-react-native/icons/square-pen';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { Container } from '@/core/ui/forms/formKit';
import { Spacing } from '@/core/ui/sizes';
import { useNews } from '@/core/ui/useNews';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { HEADER_HEIGHT } from '@/features/chat/components/roomSizes';
import { ADD_CATEGORY, ALL_CATEGORY } from '@/features/chat/constants/postCategories';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { useAdmin } from '@/features/chat/hooks/useMembers';
import { AnimatedHeader } from '@/features/groupPages/components/AnimatedHeader';
import { RoundIconButton } from '@/features/groupPages/components/RoundIconButton';
import { TabType } from '@/features/groupPages/constants/TabType';
import { pickCover } from '@/features/groupPages/data/pickPicture';
import { useGroupUpdate } from '@/features/groupPages/hooks/useGroupUpdate';
import { EventListComponent } from '../components/EventListComponent';
import { PostCategory } from '../components/PostCategory';
import { askCategoryName } from '../data/askCategoryName';
import { followPosts } from '../data/fetchPosts';
import type { CategoryEntry } from '../functions/categoryEntries';
import { useCreateCategory } from '../hooks/useFetchCategories';
import { useFetchEventList } from '../hooks/useFetchEventList';

/**
 * Merges this screen's entry into the shared `RouteParams` interface, so the compiler checks the
 * parameters of the route against the shape given here.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** `key` is the group's id again: each group has a screen of its own in the stack. */
    [ScreenConstant.EVENT_LIST_SCREEN]: { groupId: string; key?: string };
  }
}

/**
 * Owns the state that the header, the list and the row of categories have in common. It expects
 * one `groupId` for its whole life, as nothing here resets the category or the state of the
 * request when the id changes.
 */
function Feed({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const group = useGroup(groupId);
  const { isOwner } = useAdmin(groupId);
  const { fetchEventList } = useFetchEventList(groupId);
  const { createCategory } = useCreateCategory();
  const { updateGroup } = useGroupUpdate();
  const [category, setCategory] = useState(ALL_CATEGORY);
  // Starts as pending although nothing has been asked yet: the request waits for `onRead`, and the
  // list should count as fetching until that answer is in.
  const [fetching, setFetching] = useState<'pending' | 'done' | 'failed'>('pending');
  // The answer holds all of the group's posts, and storing it would hold up the reading of the first page. So it is asked
  // for after that, and without the overlay: the stored posts can be read in the meantime.
  const refresh = () => void fetchEventList().then(isDone => setFetching(isDone ? 'done' : 'failed'));
  const hasFailed = fetching === 'failed';
  // The list itself follows only what changes from now on.
  useNews([hasFailed], async () => {
    // After a failure the posts are asked for again before the state changes. If that throws, the
    // next line isn't reached, so the state stays failed and `retry` stays on offer. In the other
    // states no request is made here.
    if (hasFailed) await followPosts(groupId, undefined);
    setFetching('done');
  });
  // `refresh` never sets the state back to pending by itself, so that is done first. It also takes
  // `onRetry` away from the list while the new request runs, since that is passed only after a
  // failure.
  const retry = () => {
    setFetching('pending');
    refresh();
  };

  // The event goes out once the server has answered, so that whoever reads the categories on
  // hearing it can find the new one. It is sent even if `isCreated` is false; only a rejected
  // request skips it. The result goes back to `askCategoryName`.
  const addCategory = async (title: string) => {
    const isCreated = await createCategory({ group_id: groupId, title });
    myEmitter.emit(EmitEventConstant.REFRESH_CATEGORY);
    return isCreated;
  };
  // The entry for adding is an action and not a filter. With category 'a' chosen, pressing it asks
  // for a name and leaves 'a' chosen, while pressing 'b' makes the list show 'b'.
  const select = ({ id }: CategoryEntry) => (id === ADD_CATEGORY ? askCategoryName(addCategory) : setCategory(id));

  return (
    <Container style={{ paddingTop: HEADER_HEIGHT, paddingBottom: bottom }}>
      <AnimatedHeader
        disableAnimated
        group={group}
        tabIndex={TabType.EVENT}
        renderRightComponent={
          <View style={styles.buttons}>
            <RoundIconButton
              icon={Search}
              label={t('hint_search_event')}
              onPress={() => navigate(ScreenConstant.EVENT_SEARCH_SCREEN, { groupId })}
            />
            <RoundIconButton
              icon={SquarePen}
              label={t('title_create_newfeeds')}
              onPress={() => navigate(ScreenConstant.CREATE_EVENT_SCREEN, { groupId })}
            />
          </View>
        }
      />
      <EventListComponent
        needShowCover
        groupId={groupId}
        group={group}
        category={category}
        isOwner={isOwner}
        isFetching={fetching === 'pending'}
        onRetry={hasFailed ? retry : undefined}
        onRead={refresh}
        renderCategory={() => <PostCategory isQuiet groupId={groupId} selected={category} onSelected={select} />}
        onChooseCover={() => pickCover(coverLocal => void updateGroup({ group_id: groupId, coverLocal }))}
      />
    </Container>
  );
}

/**
 * The `key` makes React build the page anew when the group changes. Without it, a failed request
 * or a chosen category of one group would carry over to the next, where that category may not
 * exist. Nothing is rendered if the route yields no parameters.
 */
export function EventListScreen() {
  const params = useRouteParams(ScreenConstant.EVENT_LIST_SCREEN, 'groupId');
  return (
    params && (
      <ChatPage key={params.groupId} groupId={params.groupId}>
        <Feed groupId={params.groupId} />
      </ChatPage>
    )
  );
}

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', gap: Spacing.xs } });
