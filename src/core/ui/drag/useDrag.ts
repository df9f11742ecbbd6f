import { useEffect, useState, type ReactElement } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useStore } from 'zustand';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { reorderList } from '@/core/utils/objects';
import { createHeldPointer } from './createHeldPointer';
import { dropIndex, edgeSpeed, startOf } from './dragGeometry';

export interface DragEnd<T> {
  /** The rows in their new order. */
  data: readonly T[];
  from: number;
  /** Equal to `from` after a long press without a move. */
  to: number;
}

export interface DraggableProps<T> {
  data: readonly T[];
  keyExtractor?: (item: T, index: number) => string;
  /** Call `drag` from the row's long press. */
  renderItem: (info: { item: T; index: number; drag: () => void; isActive: boolean }) => ReactElement;
  onDragBegin?: (index: number) => void;
  /** Gets nothing if the system interrupted the drag. */
  onDragEnd?: (result?: DragEnd<T>) => void;
}

export interface Drag<T> {
  /** The rows as they were at the lift: a change during the drag must not move them under the finger. */
  rows: readonly T[];
  from: number;
  to: number;
  size: number;
  /** How far the row is from its own place. */
  travel: number;
  /** Where the row begins within the visible part of the list. */
  shownAt: number;
}

export type DragStore<T = unknown> = Pick<StoreApi<Drag<T> | undefined>, 'getState' | 'getInitialState' | 'subscribe'>;

interface DragOptions<T> extends Pick<DraggableProps<T>, 'data' | 'onDragBegin' | 'onDragEnd'> {
  axis: 'x' | 'y';
  sizeOf: (item: T, index: number) => number;
  /** The length of whatever stands before the first row, and after the last. */
  inset?: number;
  scrollTo: (offset: number) => void;
}

/** A lifted row stays in place until the pointer has moved this far. */
const ACTIVATION_DISTANCE = 10;

const clamp = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most));

function createDrag<T>(options: { readonly current: DragOptions<T> }) {
  const store = createStore<Drag<T> | undefined>(() => undefined);
  const pointer = createHeldPointer();
  let scrolled = 0;
  let viewport = 0;
  let frame = 0;

  function finish(isDropped: boolean) {
    const drag = store.getState();
    cancelAnimationFrame(frame);
    store.setState(undefined, true);
    if (!drag) return;
    const { rows, from, to } = drag;
    options.current.onDragEnd?.(isDropped ? { data: reorderList(rows, from, to), from, to } : undefined);
  }

  function lift(item: T) {
    const { data: rows, axis, sizeOf, inset = 0, onDragBegin } = options.current;
    const from = rows.indexOf(item);
    const sizes = rows.map(sizeOf);
    const size = sizes[from];
    if (store.getState() || size === undefined) return;
    const home = inset + startOf(sizes, from);
    const length = startOf(sizes, sizes.length) + 2 * inset;
    const liftedAt = home - scrolled;
    let moved: number | undefined;

    function place() {
      const shownAt = moved === undefined ? liftedAt : clamp(liftedAt + moved, 0, viewport - size!);
      const travel = shownAt + scrolled - home;
      store.setState({ rows, from, to: dropIndex(sizes, from, travel), size: size!, travel, shownAt }, true);
    }

    function scrollAtEdges() {
      const speed = moved ? edgeSpeed({ start: liftedAt + moved, size: size! }, viewport, moved) : 0;
      const offset = clamp(scrolled + speed, 0, length - viewport);
      if (speed !== 0 && offset !== scrolled) {
        scrolled = offset;
        options.current.scrollTo(offset);
        place();
      }
      frame = requestAnimationFrame(scrollAtEdges);
    }

    place();
    onDragBegin?.(from);
    const isFollowed = pointer.follow({
      onMove(travel) {
        if (moved === undefined && Math.abs(travel[axis]) < ACTIVATION_DISTANCE) return;
        moved = travel[axis];
        place();
      },
      onRelease: () => finish(true),
      onCancel: () => finish(false),
    });
    if (isFollowed) scrollAtEdges();
    else finish(true);
  }

  return {
    store,
    lift,
    cancel: () => finish(false),
    needsScrollLock: pointer.needsScrollLock,
    frameProps: {
      ...pointer.frameProps,
      onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
        viewport = options.current.axis === 'x' ? layout.width : layout.height;
      },
    },
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      scrolled = nativeEvent.contentOffset[options.current.axis];
    },
  };
}

/**
 * Reordering a list by long press and drag. The list itself renders only when a drag begins and ends; rows follow the
 * `store`. It needs no gesture library, so the tabs can use it from their first frame.
 */
export function useDrag<T>(options: DragOptions<T>) {
  const latest = useShadowValue(options);
  // oxlint-disable-next-line react/refs -- the options are only read in event handlers
  const [drag] = useState(() => createDrag(latest));
  useEffect(() => drag.cancel, [drag]);
  const frozen = useStore(drag.store, state => state?.rows);
  const lifted = useStore(drag.store, state => state?.from);
  return {
    store: drag.store,
    lift: drag.lift,
    rows: frozen ?? options.data,
    /** The index of the lifted row. */
    lifted,
    frameProps: drag.frameProps,
    scrollProps: { onScroll: drag.onScroll, scrollEventThrottle: 16, scrollEnabled: !frozen || !drag.needsScrollLock },
  };
}
