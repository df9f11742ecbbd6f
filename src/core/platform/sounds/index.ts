/*
 * Plays one bundled sound at a time. `play` calls `stop` first, which releases the shared `player`
 * before another is created.
 */
import { createAudioPlayer, type AudioPlayer } from 'expo-audio';
import { soundFiles } from './soundFiles';
import type { Sounds } from './types';

let player: AudioPlayer | undefined;

function stop() {
  // `remove` alone only unregisters the player; the sound would keep playing.
  player?.pause();
  player?.remove();
  player?.release();
  player = undefined;
}

export const sounds: Sounds = {
  play(name) {
    stop();
    try {
      player = createAudioPlayer(soundFiles[name]);
      player.play();
    } catch (error) {
      // If starting fails after creation, `player` stays set and the next `stop` releases it.
      console.debug(`A sound was not played. ${String(error)}`);
    }
  },
  stop,
};
