export type AppStateName = 'active' | 'inactive' | 'background';

/** Whether someone is looking at the app. */
export interface AppState {
  current(): AppStateName;
  /** Tells every change. Returns the way to stop. */
  onChange(listener: (state: AppStateName) => void): () => void;
}
