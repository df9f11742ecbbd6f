import { useEffect, useState } from 'react';
import { files } from './index';

/** A URI that an image or video component can load. Undefined while it is resolved, or if the file is missing. */
export function useViewableUri(uri: string | null | undefined): string | undefined {
  const [found, setFound] = useState<{ uri: string; address: string }>();

  useEffect(() => {
    let isOver = false;
    if (uri) {
      files.viewableUri(uri).then(
        address => isOver || setFound({ uri, address }),
        () => {},
      );
    }
    return () => {
      isOver = true;
    };
  }, [uri]);

  return found && found.uri === uri ? found.address : undefined;
}
