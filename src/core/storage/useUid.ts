import { useSyncExternalStore } from 'react';
import { storage } from './keyValue';
import { getUid, UID } from './signInKeys';

const onUidChange = (onChange: () => void) => storage.onChange(UID, onChange);

/**
 * `getUid()` for components and hooks that outlast a sign-in. The React Compiler takes a function without arguments for
 * a constant, and would go on with the last person's id.
 */
export const useUid = () => useSyncExternalStore(onUidChange, getUid, getUid);
