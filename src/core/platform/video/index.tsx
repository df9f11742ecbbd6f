/*
 * Shows a native video view whose paused state belongs to the parent. `isPaused` goes down to the
 * player in one effect, and the other reports the player's own changes up through
 * `onPausedChange`. The callbacks are effect events, so new functions from the parent don't renew
 * the subscriptions.
 */
import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent, type ComponentProps } from 'react';
import { escapeAddress } from '../files/escapeAddress';
import type { VideoPlayerProps } from './types';

export function VideoPlayer({ uri, width, height, isPaused, ...props }: VideoPlayerProps) {
  const player = useVideoPlayer({ uri: escapeAddress(uri), contentType: props.type ? 'progressive' : 'auto' });
  const onPausedChange = useEffectEvent(props.onPausedChange);
  const onError = useEffectEvent(props.onError);

  useEffect(() => {
    const subscriptions = [
      // A player that is buffering isn't playing either, but nobody has paused it.
      player.addListener('playingChange', ({ isPlaying }) => {
        // A pause at 'readyToPlay' reports true, a stall at 'loading' reports nothing, and playing
        // reports false at whatever status.
        if (isPlaying || player.status === 'readyToPlay') onPausedChange(!isPlaying);
      }),
      player.addListener('playToEnd', () => onPausedChange(true)),
      player.addListener('statusChange', ({ status }) => status === 'error' && onError()),
    ];
    return () => subscriptions.forEach(subscription => subscription.remove());
  }, [player]);

  // Runs on mount too, so a video with `isPaused` false starts by itself, and a replaced player
  // takes over the current state.
  useEffect(() => {
    if (isPaused) player.pause();
    else player.play();
  }, [player, isPaused]);

  return (
    <VideoView
      accessibilityLabel={props['aria-label']}
      player={player as ComponentProps<typeof VideoView>['player']}
      // The default surface ignores the opacity and transforms of the views around it.
      surfaceType="textureView"
      fullscreenOptions={{ enable: true }}
      onFullscreenEnter={() => props.onFullscreenChange(true)}
      onFullscreenExit={() => props.onFullscreenChange(false)}
      style={{ width, height }}
    />
  );
}
