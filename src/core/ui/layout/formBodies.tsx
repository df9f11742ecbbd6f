import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import type { ScrollViewProps, ViewProps } from 'react-native';
import Animated from 'react-native-reanimated';
import { globalStyles } from '../globalStyles';
import { normalize } from '../sizes';
import { MyContainer } from './containers';
import { dismissOnDrag } from './dismissOnDrag';
import { DismissSurface } from './DismissSurface';
import { AwareScrollView, KeyboardAvoidingView } from './keyboardViews';
import { withAnimated } from './withAnimated';

interface KeyboardAwareProps extends ScrollViewProps {
  /** More room between the focused field and the keyboard. */
  extraScrollHeight?: number;
  bottomComponent?: ReactNode;
}

/** The body of a form: the focused field stays above the keyboard. */
export function MyKeyboardAwareScrollView(props: KeyboardAwareProps) {
  const { extraScrollHeight = 0, bottomComponent, children, ...scrollProps } = props;
  return (
    <AwareScrollView
      bottomOffset={normalize(20) + extraScrollHeight}
      keyboardShouldPersistTaps="always"
      {...dismissOnDrag}
      style={globalStyles.fill}
      contentContainerStyle={globalStyles.flexGrow}
      {...scrollProps}
    >
      {children}
      {bottomComponent}
    </AwareScrollView>
  );
}

export const MyKeyboardAwareAnimatedScrollView = withAnimated(MyKeyboardAwareScrollView);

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
