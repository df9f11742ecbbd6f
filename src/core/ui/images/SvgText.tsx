import { SvgXml } from 'react-native-svg';
import type { SvgTextProps } from './svgTextProps';

/** Renders an SVG string. Invalid SVG renders nothing. */
export const SvgText = ({ text, ...props }: SvgTextProps) => <SvgXml xml={text} onError={() => {}} {...props} />;
