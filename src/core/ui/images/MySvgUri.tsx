import { useEffect, useState } from 'react';
import { fetchDrawing, storedDrawing } from './drawings';
import { SvgText } from './SvgText';
import type { SvgTextProps } from './svgTextProps';

interface MySvgUriProps extends Omit<SvgTextProps, 'text'> {
  uri: string;
}

/**
 * An SVG flag or icon from the server, cached on the device. When `uri` changes, the old image stays until the new one
 * has loaded.
 */
export function MySvgUri({ uri, ...props }: MySvgUriProps) {
  const stored = storedDrawing(uri);
  const [text, setText] = useState(stored);
  if (stored && stored !== text) setText(stored);

  useEffect(() => {
    if (stored) return undefined;
    let isWanted = true;
    fetchDrawing(uri).then(
      fetched => isWanted && setText(fetched),
      error => console.warn('A drawing could not be fetched', error),
    );
    return () => {
      isWanted = false;
    };
  }, [uri, stored]);

  return text ? <SvgText {...props} text={text} /> : null;
}
