import { openKeyValueStore } from '../keyValue';
import { random } from '../random';

/** For platforms without a device id. Kept in a separate store so that it survives sign-out. */
export function installationId(): string {
  const store = openKeyValueStore('device');
  const known = store.get('installationId');
  if (known) return known;
  const id = Array.from(random.bytes(8), byte => byte.toString(16).padStart(2, '0')).join('');
  store.set('installationId', id);
  return id;
}
