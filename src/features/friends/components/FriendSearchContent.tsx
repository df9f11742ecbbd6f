import { LazyPagerView } from '@/core/ui/lazy/LazyPagerView';
import type { SEARCH_TAB } from '../constants/searchTab';
import { useFriendTab } from '../hooks/useFriendTab';
import { FriendSearchPagerViewContent } from './FriendSearchPagerViewContent';

/** The pages of the friends tab. Each is built when it is first shown. */
export function FriendSearchContent({ selected }: { selected: SEARCH_TAB }) {
  const { filterTabs } = useFriendTab();
  return (
    <LazyPagerView position={filterTabs.findIndex(({ type }) => type === selected)}>
      {filterTabs.map(({ type }) => (
        <FriendSearchPagerViewContent key={type} tab={type} />
      ))}
    </LazyPagerView>
  );
}
