import { FlashList } from '@shopify/flash-list';
import type { FlashListProps, FlashListRef } from '@shopify/flash-list';
import type { ReactElement, Ref } from 'react';
import { globalStyles } from '../globalStyles';
import { dismissOnDrag } from '../layout/dismissOnDrag';
import { SCREEN_HEIGHT } from '../sizes';

export interface MyListProps<T> extends FlashListProps<T> {
  /** Shown while there are no rows. */
  empty?: ReactElement;
  ref?: Ref<FlashListRef<T>>;
}

/** How every list of the app behaves. */
export const listSettings = {
  keyboardShouldPersistTaps: 'always',
  ...dismissOnDrag,
  contentContainerStyle: globalStyles.flexGrow,
  // At the very end, but for the fractions of a pixel by which a browser's scrolling may fall short of it.
  onEndReachedThreshold: 0.001 + 2 / SCREEN_HEIGHT,
} as const;

/**
 * The list behind every list: however long, only the rows in view are drawn, and a row is drawn again only when its item
 * or `extraData` changes. What else the rows show must therefore come through `extraData`.
 */
export const MyList = <T,>({ empty, ...props }: MyListProps<T>) => (
  <FlashList {...listSettings} ListEmptyComponent={empty} {...props} />
);
