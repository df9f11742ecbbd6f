/*
 * Searches the posts of one group by a text and a category. The typed text and the chosen category
 * are kept side by side and handed to `EventListComponent`, which does the matching. Typing only
 * changes what is passed to the list, whereas choosing a category also asks the server for posts.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { LeftIconType, SearchType } from '@/core/ui/inputs/searchTypes';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MySection } from '@/core/ui/rows/MySection';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { ALL_CATEGORY } from '@/features/chat/constants/postCategories';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { EventListComponent } from '../components/EventListComponent';
import { PostCategory } from '../components/PostCategory';
import type { CategoryEntry } from '../functions/categoryEntries';
import { useFetchEventList } from '../hooks/useFetchEventList';

/**
 * Adds the parameters of this route to the shared interface; here `groupId` is required.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.EVENT_SEARCH_SCREEN]: { groupId: string };
  }
}

/** Searches the titles of the posts that the device has stored. */
function PostSearch({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const group = useGroup(groupId);
  const { fetchEventList } = useFetchEventList(groupId);
  // An empty text means that no search has begun: the heading above the results is left out until
  // something is typed.
  const [text, setText] = useState('');
  const [category, setCategory] = useState(ALL_CATEGORY);

  // The filter switches at once and doesn't wait for the request, whose outcome isn't looked at
  // here. `ALL_CATEGORY` exists only on the device's side of the call: choosing it sends undefined
  // as the category, while choosing 'a' sends 'a'.
  const select = ({ id }: CategoryEntry) => {
    setCategory(id);
    void fetchEventList(true, id === ALL_CATEGORY ? undefined : id);
  };

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MySearch
        autoFocus
        searchType={SearchType.HEADER}
        leftIcon={LeftIconType.typeBack}
        placeholder={t('hint_search_event')}
        value={text}
        onTextChange={setText}
      />
      {text !== '' && <MySection primaryText={t('title_event_search_result')} />}
      <EventListComponent
        isSearch
        groupId={groupId}
        group={group}
        category={category}
        textSearch={text}
        renderCategory={() => (
          <PostCategory needHideAdd isQuiet groupId={groupId} selected={category} onSelected={select} />
        )}
      />
    </MySafeAreaView>
  );
}

/**
 * Renders nothing without route parameters, so `PostSearch` can rely on having a `groupId`.
 */
export function EventSearchScreen() {
  const params = useRouteParams(ScreenConstant.EVENT_SEARCH_SCREEN, 'groupId');
  return (
    params && (
      <ChatPage groupId={params.groupId}>
        <PostSearch groupId={params.groupId} />
      </ChatPage>
    )
  );
}
