import { getLocalStorageItem, setLocalStorageItem } from '@/core/storage/keyValue';

export const SKIP_VERSION_KEY = 'SKIP_VERSION';

/** The update version that the user chose to skip. */
export const setSkippedUpdateVersion = (version?: number | string) => setLocalStorageItem(SKIP_VERSION_KEY, version);
export const getSkippedUpdateVersion = () => getLocalStorageItem<number | string>(SKIP_VERSION_KEY);
