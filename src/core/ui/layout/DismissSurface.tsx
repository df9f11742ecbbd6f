import type { ReactNode } from 'react';
import { Keyboard, TouchableWithoutFeedback, View } from 'react-native';
import { globalStyles } from '../globalStyles';

/** A tap beside the fields puts the keyboard away. Screen readers don't meet this surface, only what lies on it. */
export const DismissSurface = ({ children }: { children?: ReactNode }) => (
  <TouchableWithoutFeedback accessible={false} focusable={false} onPress={Keyboard.dismiss}>
    <View style={globalStyles.fill}>{children}</View>
  </TouchableWithoutFeedback>
);
