import { openKeyValueStore } from '../keyValue';
import { random } from '../random';

/** For devices without an identifier of their own. It lies apart from what signing out clears. */
export function installationId(): string {
  const store = openKeyValueStore('device');
  const known = store.get('installationId');
  if (known) return known;
  const id = Array.from(random.bytes(8), byte => byte.toString(16).padStart(2, '0')).join('');
  store.set('installationId', id);
  return id;
}
