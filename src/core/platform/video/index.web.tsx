import { useEffect, useEffectEvent, useRef } from 'react';
import { files } from '../files';
import type { VideoPlayerProps } from './types';

/** Of the browser's own bar with the buttons and the timeline. */
const CONTROLS_HEIGHT = 72;

/** A pager around the player captures each pointer that it hears of, which would end a drag on the timeline. */
function keepDragsOnControls(video: HTMLVideoElement, signal: AbortSignal) {
  let isForPager = false;
  const filter = (event: PointerEvent) => {
    if (event.type === 'pointerdown') {
      isForPager = !document.fullscreenElement && event.offsetY < video.clientHeight - CONTROLS_HEIGHT;
    }
    if (!isForPager) event.stopPropagation();
  };
  video.addEventListener('pointerdown', filter, { signal });
  video.addEventListener('pointermove', filter, { signal });
  video.addEventListener('pointerup', () => (isForPager = false), { signal });
}

export function VideoPlayer({ uri, width, height, isPaused, ...props }: VideoPlayerProps) {
  const element = useRef<HTMLVideoElement>(null);
  const onError = useEffectEvent(props.onError);
  const onFullscreenChange = useEffectEvent(props.onFullscreenChange);

  const follow = useEffectEvent((shouldPause = isPaused) => {
    const video = element.current;
    if (!video?.src) return;
    if (shouldPause) return video.pause();
    // Without a recent tap a browser may refuse to start. Other failures arrive as an error event.
    video.play().catch((error: Error) => error.name === 'NotAllowedError' && props.onPausedChange(true));
  });
  useEffect(() => follow(isPaused), [isPaused]);

  useEffect(() => {
    const video = element.current!;
    const stop = new AbortController();
    const { signal } = stop;
    video.addEventListener('error', () => onError(), { signal });
    video.addEventListener('fullscreenchange', () => onFullscreenChange(document.fullscreenElement === video), {
      signal,
    });
    keepDragsOnControls(video, signal);
    files.viewableUri(uri).then(
      address => {
        if (signal.aborted) return;
        video.src = address;
        follow();
      },
      () => signal.aborted || onError(),
    );
    return () => {
      stop.abort();
      // A removed element would go on downloading.
      video.removeAttribute('src');
      video.load();
    };
  }, [uri]);

  return (
    <video
      ref={element}
      controls
      playsInline
      aria-label={props['aria-label']}
      onPlay={() => props.onPausedChange(false)}
      onPause={() => props.onPausedChange(true)}
      style={{ width, height, touchAction: 'none' }}
    />
  );
}
