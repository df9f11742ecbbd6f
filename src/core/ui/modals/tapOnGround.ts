import type { ViewProps } from 'react-native';

/** Makes a view take taps without becoming a control. */
export const tapOnGround = (onTap: () => void): ViewProps => ({
  onStartShouldSetResponder: () => true,
  onResponderRelease: () => onTap(),
});
