import { useLayoutEffect, useRef, useState } from 'react';
import { Image } from 'react-native';
import type { PictureProps } from './types';

/** The load event has lost its target by the time it is passed on. The picture is in memory, so this costs nothing. */
function measure(uri: string, { onLoad }: PictureProps) {
  if (!onLoad) return;
  const image = document.createElement('img');
  image.onload = () => onLoad({ width: image.naturalWidth, height: image.naturalHeight });
  image.src = uri;
}

/** Relies on the browser's HTTP cache. */
export function CachedPicture(props: PictureProps) {
  const latest = useRef(props);
  useLayoutEffect(() => void (latest.current = props));
  // react-native-web loads the picture again whenever one of its handlers changes.
  const [handlers] = useState(() => ({
    onLoad() {
      const { source } = latest.current;
      if (typeof source === 'object' && source.uri) measure(source.uri, latest.current);
    },
    onError: () => latest.current.onError?.(),
    onLoadEnd: () => latest.current.onLoadEnd?.(),
  }));
  return <Image {...props} {...handlers} />;
}
