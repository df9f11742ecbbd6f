/*
 * Reads codes in a browser, from the camera or a picture. Both ways turn their source into a
 * bitmap and hand it to `readCodes`. The mounted view runs a loop that decodes a frame, reports
 * and pauses, and unmounting ends it through an abort signal.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { files } from '../files';
import { readCodes } from './readCodes.web';
import type { Scanner, ScannerViewProps } from './types';

/** Milliseconds between two frames that are decoded. */
const PAUSE = 200;

const filling = { position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'cover' } as const;

async function readFrom(source: ImageBitmapSource, formats: Parameters<typeof readCodes>[1]) {
  const picture = await createImageBitmap(source);
  // Frees the bitmap even if decoding fails; the loop makes a new one for each frame.
  return readCodes(picture, formats).finally(() => picture.close());
}

/** Shows the camera in `video` and reports what it reads, until `signal` aborts. Rejects if there is no camera. */
async function runCamera(video: HTMLVideoElement, onCodes: (texts: string[]) => void, signal: AbortSignal) {
  const stream = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
  const stop = () => stream.getTracks().forEach(track => track.stop());
  // The view may go away while the browser still asks for permission. The abort event has then
  // passed, and without this check the camera would stay on.
  if (signal.aborted) return stop();
  signal.addEventListener('abort', stop);
  video.srcObject = stream;
  while (!signal.aborted) {
    // Fails until the first frame is there.
    const texts = await readFrom(video, ['QRCode', 'EAN13']).catch(() => []);
    if (texts.length > 0 && !signal.aborted) onCodes(texts);
    // The pause starts after decoding, so slow frames never overlap.
    await new Promise(resolve => setTimeout(resolve, PAUSE));
  }
}

function ScannerView(props: ScannerViewProps) {
  const video = useRef<HTMLVideoElement>(null);
  // Lets the effect, which runs once per mount, call the newest handlers without restarting the
  // camera.
  const onCodes = useEffectEvent(props.onCodes);
  const onUnavailable = useEffectEvent(props.onUnavailable);

  useEffect(() => {
    const running = new AbortController();
    runCamera(video.current!, texts => onCodes(texts), running.signal).catch(() => {
      if (!running.signal.aborted) onUnavailable();
    });
    return () => running.abort();
  }, []);

  return <video ref={video} aria-hidden autoPlay muted playsInline style={filling} />;
}

export const scanner: Scanner = {
  View: ScannerView,
  readPicture: async uri => readFrom(await files.readBlob(uri), ['QRCode']),
};
