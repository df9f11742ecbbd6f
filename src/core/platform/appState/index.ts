import { AppState } from 'react-native';
import type { AppState as AppStateService, AppStateName } from './types';

/** The state is null or "unknown" until the first screen is up; that counts as background. */
const named = (state: string | null): AppStateName =>
  state === 'active' || state === 'inactive' ? state : 'background';

const DAY = 86_400_000;
let looks = 0;

/**
 * After the phone has changed its time zone, Hermes goes on with the old one for the 32 stretches of time in its cache.
 * Only a change of the standard time empties it, and after a flight from Melbourne to Brisbane that is the same. So ask
 * about more than 32 days that nobody needs, too far apart to share a stretch, and each time about others.
 */
function noticeTimeZone() {
  for (let asked = 0; asked < 40; asked += 1) {
    looks = (looks + 1) % 100;
    new Date(Date.now() - (1000 + 40 * looks) * DAY).getHours();
  }
}

// This listener comes before those of the screens, which already use the new time zone.
AppState.addEventListener('change', state => {
  if (state === 'active') noticeTimeZone();
});

export const appState: AppStateService = {
  current: () => named(AppState.currentState),
  onChange(listener) {
    const subscription = AppState.addEventListener('change', state => listener(named(state)));
    return () => subscription.remove();
  },
};
