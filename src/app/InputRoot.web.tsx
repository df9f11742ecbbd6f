import type { ReactNode } from 'react';
import { View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';

/** In a browser gestures and the keyboard need no provider, so their libraries stay out of the first script. */
export const InputRoot = ({ children }: { children: ReactNode }) => <View style={globalStyles.fill}>{children}</View>;
