import { SvgXml } from 'react-native-svg';
import type { SvgTextProps } from './svgTextProps';

/** Draws the elements that the text describes; one that describes none leaves the place empty. */
export const SvgText = ({ text, ...props }: SvgTextProps) => <SvgXml xml={text} onError={() => {}} {...props} />;
