import type { ComponentType } from 'react';
import { ScrollView, View } from 'react-native';
import type { ScrollViewProps, ViewProps } from 'react-native';

/** A browser makes room for its keyboard and brings the focused field into view by itself. */
export const AwareScrollView: ComponentType<ScrollViewProps & { bottomOffset?: number }> = ScrollView;
export const KeyboardAvoidingView: ComponentType<ViewProps & { behavior?: 'height' | 'padding' }> = View;
