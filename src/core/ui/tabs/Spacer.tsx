import { View } from 'react-native';
import type { ViewStyle } from 'react-native';

/** An empty view whose props are its style. */
export const Spacer = (style: ViewStyle) => <View style={style} />;
