import { ErrorMessages } from '@shopify/flash-list/dist/errors/ErrorMessages';
import { useImperativeHandle, useLayoutEffect, useRef, type Ref } from 'react';
import { View, type LayoutChangeEvent, type ViewProps } from 'react-native';
import { placeRow } from './rowOrder.web';

interface ListCellProps extends ViewProps {
  index: number;
  ref?: Ref<View>;
}

/**
 * A browser reports a row's size a moment later. By then the row may have gone or show another item, and the list throws
 * an error at a size for a row that it no longer has.
 */
export function ListCell({ onLayout, index, ref, ...props }: ListCellProps) {
  const cell = useRef<View>(null);
  useImperativeHandle(ref, () => cell.current!, []);
  useLayoutEffect(() => placeRow(cell.current as unknown as Element, index), [index]);

  const listener = useRef<typeof onLayout>(undefined);
  useLayoutEffect(() => {
    listener.current = onLayout;
    return () => void (listener.current = undefined);
  }, [onLayout]);
  const reportSize = (event: LayoutChangeEvent) => {
    try {
      listener.current?.(event);
    } catch (error) {
      // The list counts with new rows as soon as they are rendered, which is before they replace the old ones.
      if ((error as Error).message !== ErrorMessages.indexOutOfBounds) throw error;
    }
  };
  return <View {...props} ref={cell} onLayout={reportSize} />;
}
