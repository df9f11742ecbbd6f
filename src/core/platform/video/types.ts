/** A player with the platform's own controls. Its owner decides whether it is paused. */
export interface VideoPlayerProps {
  /** A local or a web address. */
  uri: string;
  /** The MIME type, if it is known. It tells Android that the address is a file and no stream's playlist. */
  type?: string;
  width: number;
  height: number;
  isPaused: boolean;
  /** The person has used the controls, the video has ended, or it wasn't allowed to start. */
  onPausedChange: (isPaused: boolean) => void;
  onFullscreenChange: (isFullscreen: boolean) => void;
  /** The video can't be loaded or decoded. */
  onError: () => void;
  'aria-label': string;
}
