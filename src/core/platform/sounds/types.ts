/** The sounds that ship with the app; notification channels use the same ones by the same names. */
export type SoundName = 'sound_default' | 'sound_1' | 'sound_2' | 'sound_3';

/** Playback failures are ignored. */
export interface Sounds {
  /** Plays a sound from the start, stopping the current one. */
  play(name: SoundName): void;
  stop(): void;
}
