import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { CachedPicture } from '@/core/platform/cachedPicture';
import type { PictureProps } from '@/core/platform/cachedPicture/types';
import { files } from '@/core/platform/files';
import { stillOf } from '@/core/platform/video/stillOf.web';
import { isVideo } from '@/core/utils/files/kinds';

/** Addresses that a browser can load as they are. */
const isLoadable = (uri: string) => !uri.startsWith('file://');

/** A picture among the app's files. For a video it shows the first frame, as Android's image view does. */
export function DevicePicture({ source, ...props }: PictureProps) {
  const uri = (typeof source === 'object' && source.uri) || '';
  const [found, setFound] = useState<{ uri: string; address: string }>();
  const fail = useEffectEvent(() => {
    props.onError?.();
    props.onLoadEnd?.();
  });

  useEffect(() => {
    if (isLoadable(uri)) return undefined;
    let isOver = false;
    files
      .viewableUri(uri)
      .then(address => (isVideo(uri) ? stillOf(address) : address))
      .then(
        address => isOver || setFound({ uri, address }),
        () => isOver || fail(),
      );
    return () => {
      isOver = true;
    };
  }, [uri]);

  if (isLoadable(uri)) return <CachedPicture {...props} source={source} />;
  if (found?.uri !== uri) return <View style={props.style as StyleProp<ViewStyle>} />;
  return <CachedPicture {...props} source={{ uri: found.address }} />;
}
