import { random } from '.';

/** A unique id of 32 hex digits. */
export const randomId = () => Array.from(random.bytes(16), byte => byte.toString(16).padStart(2, '0')).join('');
