import { AppState } from 'react-native';
import type { AppState as AppStateService, AppStateName } from './types';

/** The state is null or "unknown" until the first screen is up; that counts as background. */
const named = (state: string | null): AppStateName =>
  state === 'active' || state === 'inactive' ? state : 'background';

const DAY = 86_400_000;
let looks = 0;

/**
 * After the phone has changed its time zone, Hermes goes on with the old one until it is asked about a day that isn't in
 * its cache. So ask about one that nobody needs, and each time about another.
 */
function noticeTimeZone() {
  looks = (looks + 1) % 100;
  new Date(Date.now() + (1000 + 20 * looks) * DAY).getHours();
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
