import { useEffect, useState } from 'react';
import { storage } from '@/core/storage/keyValue';
import { SvgText } from './SvgText';
import type { SvgTextProps } from './svgTextProps';

interface MySvgUriProps extends Omit<SvgTextProps, 'text'> {
  uri: string;
}

const isDrawing = (text?: string): text is string => Boolean(text?.includes('<svg'));

function readStored(uri: string) {
  const text = storage.get(`URI_CACHE_${uri}`);
  return isDrawing(text) ? text : undefined;
}

/** The server's error page is no flag: only a drawing is kept, since what is kept stays for good. */
async function fetchDrawing(uri: string) {
  const answer = await fetch(uri);
  const text = await answer.text();
  if (!answer.ok || !isDrawing(text))
    throw new Error(`No drawing came, but an answer with the status ${answer.status}`);
  return text;
}

/** A flag or icon from the server, drawn from the copy on the device once it has been fetched. */
export function MySvgUri({ uri, ...props }: MySvgUriProps) {
  const [fetched, setFetched] = useState<string>();
  const stored = readStored(uri);

  useEffect(() => {
    if (stored) return undefined;
    let isWanted = true;
    fetchDrawing(uri)
      .then(text => {
        if (isWanted) setFetched(text);
        storage.set(`URI_CACHE_${uri}`, text);
      })
      .catch(error => console.warn('A drawing could not be fetched or kept', error));
    return () => {
      isWanted = false;
    };
  }, [uri, stored]);

  const text = stored ?? fetched;
  return text ? <SvgText {...props} text={text} /> : null;
}
