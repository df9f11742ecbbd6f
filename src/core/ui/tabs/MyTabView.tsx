import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import type { ComponentType, ReactElement, ReactNode, Ref } from 'react';
import { I18nManager, View } from 'react-native';
import type { FlatListProps, StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { spaceKey } from '../buttons/spaceKey';
import { MyTouchableOpacity } from '../buttons/touchables';
import type { DraggableProps } from '../drag/useDrag';
import { TransitionView } from '../layout/TransitionView';
import { MyFlatList } from '../lists/MyFlatList';
import { LineSizes, SCREEN_WIDTH } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { EventType } from './eventType';
import { DefaultTab } from './FilterTagItem';

export type TabId = number | string;

export interface Tab {
  type: TabId;
  name: string;
}

export interface MyTabViewHandle {
  /** Scrolls the tab to the centre. */
  scrollToIndex(index: number): void;
  /** Selects a tab without calling callbacks or scrolling. */
  setDataFilterSelected(type?: TabId): void;
}

interface ListHandle {
  scrollToIndex(params: { index: number; animated: boolean; viewPosition: number }): void;
}

/** The argument of `renderItem`. Only a draggable list provides `drag`. */
interface RenderInfo<T> {
  item: T;
  index?: number;
  getIndex?: () => number | undefined;
  drag?: () => void;
}

type ListProps<T> = Omit<FlatListProps<T>, 'renderItem' | 'data' | 'style'> & {
  /** Only a draggable list calls it. */
  onDragEnd?: DraggableProps<T>['onDragEnd'];
  data: readonly T[];
  renderItem: (info: RenderInfo<T>) => ReactElement;
  ref?: Ref<ListHandle>;
};

export interface MyTabViewProps<T extends Tab> extends Omit<ListProps<T>, 'data' | 'renderItem' | 'ref'> {
  filterTags?: readonly T[];
  filterTag?: TabId;
  onTabSelected?: (type?: TabId) => void;
  /** Controlled mode: a press only calls this, and the parent selects by changing `filterTag`. */
  onTabPress?: (type: TabId) => void;
  /** A press on the selected tab only scrolls it to the centre. */
  distinctTab?: boolean;
  /** Gives all tabs the same width; otherwise each fits its content. */
  isFixed?: boolean;
  tabWidth?: number;
  /** The total width that fixed tabs share. */
  width?: number;
  tabSpacing?: number;
  animationWhenInit?: boolean;
  showIndicator?: boolean;
  lineColor?: string;
  lineHeight?: number;
  isLarger?: boolean;
  textStyle?: StyleProp<TextStyle>;
  tabStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  renderTab?: (tab: T, isSelected: boolean, isDragging: boolean, index: number) => ReactNode;
  FlatListComponent?: ComponentType<ListProps<T>>;
  ref?: Ref<MyTabViewHandle>;
}

const RETRY_TIME = 100;
const SLIDE_TIME = 300;
const NO_TABS: never[] = [];

/** The width of each tab in fixed mode. */
export function fixedTabWidth(count: number, width: number, spacing: number) {
  return count > 0 ? (width - (count - 1) * spacing) / count : undefined;
}

/** Scrolls a tab to the centre, retrying if the list hasn't laid it out yet. */
function useScrollToTab() {
  const listRef = useRef<ListHandle>(null);
  const retry = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(retry.current), []);

  const scrollToIndex = (index: number) => {
    // A pending retry would scroll away from this tab again.
    clearTimeout(retry.current);
    const list = listRef.current;
    if (!list) return;
    try {
      list.scrollToIndex({ index, animated: true, viewPosition: 0.5 });
    } catch {
      // The list doesn't contain that tab yet; this is called again once it does.
    }
  };
  const onScrollToIndexFailed = ({ index = 0 }: { index?: number }) => {
    clearTimeout(retry.current);
    retry.current = setTimeout(() => scrollToIndex(index), RETRY_TIME);
  };
  return { listRef, scrollToIndex, onScrollToIndexFailed };
}

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The tab that is being dragged; undefined when the drag ends. */
    [EventType.DRAG_ITEM]: number | undefined;
  }
}

