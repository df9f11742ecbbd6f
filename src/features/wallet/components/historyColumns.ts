import { StyleSheet } from 'react-native';
import { Spacing } from '@/core/ui/sizes';

/** The columns of the point history, for its heading and its rows. */
export const historyColumns = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  content: { flex: 4 },
  amount: { flex: 3, textAlign: 'center' },
  remaining: { flex: 3, textAlign: 'right' },
});
