import { PERMISSION_RESULTS, type Permission, type PermissionResult, type Permissions } from './types';

const { GRANTED, DENIED, UNAVAILABLE } = PERMISSION_RESULTS;

/**
 * A refusal is DENIED, never BLOCKED, even if the browser won't prompt again: BLOCKED offers to open the settings,
 * which a page can't do.
 */
const fromState = (state: string | undefined) => (state === 'granted' ? GRANTED : DENIED);

const locationStatus = () =>
  globalThis.navigator?.permissions?.query({ name: 'geolocation' }).catch(() => undefined) ?? undefined;

async function checkLocation(): Promise<PermissionResult> {
  if (!globalThis.navigator?.geolocation) return UNAVAILABLE;
  return fromState((await locationStatus())?.state);
}

/** Requesting a position triggers the prompt. The permission state can change long before a position arrives. */
async function requestLocation(): Promise<PermissionResult> {
  const known = await checkLocation();
  if (known !== DENIED) return known;
  const status = await locationStatus();
  return new Promise(resolve => {
    status?.addEventListener('change', () => resolve(fromState(status.state)), { once: true });
    navigator.geolocation.getCurrentPosition(
      () => resolve(GRANTED),
      error => resolve(error.code === error.PERMISSION_DENIED ? DENIED : GRANTED),
    );
  });
}

const checkNotifications = (): PermissionResult =>
  globalThis.Notification ? fromState(Notification.permission) : UNAVAILABLE;

async function requestNotifications(): Promise<PermissionResult> {
  const known = checkNotifications();
  return known === DENIED ? fromState(await Notification.requestPermission()) : known;
}

/**
 * Other permissions count as granted: the browser prompts for camera and microphone on use, and files only reach the
 * app through a picker.
 */
async function check(permission: Permission): Promise<PermissionResult> {
  switch (permission) {
    case 'ACCESS_FINE_LOCATION':
      return checkLocation();
    case 'POST_NOTIFICATIONS':
      return checkNotifications();
    case 'READ_CONTACTS':
      return globalThis.navigator && 'contacts' in navigator ? GRANTED : UNAVAILABLE;
    case 'BLUETOOTH_SCAN':
    case 'BLUETOOTH_CONNECT':
      return UNAVAILABLE;
    default:
      return GRANTED;
  }
}

async function ask(permission: Permission) {
  if (permission === 'ACCESS_FINE_LOCATION') return requestLocation();
  return permission === 'POST_NOTIFICATIONS' ? requestNotifications() : check(permission);
}

const pending = new Map<Permission, ReturnType<typeof ask>>();

/** Asks once for all who want to know: Firefox takes a second request for a refusal of the first. */
function request(permission: Permission) {
  const answer = pending.get(permission) ?? ask(permission).finally(() => pending.delete(permission));
  pending.set(permission, answer);
  return answer;
}

export const permissions: Permissions = {
  check,
  request,
  async requestAll(wanted) {
    const record: Awaited<ReturnType<Permissions['requestAll']>> = {};
    // One prompt at a time: browsers drop a second concurrent one.
    for (const permission of wanted) record[permission] = await request(permission);
    return record;
  },
  async openSettings() {},
};
