import { accessorsOf } from '@/core/storage/keyValue';

const [set, get] = accessorsOf<boolean>('CONTACT_PERMISSION_REQUEST');

/** Whether the person has yet to be asked about their contact book. */
export const getIsFirstRequestContactPermission = () => get() ?? true;
export const setIsFirstRequestContactPermission = set;
