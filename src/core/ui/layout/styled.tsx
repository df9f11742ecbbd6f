import type { ComponentType } from 'react';
import type { StyleProp } from 'react-native';
import type { Theme } from '../theme/theme';
import { useTheme } from '../theme/ThemeProvider';

/**
 * Wraps a component with a base style, which can depend on the theme and the props. The caller's `style` overrides it;
 * all other props pass through.
 */
export function styled<Props extends { style?: StyleProp<Style> }, Style, Extra extends object = object>(
  Component: ComponentType<Props>,
  look: NoInfer<Style> | ((theme: Theme, props: Extra) => NoInfer<Style>),
) {
  return function Styled(props: Props & Extra) {
    const theme = useTheme();
    const own = typeof look === 'function' ? (look as (theme: Theme, props: Extra) => Style)(theme, props) : look;
    return <Component {...props} style={[own, props.style]} />;
  };
}
