import type { ScrollViewProps } from 'react-native';

type ScrollProps = Pick<
  ScrollViewProps,
  'scrollEnabled' | 'keyboardShouldPersistTaps' | 'keyboardDismissMode' | 'overScrollMode' | 'style'
>;

/** The list's props that differ by platform. Taps reach the rows while the keyboard is up. */
export const getScrollProps = (canScroll: boolean): ScrollProps => ({
  scrollEnabled: canScroll,
  keyboardShouldPersistTaps: 'always',
  keyboardDismissMode: 'none',
  overScrollMode: 'never',
  style: { flex: 1 },
});
