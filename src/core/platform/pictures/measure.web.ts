export interface Measures {
  width: number;
  height: number;
  /** Seconds; 0 for a photo. */
  duration: number;
}

const UNKNOWN: Measures = { width: 0, height: 0, duration: 0 };

const measureVideo = (address: string) =>
  new Promise<Measures>(resolve => {
    const video = document.createElement('video');
    video.preload = 'metadata';
    video.onloadedmetadata = () => {
      // A truncated recording has an infinite duration.
      const duration = Number.isFinite(video.duration) ? video.duration : 0;
      resolve({ width: video.videoWidth, height: video.videoHeight, duration });
    };
    video.onerror = () => resolve(UNKNOWN);
    video.src = address;
  });

const measurePhoto = (address: string) =>
  new Promise<Measures>(resolve => {
    const image = new Image();
    image.onload = () => resolve({ width: image.naturalWidth, height: image.naturalHeight, duration: 0 });
    image.onerror = () => resolve(UNKNOWN);
    image.src = address;
  });

/** The size and duration as the browser decodes them. All 0 if it can't, or outside a browser. */
export async function measure(picture: Blob): Promise<Measures> {
  if (!globalThis.document) return UNKNOWN;
  const address = URL.createObjectURL(picture);
  try {
    return await (picture.type.startsWith('video/') ? measureVideo : measurePhoto)(address);
  } finally {
    URL.revokeObjectURL(address);
  }
}
