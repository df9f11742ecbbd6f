import type { ComponentType } from 'react';
import Animated from 'react-native-reanimated';

/** Makes any component take animated styles and properties. */
export function withAnimated<Props extends object>(Component: ComponentType<Props>) {
  const Wrapper = (props: Props) => <Component {...props} />;
  Wrapper.displayName = `WithAnimated(${Component.displayName || Component.name || 'Component'})`;
  return Animated.createAnimatedComponent(Wrapper);
}
