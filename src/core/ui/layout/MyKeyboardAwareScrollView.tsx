import type { ReactNode } from 'react';
import type { ScrollViewProps } from 'react-native';
import { globalStyles } from '../globalStyles';
import { normalize } from '../sizes';
import { dismissOnDrag } from './dismissOnDrag';
import { AwareScrollView } from './keyboardViews';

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
