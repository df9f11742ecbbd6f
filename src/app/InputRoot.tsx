import type { ReactNode } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { globalStyles } from '@/core/ui/globalStyles';

/** Provides gesture and keyboard handling to the whole app. */
export const InputRoot = ({ children }: { children: ReactNode }) => (
  <GestureHandlerRootView style={globalStyles.fill}>
    <KeyboardProvider>{children}</KeyboardProvider>
  </GestureHandlerRootView>
);
