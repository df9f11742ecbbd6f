import { useEffect, useState } from 'react';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ImageStyle, StyleProp, ViewStyle } from 'react-native';
import { isNetworkConnected } from '@/core/network/reachability';
import { CachedPicture } from '@/core/platform/cachedPicture';
import type { PictureProps, PictureSize } from '@/core/platform/cachedPicture/types';
import { reachability } from '@/core/platform/reachability';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { globalStyles } from '../globalStyles';
import { DevicePicture } from './DevicePicture';
import { isEmptySource, toSourceRecord, type ImageSource } from './pictureSource';
import { zoomGallery, type GalleryPage } from './zoomGallery';

export interface MyImageProps extends Omit<PictureProps, 'source' | 'style'> {
  source?: ImageSource | null;
  style?: StyleProp<ImageStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Shown while there is no picture, or when it can't be loaded. */
  childrenError?: ReactNode;
  /** Always use the cached image component. */
  isFastImage?: boolean;
  canZoom?: boolean;
  zoomSwipeEnabled?: boolean;
}

interface PictureOrPlaceholderProps extends MyImageProps {
  onNaturalSize?: (size: PictureSize) => void;
}

function PictureOrPlaceholder({
  source,
  style,
  childrenError,
  isFastImage,
  onNaturalSize,
  ...props
}: PictureOrPlaceholderProps) {
  const [hasFailed, setHasFailed] = useState(false);
  // What failed for want of a connection is tried again with the next one.
  useEffect(() => {
    if (!hasFailed || isNetworkConnected()) return undefined;
    return reachability.onReport(({ isInternetReachable }) => isInternetReachable && setHasFailed(false));
  }, [hasFailed]);
  if (hasFailed || source === undefined || source === null || isEmptySource(source)) {
    return <View style={[styles.img, globalStyles.center, style as StyleProp<ViewStyle>]}>{childrenError}</View>;
  }
  const record = toSourceRecord(source);
  const isRemote = isFastImage || typeof record === 'number' || !isLocalUrl(record.uri);
  const Picture = isRemote ? CachedPicture : DevicePicture;
  const reportSize = (size: PictureSize) => {
    onNaturalSize?.(size);
    props.onLoad?.(size);
  };
  return (
    <Picture
      {...props}
      source={record}
      style={[styles.img, style]}
      onLoad={onNaturalSize || props.onLoad ? reportSize : undefined}
      onError={() => {
        setHasFailed(true);
        props.onError?.();
      }}
    />
  );
}

/** The app's image component. A new source resets its state, including a load error. */
export function MyImage({ containerStyle, canZoom = false, zoomSwipeEnabled = false, ...props }: MyImageProps) {
  const { source } = props;
  const key = typeof source === 'object' ? source?.uri : source;
  const draw = (page?: GalleryPage) => (
    <PictureOrPlaceholder key={key} {...props} onNaturalSize={page?.setImageDimensions} />
  );
  return (
    <View style={[styles.container, containerStyle]}>
      {canZoom && zoomGallery.Component && source ? (
        <zoomGallery.Component
          data={[toSourceRecord(source)]}
          renderItem={draw}
          numToRender={1}
          swipeEnabled={zoomSwipeEnabled}
        />
      ) : (
        draw()
      )}
    </View>
  );
}

// Not `flex: 1`: in a container without a height of its own, Android would then ignore the picture's height, too.
export const styles = StyleSheet.create({ img: { flexGrow: 1, flexShrink: 1 }, container: {} });
