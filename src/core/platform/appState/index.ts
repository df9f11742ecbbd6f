import { AppState } from 'react-native';
import type { AppState as AppStateService, AppStateName } from './types';

/** Before the first screen is up, the system has no name for the state. */
const named = (state: string | null): AppStateName =>
  state === 'active' || state === 'inactive' ? state : 'background';

export const appState: AppStateService = {
  current: () => named(AppState.currentState),
  onChange(listener) {
    const subscription = AppState.addEventListener('change', state => listener(named(state)));
    return () => subscription.remove();
  },
};
