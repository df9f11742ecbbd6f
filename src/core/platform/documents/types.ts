import type { LocalFile } from '../files/types';

export interface DocumentOptions {
  /** MIME types, with "*" allowed after the "/"; every kind when not given. */
  types?: string[];
  multiple?: boolean;
}

/** The system's document chooser. */
export interface Documents {
  /** What was chosen, copied into the app's own files; empty when the person chose nothing. */
  pick(options?: DocumentOptions): Promise<LocalFile[]>;
}
