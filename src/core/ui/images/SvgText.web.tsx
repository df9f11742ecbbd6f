import { Image } from 'react-native';
import type { ImageStyle, StyleProp } from 'react-native';
import type { SvgTextProps } from './svgTextProps';

/** As the address of a picture, because a browser runs no scripts in those. */
export const SvgText = ({ text, width, height, style, ...props }: SvgTextProps) => (
  <Image
    {...props}
    source={{ uri: `data:image/svg+xml;charset=utf-8,${encodeURIComponent(text)}` }}
    resizeMode="contain"
    style={[{ width, height } as ImageStyle, style as StyleProp<ImageStyle>]}
  />
);
