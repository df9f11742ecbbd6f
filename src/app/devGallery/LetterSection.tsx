/*
 * Puts a tab bar over a pager with a long list of names and two web views. On the first page, the
 * list and the letter track work in both directions: scrolling the list emits the position of the
 * thumb, and touching the track scrolls the list and emits the letter for the popup. The emitter
 * carries both signals, so neither passes through React state or renders the list again.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { LazyPagerView } from '@/core/ui/lazy/LazyPagerView';
import { AlphabetFastScroll, SCROLL_THUMB } from '@/core/ui/lists/AlphabetFastScroll';
import { firstLetter } from '@/core/ui/lists/letterTrack';
import { MyList } from '@/core/ui/lists/MyList';
import { Spacing } from '@/core/ui/sizes';
import { MyTabView, type TabId } from '@/core/ui/tabs/MyTabView';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { MyWebView } from '@/core/ui/web/MyWebView';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';

const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];
/**
 * 26 letters with 12 names each give 312 rows, from `Anna 1` to `Znna 12`. The names are unique,
 * which lets them serve as keys, and grouped by letter, which the search for a letter's first row
 * relies on.
 */
const names = letters.flatMap(letter => Array.from({ length: 12 }, (_, i) => `${letter}nna ${i + 1}`));

/**
 * Sends the letter to show, or an empty text once the popup is to go.
 */
const show = (data: string) => myEmitter.emit(EmitEventConstant.ALPHABET_POPUP, { data });

/**
 * The thumb follows the last of the viewable rows, sent as an index into `letters`: with `Cnna 4`
 * at the bottom it is 2. When no row is viewable, `firstLetter` receives undefined.
 */
function People() {
  const list = useRef<FlashListRef<string>>(null);
  return (
    <View style={globalStyles.fill}>
      <MyList
        ref={list}
        data={names}
        keyExtractor={name => name}
        renderItem={({ item }) => <MyTextSm style={{ padding: Spacing.sm }}>{item}</MyTextSm>}
        onViewableItemsChanged={({ viewableItems }) =>
          myEmitter.emit(SCROLL_THUMB, letters.indexOf(firstLetter(viewableItems.at(-1)?.item)))
        }
      />
      <AlphabetFastScroll
        sectionData={letters}
        onScrollToIndex={(_, letter) => {
          show(letter);
          // Finds the first row of the letter: for C that is index 24, after twelve rows each of A
          // and B. Until the list is mounted the ref is null and the call is skipped.
          void list.current?.scrollToIndex({ index: names.findIndex(name => firstLetter(name) === letter) });
        }}
        onHidePopup={() => show('')}
      />
    </View>
  );
}

/**
 * The ids 0, 1 and 2 are also the positions of the pager's children, so a new page has to be added
 * at the same place in both.
 */
const pages = ['People', 'Text', 'Site'].map((name, type) => ({ type, name }));

/** A pager that builds a page when it is first shown; on its first page, a long list with a track of letters. */
export function LetterSection() {
  // `TabId` also allows text, hence the `Number` around it where the pager needs a position.
  const [page, setPage] = useState<TabId>(0);
  return (
    <View style={globalStyles.fill}>
      <MyTabView filterTags={pages} filterTag={page} onTabPress={setPage} />
      <LazyPagerView position={Number(page)}>
        <People />
        <MyWebView title="A text" url={'Somebody’s <b>text</b>,\nas it was written <img src=x onerror="alert(1)">'} />
        <MyWebView title="Another site" url="https://example.com/?a=1#b" />
      </LazyPagerView>
    </View>
  );
}
