import { useEffect } from 'react';
import { useStore } from 'zustand';
import type { GalleryProps } from '@/core/ui/images/zoomGallery';
import { laterCode } from '@/core/utils/laterCode';

const code = laterCode(async () => (await import('./GalleryComponent')).GalleryComponent);

const UNZOOMED = { setImageDimensions() {} };

/** The gallery for `MyImage`, which is in the first script. Until its code is there, the picture can't be zoomed. */
export function LaterGallery(props: GalleryProps) {
  const Gallery = useStore(code.state).value;
  useEffect(() => void code.load().catch(() => {}), []);
  return Gallery ? <Gallery {...props} /> : props.renderItem(UNZOOMED);
}
