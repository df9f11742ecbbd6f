import type { ViewStyle } from 'react-native';
import { normalize, Spacing } from '../sizes';

/** The shape of a chip, and of the buttons that stand in a row with chips. */
export const chipFrame: ViewStyle = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: Spacing.xxs,
  height: normalize(34),
  paddingHorizontal: Spacing.sm,
  borderWidth: 1,
  borderRadius: normalize(17),
};
