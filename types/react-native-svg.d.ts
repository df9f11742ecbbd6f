import type { ColorValue, ViewProps } from 'react-native';

// The library's types for the browser leave out the properties of the drawing itself, and with them those of every icon.
declare module 'react-native-svg' {
  interface SvgProps extends ViewProps {
    color?: ColorValue;
    fill?: ColorValue;
    strokeWidth?: number | string;
  }
}
