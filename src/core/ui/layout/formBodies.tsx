import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import type { ScrollViewProps, ViewProps } from 'react-native';
import Animated from 'react-native-reanimated';
import { globalStyles } from '../globalStyles';
import { MyContainer } from './containers';
import { DismissSurface } from './DismissSurface';
import { KeyboardAvoidingView } from './keyboardViews';

interface KeyboardAvoidingProps extends ScrollViewProps {
  hasScroll?: boolean;
  isAnimated?: boolean;
  /** Rendered below the scroll view, and kept above the keyboard. */
  bottomComponent?: ReactNode;
}

export function MyKeyboardAvoidingView(props: KeyboardAvoidingProps) {
  const { hasScroll = true, isAnimated = false, bottomComponent, children, ...scrollProps } = props;
  const Scroll = isAnimated ? Animated.ScrollView : ScrollView;
  return (
    <KeyboardAvoidingView behavior="height" style={globalStyles.fill}>
      {hasScroll ? (
        <Scroll keyboardShouldPersistTaps="always" contentContainerStyle={globalStyles.flexGrow} {...scrollProps}>
          <DismissSurface>{children}</DismissSurface>
        </Scroll>
      ) : (
        <MyContainer {...scrollProps}>
          <DismissSurface>{children}</DismissSurface>
        </MyContainer>
      )}
      {bottomComponent}
    </KeyboardAvoidingView>
  );
}

export const MyKeyboardAvoidingViewWithoutScroll = ({ children, style, ...props }: ViewProps) => (
  <KeyboardAvoidingView behavior="height" {...props} style={[globalStyles.fill, style]}>
    <DismissSurface>{children}</DismissSurface>
  </KeyboardAvoidingView>
);
