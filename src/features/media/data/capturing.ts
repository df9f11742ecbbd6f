import { personal } from '@/core/storage/personal';

let isCapturing = false;

/** While the camera is open, no album is fetched. */
export const getIsCapturing = () => isCapturing;
export const setIsCapturing = (flag: boolean) => void (isCapturing = flag);

/** The photos that were taken with the picker's camera since the app started. */
const captured = personal(new Set<string>());

export const addCapturedImageId = (uri?: string) => void (uri && captured.add(uri));
export const isCapturedImageId = (uri?: string) => !!uri && captured.has(uri);
