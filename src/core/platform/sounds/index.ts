import { createAudioPlayer, type AudioPlayer } from 'expo-audio';
import { soundFiles } from './soundFiles';
import type { Sounds } from './types';

let player: AudioPlayer | undefined;

function stop() {
  player?.remove();
  player = undefined;
}

export const sounds: Sounds = {
  play(name) {
    stop();
    player = createAudioPlayer(soundFiles[name]);
    player.play();
  },
  stop,
};
