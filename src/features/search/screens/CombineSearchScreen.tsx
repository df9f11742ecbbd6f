/*
 * Holds the search text and shows pages of results for it, either for people alone or for all
 * kinds. The route's screenType picks both the set of pages and the placeholder. The pages get the
 * text as a prop and do the searching, so this screen keeps no results.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { SEARCH_TAB } from '@/features/friends/constants/searchTab';
import { TitleButton } from '@/features/groups/components/TabTitle';
import { AllPages, PeoplePages } from '../components/SearchPages';
import type { SearchKind } from '../functions/searchTabs';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.COMBINE_SEARCH_SCREEN]: {
      /** "FRIENDS" narrows the search to people. */
      screenType?: SearchKind;
      /** What stands first among the results of all kinds. */
      prioritySearch?: SearchKind | readonly SearchKind[];
      /** Called when the person leaves by the arrow. No dial code can be chosen here yet, so it gets none. */
      callback?: (dialCode?: string) => void;
    };
  }
}

/** Searches people, chats, messages and the planner at once. */
export function CombineSearchScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { screenType, callback } = useRouteParams(ScreenConstant.COMBINE_SEARCH_SCREEN);
  const [textSearch, setTextSearch] = useState('');
  const isOnlyPeople = screenType === SEARCH_TAB.FRIENDS;
  // The callback runs first, while this screen is still in place. One that navigates would change
  // what goBack then acts on.
  const leave = () => {
    callback?.();
    goBack();
  };

  // The name needs its capital letter: JSX reads a lowercase tag as a built-in element, not as a
  // variable that holds a component.
  const Pages = isOnlyPeople ? PeoplePages : AllPages;
  // Text of spaces alone mounts no pages. Trimming serves just this test: " an" reaches the pages
  // with its space.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <View style={styles.top}>
        <TitleButton Icon={ArrowLeft} label={t('label_app_back')} onPress={leave} />
        <MySearch
          autoFocus
          placeholder={t(isOnlyPeople ? 'hint_combine_search_friends' : 'hint_combine_search')}
          onTextChange={setTextSearch}
          style={styles.field}
        />
      </View>
      {textSearch.trim() !== '' && <Pages textSearch={textSearch} />}
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'center', paddingStart: Spacing.xs },
  field: { flex: 1, marginStart: Spacing.xxs },
});
