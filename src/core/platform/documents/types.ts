import type { LocalFile } from '../files/types';

export interface DocumentOptions {
  /** MIME types; the subtype may be "*". Defaults to all types. */
  types?: string[];
  multiple?: boolean;
}

/** The system's document chooser. */
export interface Documents {
  /** Resolves with the picked files, copied into the app's storage; empty if the user cancels. */
  pick(options?: DocumentOptions): Promise<LocalFile[]>;
}
