import type { ReactNode } from 'react';
import { View } from 'react-native';
import { globalStyles } from '../globalStyles';

/** Browsers blur a field on an outside tap by themselves. A touchable here would also receive taps inside fields. */
export const DismissSurface = ({ children }: { children?: ReactNode }) => (
  <View style={globalStyles.fill}>{children}</View>
);
