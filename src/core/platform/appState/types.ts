export type AppStateName = 'active' | 'inactive' | 'background';

/** Whether the app is in the foreground. */
export interface AppState {
  current(): AppStateName;
  /** Calls the listener on every change. Returns an unsubscribe function. */
  onChange(listener: (state: AppStateName) => void): () => void;
}
