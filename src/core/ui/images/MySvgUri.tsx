import { useEffect, useState } from 'react';
import { fetchDrawing, storedDrawing } from './drawings';
import { SvgText } from './SvgText';
import type { SvgTextProps } from './svgTextProps';

interface MySvgUriProps extends Omit<SvgTextProps, 'text'> {
  uri: string;
}

/**
 * A flag or icon from the server, drawn from the copy on the device once it has been fetched. With a new address, the
 * drawing before stays until the new one is there.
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
