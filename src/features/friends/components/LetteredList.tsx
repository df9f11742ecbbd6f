/*
 * Wraps the app's list and keeps it in step with a bar of letters, in both directions. A letter
 * chosen on the bar scrolls the list to its first row; scrolling the list emits the position of
 * the current letter for the bar's thumb. The bar appears only when the rows are higher than the
 * page, which two separate layout callbacks find out together.
 */
import type { FlashListRef, ViewToken } from '@shopify/flash-list';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyList, type MyListProps } from '@/core/ui/lists/MyList';
import { normalize } from '@/core/ui/sizes';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { LetterBar } from './LetterBar';

interface LetteredListProps<T> extends MyListProps<T> {
  data: readonly T[];
  /** The letter under which a row stands. Without it, the list isn't alphabetical and has no bar. */
  letterOf?: (item: T) => string;
}

/** A row counts as seen when half of it has been in view for a moment. */
const SEEN = { itemVisiblePercentThreshold: 50, minimumViewTime: 300 };

/**
 * An empty string is sent when the bar hides its popup.
 */
const showLetter = (data: string) => myEmitter.emit(EmitEventConstant.ALPHABET_POPUP, { data });

/** People, with a bar of their first letters at the side. */
export function LetteredList<T>({ letterOf, ...props }: LetteredListProps<T>) {
  const { data } = props;
  const list = useRef<FlashListRef<T>>(null);
  // The last letter emitted. A ref, because a change of it needs no new render.
  const announced = useRef('');
  const heights = useRef({ page: 0, rows: 0 });
  const [scrolls, setScrolls] = useState(false);
  // A Set keeps the order of first appearance, so rows under A, A, B, C give A, B, C. Rows with an
  // empty letter add nothing.
  const letters = letterOf ? [...new Set(data.map(letterOf))].filter(Boolean) : [];

  const goTo = (letter: string) => {
    const index = data.findIndex(item => letterOf?.(item) === letter);
    // Rows may have changed since the bar was drawn; a letter that no row has any more scrolls
    // nothing.
    if (index >= 0) void list.current?.scrollToIndex({ index, animated: true });
    showLetter(letter);
  };
  const follow = ({ viewableItems }: { viewableItems: ViewToken<T>[] }) => {
    // The lowest row in view sets the letter, not the top one.
    const last = viewableItems.at(-1);
    const letter = (last && letterOf?.(last.item)) ?? '';
    if (letter === announced.current || !letters.includes(letter)) return;
    announced.current = letter;
    // Sends the place among the letters, not the row's index: with A, B, C, a row under C gives 2.
    myEmitter.emit('SCROLL_THUMB', letters.indexOf(letter));
  };
  const measure = (measured: { page?: number; rows?: number }) => {
    // Each callback knows one height only; merging it into the ref keeps the other from before.
    const { page, rows } = Object.assign(heights.current, measured);
    // The one unit of slack absorbs rounding: 800.5 in a page of 800 doesn't count as scrolling.
    setScrolls(rows > page + 1);
  };
  // The caller's props are spread first, so the ref, the style and the handlers set here win over
  // any of the same name.
  return (
    <View style={globalStyles.fill} onLayout={({ nativeEvent }) => measure({ page: nativeEvent.layout.height })}>
      <MyList
        {...props}
        ref={list}
        contentContainerStyle={letters.length > 0 ? styles.besideBar : globalStyles.flexGrow}
        showsVerticalScrollIndicator={false}
        viewabilityConfig={SEEN}
        onViewableItemsChanged={follow}
        onContentSizeChange={(_, rows) => measure({ rows })}
      />
      {scrolls && (
        <LetterBar
          sectionData={letters}
          onScrollToIndex={(_, letter) => goTo(letter)}
          onHidePopup={() => showLetter('')}
          style={{ top: 0 }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ besideBar: { ...globalStyles.flexGrow, paddingEnd: normalize(12) } });
