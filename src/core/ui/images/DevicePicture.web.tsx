export { CachedPicture as DevicePicture } from '@/core/platform/cachedPicture';
