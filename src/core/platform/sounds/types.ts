/** The sounds that ship with the app; notification channels use the same ones by the same names. */
export type SoundName = 'sound_default' | 'sound_1' | 'sound_2' | 'sound_3';

/** A sound that can't be played stays silent: nobody waits for one. */
export interface Sounds {
  /** Starts a sound from its beginning, and ends the one that was playing. */
  play(name: SoundName): void;
  stop(): void;
}
