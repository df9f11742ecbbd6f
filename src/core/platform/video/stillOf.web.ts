import { atMost } from '../atMost';

const LONGEST_SIDE = 720;
/** A browser has only a few video decoders. */
const inTurn = atMost(2);

const stills = new Map<string, Promise<string>>();

async function drawStill(address: string) {
  const video = Object.assign(document.createElement('video'), { muted: true, preload: 'auto' });
  try {
    await new Promise((resolve, reject) => {
      // Some browsers draw nothing before a seek.
      video.onloadedmetadata = () => (video.currentTime = 0.01);
      video.onseeked = resolve;
      video.onerror = () => reject(new Error('The video cannot be decoded.'));
      video.src = address;
    });
    const scale = Math.min(LONGEST_SIDE / Math.max(video.videoWidth, video.videoHeight), 1);
    const canvas = new OffscreenCanvas(Math.round(video.videoWidth * scale), Math.round(video.videoHeight * scale));
    canvas.getContext('2d')!.drawImage(video, 0, 0, canvas.width, canvas.height);
    return URL.createObjectURL(await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.8 }));
  } finally {
    video.removeAttribute('src');
    video.load();
  }
}

/** An object URL of a video's first frame, valid while the page is open. */
export function stillOf(address: string): Promise<string> {
  const still = stills.get(address) ?? inTurn(() => drawStill(address));
  stills.set(address, still);
  return still;
}

export function forgetStills() {
  for (const still of stills.values()) still.then(URL.revokeObjectURL, () => {});
  stills.clear();
}
