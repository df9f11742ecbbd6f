import { useImperativeHandle, useRef, useState, type ReactElement, type ReactNode, type Ref } from 'react';
import { ScrollView, StyleSheet, View, type ViewProps } from 'react-native';
import { useStore } from 'zustand';
import { guardRows } from '../errors/guardRows';
import { TransitionView } from '../layout/TransitionView';
import { STEP_ASIDE_TIME } from './DraggableList';
import { shiftOf, startOf } from './dragGeometry';
import { useDrag, type DraggableProps, type DragStore } from './useDrag';

export interface DraggableStripHandle {
  /** `viewPosition` 0.5 puts the item in the middle. */
  scrollToIndex(params: { index: number; animated: boolean; viewPosition: number }): void;
}

export interface DraggableStripProps<T> extends DraggableProps<T> {
  /** The width of the spacers before the first item and after the last. */
  inset?: number;
  /** Fills both spacers. The one at the end also takes whatever width is left. */
  spacer?: ReactElement;
  ref?: Ref<DraggableStripHandle>;
}

interface SlotProps extends Pick<ViewProps, 'onLayout'> {
  store: DragStore;
  index: number;
  children: ReactNode;
}

function Slot({ store, index, ...props }: SlotProps) {
  const shift = useStore(store, drag => drag && (drag.from === index ? drag.travel : shiftOf(index, drag)));
  const isLifted = useStore(store, drag => drag?.from === index);
  return (
    <TransitionView
      {...props}
      testID={isLifted ? 'lifted' : undefined}
      duration={shift === undefined || isLifted ? 0 : STEP_ASIDE_TIME}
      style={{ zIndex: isLifted ? 1 : 0, transform: [{ translateX: shift ?? 0 }] }}
    />
  );
}

/** A short horizontal list whose items can be dragged to another place. It renders all of them, each at its own width. */
export function DraggableStrip<T>({ ref, ...props }: DraggableStripProps<T>) {
  const { data, keyExtractor = (_, index) => String(index), renderItem, inset = 0, spacer } = props;
  const drawItem = guardRows(renderItem);
  const scroller = useRef<ScrollView>(null);
  const [widths] = useState(() => new Map<string, number>());
  const viewport = useRef(0);
  /** A scroll that was asked for before the items had been measured. */
  const pending = useRef<Parameters<DraggableStripHandle['scrollToIndex']>[0]>(undefined);
  const widthOf = (item: T, index: number) => widths.get(keyExtractor(item, index)) ?? 0;

  const { store, lift, rows, lifted, frameProps, scrollProps } = useDrag({
    data,
    axis: 'x',
    sizeOf: widthOf,
    inset,
    scrollTo: x => scroller.current?.scrollTo({ x, animated: false }),
    onDragBegin: props.onDragBegin,
    onDragEnd: props.onDragEnd,
  });

  function scrollWhenMeasured() {
    const sizes = rows.map(widthOf);
    if (!pending.current || viewport.current === 0 || sizes.includes(0)) return;
    const { index, animated, viewPosition } = pending.current;
    pending.current = undefined;
    const x = inset + startOf(sizes, index) - (viewport.current - (sizes[index] ?? 0)) * viewPosition;
    scroller.current?.scrollTo({ x: Math.max(x, 0), animated });
  }

  useImperativeHandle(ref, () => ({
    scrollToIndex(params) {
      pending.current = params;
      scrollWhenMeasured();
    },
  }));

  return (
    <View {...frameProps} style={styles.frame}>
      <ScrollView
        {...scrollProps}
        ref={scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.content}
        onLayout={({ nativeEvent }) => {
          viewport.current = nativeEvent.layout.width;
          scrollWhenMeasured();
        }}
      >
        <View style={{ width: inset }}>{spacer}</View>
        {rows.map((item, index) => (
          <Slot
            key={keyExtractor(item, index)}
            store={store}
            index={index}
            onLayout={({ nativeEvent }) => {
              widths.set(keyExtractor(item, index), nativeEvent.layout.width);
              scrollWhenMeasured();
            }}
          >
            {drawItem({ item, index, drag: () => lift(item), isActive: index === lifted })}
          </Slot>
        ))}
        <View style={{ minWidth: inset, flexGrow: 1 }}>{spacer}</View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%' },
  content: { flexGrow: 1 },
});
