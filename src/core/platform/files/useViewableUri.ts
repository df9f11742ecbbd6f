import { useEffect, useState } from 'react';
import { files } from './index';

/** The address under which a picture or video can be shown. Nothing while it is looked up, or when the file is gone. */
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
