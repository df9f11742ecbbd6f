import { soundFiles } from './soundFiles';
import type { Sounds } from './types';

let audio: HTMLAudioElement | undefined;

function stop() {
  audio?.pause();
  audio = undefined;
}

export const sounds: Sounds = {
  play(name) {
    stop();
    if (!globalThis.Audio) return;
    const source = soundFiles[name];
    audio = new Audio(typeof source === 'object' ? source.uri : String(source));
    // Browsers block autoplay until the user has interacted with the page.
    audio.play().catch(() => {});
  },
  stop,
};
