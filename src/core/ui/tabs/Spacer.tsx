import { View } from 'react-native';
import type { ViewStyle } from 'react-native';

/** A gap: its style is all that it takes. */
export const Spacer = (style: ViewStyle) => <View style={style} />;
