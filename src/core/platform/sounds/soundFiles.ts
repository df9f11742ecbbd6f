/*
 * Maps each sound name to its bundled WAV file, for `play` to look up.
 */
import sound1 from './files/sound_1.wav';
import sound2 from './files/sound_2.wav';
import sound3 from './files/sound_3.wav';
import soundDefault from './files/sound_default.wav';

export const soundFiles = { sound_default: soundDefault, sound_1: sound1, sound_2: sound2, sound_3: sound3 };
