import { useState } from 'react';
import type { ComponentType, ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ImageStyle, StyleProp, ViewStyle } from 'react-native';
import { CachedPicture } from '@/core/platform/cachedPicture';
import type { PictureProps, PictureSize } from '@/core/platform/cachedPicture/types';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { globalStyles } from '../globalStyles';
import { DevicePicture } from './DevicePicture';
import { isEmptySource, toSourceRecord, type ImageSource } from './pictureSource';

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

interface GalleryPage {
  setImageDimensions: (size: PictureSize) => void;
}

export interface GalleryProps {
  data: readonly ImageSource[];
  renderItem: (page: GalleryPage) => ReactElement;
  numToRender: number;
  swipeEnabled: boolean;
}

let GalleryComponent: ComponentType<GalleryProps> | undefined;

/** The media feature registers its zoomable gallery here at startup, since the core can't import it. */
export function registerGallery(component: ComponentType<GalleryProps>) {
  GalleryComponent = component;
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
  if (hasFailed || source === undefined || source === null || isEmptySource(source)) {
    return <View style={[styles.img, globalStyles.center, style as StyleProp<ViewStyle>]}>{childrenError}</View>;
  }
  const record = toSourceRecord(source);
  const isRemote = isFastImage || typeof record === 'number' || !isLocalUrl(record.uri);
  const Picture = isRemote ? CachedPicture : DevicePicture;
  return (
    <Picture
      {...props}
      source={record}
      style={[styles.img, style]}
      onLoad={size => {
        onNaturalSize?.(size);
        props.onLoad?.(size);
      }}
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
      {canZoom && GalleryComponent && source ? (
        <GalleryComponent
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

export const styles = StyleSheet.create({ img: { flex: 1 }, container: {} });
