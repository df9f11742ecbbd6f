import { FlashList } from '@shopify/flash-list';
import type { FlashListProps, FlashListRef } from '@shopify/flash-list';
import type { ReactElement, Ref } from 'react';
import { guardRows } from '../errors/guardRows';
import { globalStyles } from '../globalStyles';
import { dismissOnDrag } from '../layout/dismissOnDrag';
import { SCREEN_HEIGHT } from '../sizes';
import { ListCell } from './ListCell';

export interface MyListProps<T> extends FlashListProps<T> {
  /** Shown while there are no rows. */
  empty?: ReactElement;
  ref?: Ref<FlashListRef<T>>;
}

/** The default props of all lists. */
export const listSettings = {
  keyboardShouldPersistTaps: 'always',
  ...dismissOnDrag,
  contentContainerStyle: globalStyles.flexGrow,
  // Otherwise a row that comes or moves to the top would push the list's header, and itself, out of sight.
  maintainVisibleContentPosition: { disabled: true },
  // Effectively the very end, with 2 px of tolerance because browsers can stop scrolling a fraction short.
  onEndReachedThreshold: 0.001 + 2 / SCREEN_HEIGHT,
  // The first rows are rendered and measured in batches. The default of 2 takes six layout passes to fill a screen.
  overrideProps: { initialDrawBatchSize: 12 },
} as const;

/**
 * The app's virtualised list. A row re-renders only when its item or `extraData` changes, so pass anything else that
 * rows depend on through `extraData`. That includes `index`: a row that only moves keeps its old one. Each row has its
 * own error boundary.
 */
export const MyList = <T,>({ empty, renderItem, ...props }: MyListProps<T>) => (
  <FlashList
    {...listSettings}
    CellRendererComponent={ListCell}
    ListEmptyComponent={empty}
    {...props}
    renderItem={guardRows(renderItem)}
  />
);