/** The horizontal strip of tabs: underlined and of one width, or scrolling chips. */
export function MyTabView<T extends Tab>({ ref, ...props }: MyTabViewProps<T>) {
  const {
    filterTags = NO_TABS,
    filterTag,
    onTabSelected,
    onTabPress,
    distinctTab = true,
    isFixed = true,
    width = SCREEN_WIDTH,
    tabSpacing = 0,
    tabWidth: givenTabWidth,
    animationWhenInit = false,
    showIndicator = true,
    lineColor,
    lineHeight = LineSizes.xs,
    isLarger,
    textStyle,
    tabStyle,
    style,
    renderTab,
    FlatListComponent: GivenList,
    ...listProps
  } = props;
  const tabWidth = isFixed ? (givenTabWidth ?? fixedTabWidth(filterTags.length, width, tabSpacing)) : undefined;
  const { color } = useTheme();
  const [selected, setSelected] = useState(filterTag);
  const [dragged, setDragged] = useState<number>();
  const [underline, setUnderline] = useState({ index: 0, isAnimated: false });
  const { listRef, scrollToIndex, onScrollToIndexFailed } = useScrollToTab();

  const snap = (type: TabId, isAnimated: boolean) => {
    const index = filterTags.findIndex(tab => tab.type === type);
    if (index < 0) return;
    scrollToIndex(index);
    setUnderline({ index, isAnimated });
  };
  const select = (type?: TabId) => {
    setSelected(type);
    onTabSelected?.(type);
  };
  const press = (type: TabId) => {
    if (distinctTab && type === selected) return snap(type, true);
    if (onTabPress) onTabPress(type);
    else select(type);
    snap(type, true);
  };

  // Compared by value: a parent that creates the list on every render would get `onTabSelected` in an endless loop.
  const tabs = JSON.stringify(filterTags.map(({ type, name }) => [type, name]));
  const showGiven = useEffectEvent(() => {
    if (!filterTag) return select(filterTags[0]?.type);
    snap(filterTag, animationWhenInit);
    setSelected(filterTag);
  });
  // oxlint-disable-next-line react/set-state-in-effect -- the underline slides from where it has been drawn
  useEffect(() => showGiven(), [filterTag, tabs, animationWhenInit]);

  useEmitter(EventType.DRAG_ITEM, setDragged);
  useImperativeHandle(ref, () => ({ scrollToIndex, setDataFilterSelected: setSelected }));

  const renderItem = ({ item, drag, ...info }: RenderInfo<T>) => {
    const index = info.index ?? info.getIndex?.() ?? 0;
    const isSelected = item.type === selected;
    return (
      <MyTouchableOpacity
        role="tab"
        aria-selected={isSelected}
        onPress={() => press(item.type)}
        onLongPress={drag}
        {...spaceKey(() => press(item.type))}
        style={[{ width: tabWidth, marginStart: index > 0 ? tabSpacing : 0 }, tabStyle]}
      >
        {renderTab?.(item, isSelected, Boolean(drag) && index === dragged, index) ?? (
          <DefaultTab
            name={item.name}
            isSelected={isSelected}
            isLarger={isLarger}
            isFixed={isFixed}
            textStyle={textStyle}
          />
        )}
      </MyTouchableOpacity>
    );
  };

  const FlatListComponent = GivenList ?? (MyFlatList as unknown as ComponentType<ListProps<T>>);
  const offset = underline.index * ((tabWidth ?? 0) + tabSpacing);
  return (
    <View
      role="tablist"
      style={[
        { flexDirection: 'row', borderBottomColor: color.line, borderBottomWidth: showIndicator ? lineHeight : 0 },
        style,
      ]}
    >
      <FlatListComponent
        ref={listRef}
        horizontal
        bounces={false}
        showsHorizontalScrollIndicator={false}
        data={filterTags}
        extraData={[selected, dragged]}
        keyExtractor={tab => String(tab.type)}
        onScrollToIndexFailed={onScrollToIndexFailed}
        renderItem={renderItem}
        {...listProps}
      />
      {showIndicator && tabWidth !== undefined && (
        <TransitionView
          duration={underline.isAnimated ? SLIDE_TIME : 0}
          pointerEvents="none"
          style={{
            position: 'absolute',
            start: 0,
            bottom: -1,
            width: tabWidth,
            height: lineHeight,
            backgroundColor: lineColor ?? color.interface[80],
            transform: [{ translateX: I18nManager.isRTL ? -offset : offset }],
          }}
        />
      )}
    </View>
  );
}
