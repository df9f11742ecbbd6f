import { Image } from 'react-native';
import type { ImageStyle, StyleProp } from 'react-native';
import type { SvgTextProps } from './svgTextProps';

/** Rendered as an image with a data URI, because browsers don't run scripts in SVG images. */
export const SvgText = ({ text, width, height, style, ...props }: SvgTextProps) => (
  <Image
    {...props}
    source={{ uri: `data:image/svg+xml;charset=utf-8,${encodeURIComponent(text)}` }}
    resizeMode="contain"
    style={[{ width, height } as ImageStyle, style as StyleProp<ImageStyle>]}
  />
);
