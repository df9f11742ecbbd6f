import type { ReactNode } from 'react';
import { Keyboard, TouchableWithoutFeedback, View } from 'react-native';
import { globalStyles } from '../globalStyles';

/** Dismisses the keyboard on a tap outside the fields. Screen readers see only its children. */
export const DismissSurface = ({ children }: { children?: ReactNode }) => (
  <TouchableWithoutFeedback accessible={false} focusable={false} onPress={Keyboard.dismiss}>
    <View style={globalStyles.fill}>{children}</View>
  </TouchableWithoutFeedback>
);
