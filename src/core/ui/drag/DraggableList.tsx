import type { FlashListRef } from '@shopify/flash-list';
import { useRef, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { TransitionView } from '../layout/TransitionView';
import { MyList, type MyListProps } from '../lists/MyList';
import { shiftOf } from './dragGeometry';
import { useDrag, type DraggableProps, type DragStore } from './useDrag';

interface DraggableListProps<T>
  extends Omit<DraggableProps<T>, 'renderItem'>, Pick<MyListProps<T>, 'empty' | 'decelerationRate' | 'getItemType'> {
  /** Call `drag` from the row's long press. */
  renderItem: (info: { item: T; drag: () => void; isActive: boolean }) => ReactElement;
  getItemHeight: (item: T) => number;
}

interface PlacedProps {
  store: DragStore;
  children: ReactNode;
}

export const STEP_ASIDE_TIME = 150;

/** Goes by its item: the list doesn't render a row again when only its index changes. */
function Slot({ store, item, children }: PlacedProps & { item: unknown }) {
  // Undefined while nothing is dragged: after a drop the rows take their new places without sliding.
  const shift = useStore(store, drag => drag && shiftOf(drag.rows.indexOf(item), drag));
  const isLifted = useStore(store, drag => drag?.rows[drag.from] === item);
  return (
    <TransitionView
      duration={shift === undefined ? 0 : STEP_ASIDE_TIME}
      style={{ opacity: isLifted ? 0 : 1, transform: [{ translateY: shift ?? 0 }] }}
    >
      {children}
    </TransitionView>
  );
}

/** A copy of the lifted row above the list, which may recycle the row's own view while it scrolls. */
function LiftedRow({ store, children }: PlacedProps) {
  const translateY = useStore(store, drag => drag?.shownAt ?? 0);
  return (
    <View testID="lifted" aria-hidden pointerEvents="none" style={[styles.lifted, { transform: [{ translateY }] }]}>
      {children}
    </View>
  );
}

const ignore = () => {};

/** A virtualised list of any length whose rows can be dragged to another place. */
export function DraggableList<T>(props: DraggableListProps<T>) {
  const { data, renderItem, getItemHeight, onDragBegin, onDragEnd, ...listProps } = props;
  const list = useRef<FlashListRef<T>>(null);
  const { store, lift, rows, lifted, frameProps, scrollProps } = useDrag({
    data,
    axis: 'y',
    sizeOf: getItemHeight,
    scrollTo: offset => list.current?.scrollToOffset({ offset, animated: false }),
    onDragBegin,
    onDragEnd,
  });
  return (
    <View {...frameProps} style={styles.frame}>
      <MyList
        {...listProps}
        {...scrollProps}
        ref={list}
        data={rows}
        renderItem={({ item }) => (
          <Slot store={store} item={item}>
            {renderItem({ item, drag: () => lift(item), isActive: false })}
          </Slot>
        )}
      />
      {lifted !== undefined && (
        <LiftedRow store={store}>{renderItem({ item: rows[lifted]!, drag: ignore, isActive: true })}</LiftedRow>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  lifted: { position: 'absolute', top: 0, left: 0, right: 0, boxShadow: '0px 2px 10px rgba(0, 0, 0, 0.18)' },
});
