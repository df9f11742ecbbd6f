/*
 * Shows a message in small accent-coloured text, aligned to the start of its container. The
 * explicit `aria-live` makes the announcement polite, where the role `alert` alone would imply an
 * assertive one.
 */
import { View } from 'react-native';
import type { StyleProp, TextStyle, ViewProps, ViewStyle } from 'react-native';
import { FontSizes, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';

interface ErrorMessageProps extends ViewProps {
  /**
   * Isn't checked here: without a message the padding still takes up space, so render the
   * component only when there is one.
   */
  errorMessage?: string;
  errorStyle?: StyleProp<ViewStyle>;
  errorMessageStyle?: StyleProp<TextStyle>;
}

/** A field's validation error. Screen readers announce it when it appears. */
export function MyErrorMessageComponent({ errorMessage, errorStyle, errorMessageStyle, ...props }: ErrorMessageProps) {
  const { color } = useTheme();
  return (
    <View
      {...props}
      style={[
        { marginHorizontal: Spacing.md, paddingVertical: Spacing.xxs, alignSelf: 'flex-start' },
        errorStyle,
        props.style,
      ]}
    >
      <MyText
        role="alert"
        aria-live="polite"
        style={[{ color: color.accents.primary, fontSize: FontSizes.xs }, errorMessageStyle]}
      >
        {errorMessage}
      </MyText>
    </View>
  );
}
