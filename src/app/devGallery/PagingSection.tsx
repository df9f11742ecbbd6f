/*
 * Shows a paged list in one of four states, picked by a tab. The loading, empty and failed states
 * are fixed props, while the first tab runs a small simulated fetch. There, a request for a page
 * sets state, an effect starts a timer, and the timer delivers the rows and clears the list's
 * loading flags through its ref.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyPagedList, type MyPagedListHandle } from '@/core/ui/lists/MyPagedList';
import { ScreenStateType } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { MyTabTickView } from '@/core/ui/tabs/MyTabTickView';
import type { TabId } from '@/core/ui/tabs/MyTabView';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { tell } from './Example';

interface Row {
  id: number;
}

/**
 * The total caps the last page: with a page size of 20, pages 1, 2 and 3 would give 20, 40 and 45
 * rows.
 */
const ROWS = 45;
const ANSWER_TIME = 400;

const renderRow = ({ item }: { item: Row }) => <MyTextSm style={{ padding: Spacing.md }}>{`Row ${item.id}`}</MyTextSm>;

/** Three pages from a simulated slow server. */
function Pages() {
  const list = useRef<MyPagedListHandle<Row>>(null);
  // An object rather than a bare number, so that refreshing while already on the first page still
  // changes the state and reruns the effect.
  const [wanted, setWanted] = useState({ page: DEFAULT_PAGE_NUMBER });
  // Undefined until the first answer, unlike an empty array, which means an answer without rows.
  const [rows, setRows] = useState<Row[]>();
  useEffect(() => {
    list.current?.setIsLoadingMore(wanted.page > DEFAULT_PAGE_NUMBER);
    list.current?.setIsLoading(true);
    const answer = setTimeout(() => {
      // The answer holds the rows from 1 up to the wanted page, not that page alone, so it
      // replaces the old rows instead of being appended.
      setRows(Array.from({ length: Math.min(wanted.page * DEFAULT_PAGE_COUNT, ROWS) }, (_, i) => ({ id: i + 1 })));
      list.current?.resetStateLoading();
    }, ANSWER_TIME);
    // A newer request or an unmount cancels the pending answer, so a late timer cannot overwrite
    // newer rows.
    return () => clearTimeout(answer);
  }, [wanted]);
  return (
    <MyPagedList
      ref={list}
      data={rows}
      renderItem={renderRow}
      onRefresh={() => setWanted({ page: DEFAULT_PAGE_NUMBER })}
      onLoadMore={page => setWanted({ page })}
    />
  );
}

const failure = { type: ScreenStateType.ERROR, message: 'The server is busy' };

/**
 * These elements are created once, but mount only when their tab is shown. The key on the
 * surrounding view remounts the content on a change of tab, so the paged list starts again from
 * its first page.
 */
const states = {
  Pages: <Pages />,
  Loading: <MyPagedList renderItem={renderRow} />,
  Empty: <MyPagedList data={[]} emptyType={EmptyScreenType.SEARCH} renderItem={renderRow} />,
  Failed: <MyPagedList defaultScreenState={failure} onRefresh={() => tell('again')} renderItem={renderRow} />,
};
/**
 * The type of a tab is also its key in the states, which the cast at the lookup relies on.
 */
const tabs = Object.keys(states).map(name => ({ type: name, name }));

/** A list that loads page after page, in each of its states. */
export function PagingSection() {
  const [state, setState] = useState<TabId>('Pages');
  return (
    <View style={globalStyles.fill}>
      <MyTabTickView filterTags={tabs} filterTag={state} onTabPress={setState} style={{ marginVertical: Spacing.sm }} />
      <View key={state} style={globalStyles.fill}>
        {states[state as keyof typeof states]}
      </View>
    </View>
  );
}
