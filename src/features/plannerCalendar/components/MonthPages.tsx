import { useDeferredValue, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { PAGE_COUNT } from '../functions/monthGrid';
import { useHolidayCountry } from '../hooks/useHolidayCountry';
import { MonthPage } from './MonthPage';
import { cellSizes } from './monthSizes';
import { pageSnapping } from './pageSnapping';
import { RenderMonth } from './RenderMonth';
import { SyncSign } from './SyncSign';

interface MonthPagesProps {
  /** The page on show (see `monthGrid`). */
  page: number;
  today: string;
  /** Called when the person has swiped to another page. */
  onSwipe: (page: number) => void;
}

interface Size {
  width: number;
  height: number;
}

/** Browsers don't report the end of a scroll, so it is over when nothing has moved for this long. */
const AT_REST = 100;
const WEEKS = 6;

/** Keeps a scroll view and `page` at the same place, whichever of them moves. */
function usePageScroll({ page, onSwipe }: MonthPagesProps, width: number) {
  const scroller = useRef<ScrollView>(null);
  const offset = useRef<number>(undefined);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(resting.current), []);

  useLayoutEffect(() => {
    const distance = Math.abs(page - (offset.current ?? -Infinity) / width);
    if (distance < 0.01) return;
    scroller.current?.scrollTo({ x: page * width, animated: distance <= 1 });
    if (distance > 1) offset.current = page * width;
  }, [page, width]);

  function settle() {
    const reached = Math.round((offset.current ?? 0) / width);
    // A finger can rest between two pages.
    const isAtPage = Math.abs((offset.current ?? 0) - reached * width) < 2;
    if (isAtPage && reached !== page) onSwipe(reached);
  }

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    offset.current = nativeEvent.contentOffset.x;
    clearTimeout(resting.current);
    resting.current = setTimeout(settle, AT_REST);
  }

  return { ref: scroller, onScroll };
}

function Pager({ width, height, ...props }: MonthPagesProps & Size) {
  const { page, today } = props;
  const scroll = usePageScroll(props, width);
  const [start] = useState({ x: page * width, y: 0 });
  const country = useHolidayCountry();
  const look = { today, country, sizes: cellSizes(width / 7, height / WEEKS) };
  // The neighbours are rendered after the shown month, in pieces, so that nothing stutters.
  const middle = useDeferredValue<number | undefined>(page, undefined);
  const neighbours = middle === undefined ? [] : [middle - 1, middle, middle + 1];
  const pages = [...new Set([page, ...neighbours])]
    .filter(one => one >= 0 && one < PAGE_COUNT)
    // A month that changed places among the others would be laid out anew.
    .sort((a, b) => a - b);

  return (
    <ScrollView
      {...scroll}
      horizontal
      {...pageSnapping}
      contentOffset={start}
      scrollEventThrottle={16}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={{ width: PAGE_COUNT * width, height }}
    >
      {pages.map(one => (
        <MonthPage key={one} isShown={one === page} left={one * width} width={width}>
          <RenderMonth page={one} look={look} />
        </MonthPage>
      ))}
    </ScrollView>
  );
}

/** The months side by side. Only the one on show and its neighbours are rendered. */
export function MonthPages(props: MonthPagesProps) {
  const [size, setSize] = useState<Size>();
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setSize({ width: layout.width, height: layout.height });
  return (
    <View style={styles.fill} onLayout={measure}>
      {/* After a turn of the device, every page lies elsewhere. */}
      {size && size.width > 0 && <Pager key={size.width} {...props} {...size} />}
      <SyncSign />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
