import { AppState } from 'react-native';
import type { AppState as AppStateService, AppStateName } from './types';

/** The state is null or "unknown" until the first screen is up; that counts as background. */
const named = (state: string | null): AppStateName =>
  state === 'active' || state === 'inactive' ? state : 'background';

export const appState: AppStateService = {
  current: () => named(AppState.currentState),
  onChange(listener) {
    const subscription = AppState.addEventListener('change', state => listener(named(state)));
    return () => subscription.remove();
  },
};
