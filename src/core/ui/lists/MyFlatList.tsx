import type { Ref } from 'react';
import { FlatList, type FlatListProps } from 'react-native';
import { guardRows } from '../errors/guardRows';

interface MyFlatListProps<T> extends FlatListProps<T> {
  ref?: Ref<FlatList<T>>;
}

/** React Native's own list, for strips, pagers and what is as high as its rows. Each row has its own error boundary. */
export const MyFlatList = <T,>({ renderItem, ...props }: MyFlatListProps<T>) => (
  <FlatList {...props} renderItem={guardRows(renderItem)} />
);
