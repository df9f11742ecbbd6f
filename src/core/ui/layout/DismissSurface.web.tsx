import type { ReactNode } from 'react';
import { View } from 'react-native';
import { globalStyles } from '../globalStyles';

/** A browser leaves a field by itself at a tap beside it. A touchable here would also hear of the taps into a field. */
export const DismissSurface = ({ children }: { children?: ReactNode }) => (
  <View style={globalStyles.fill}>{children}</View>
);
