import { push, returnTo } from './navigation';
import { ScreenConstant, type ScreenName } from './screenConstant';

/** For screens that other code already leads to, but which the app doesn't have yet. */
export const routeOf = (screen: string) => (ScreenConstant as Partial<Record<string, ScreenName>>)[screen];

/** A button that would lead to a missing screen is better left out. */
export const hasScreen = (screen: string) => routeOf(screen) !== undefined;

/** Without the screen, it only writes to the log. */
export function openScreenToCome(screen: string, params: object, isNew = false): void {
  const name = routeOf(screen);
  if (!name) console.info('CheckNavigation: there is no screen', screen);
  else if (isNew) push(name, params as never);
  else returnTo({ name, params });
}
