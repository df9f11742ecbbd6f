import { parse, SvgAst, type XmlAST } from 'react-native-svg';
import type { SvgTextProps } from './svgTextProps';

/** These would load an address of the drawing's choice, which may be a file of this device. */
const NO_SHAPES = new Set(['image', 'feImage', 'foreignObject']);

function keepShapes(node: XmlAST): XmlAST {
  const children = node.children as (XmlAST | string)[];
  node.children = children
    .filter(child => typeof child === 'string' || !NO_SHAPES.has(child.tag))
    .map(child => (typeof child === 'string' ? child : keepShapes(child)));
  return node;
}

function read(text: string) {
  try {
    return parse(text, keepShapes);
  } catch {
    return null;
  }
}

/** Renders the shapes of an SVG string. Invalid SVG renders nothing. */
export const SvgText = ({ text, ...props }: SvgTextProps) => <SvgAst ast={read(text)} override={props} />;
