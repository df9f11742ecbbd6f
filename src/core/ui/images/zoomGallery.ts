import type { ComponentType, ReactElement } from 'react';
import type { PictureSize } from '@/core/platform/cachedPicture/types';
import type { ImageSource } from './pictureSource';

export interface GalleryPage {
  setImageDimensions: (size: PictureSize) => void;
}

export interface GalleryProps {
  data: readonly ImageSource[];
  renderItem: (page: GalleryPage) => ReactElement;
  numToRender: number;
  swipeEnabled: boolean;
}

/** What `MyImage` zooms with. */
export const zoomGallery: { Component?: ComponentType<GalleryProps> } = {};

/** The media feature registers its zoomable gallery here at startup, since the core can't import it. */
export function registerGallery(component: ComponentType<GalleryProps>) {
  zoomGallery.Component = component;
}
