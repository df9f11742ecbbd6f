import { View } from 'react-native';
import type { MonthPageProps } from './monthPageProps';

/** A page of the month's pager. Its neighbours are drawn too, but can't be reached. */
export const MonthPage = ({ isShown, left, width, children }: MonthPageProps) => (
  <View
    testID="month"
    aria-hidden={!isShown}
    importantForAccessibility={isShown ? 'auto' : 'no-hide-descendants'}
    style={{ position: 'absolute', top: 0, bottom: 0, left, width }}
  >
    {children}
  </View>
);
