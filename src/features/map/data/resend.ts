import { resendAll, resendQuietly } from '@/core/network/jobs/resendQuietly';
import { getMapStore } from './mapStore';
import { resumeMapPost } from './sendMapPost';

/** Runs after each registration of the socket. */
export const sendFailMapPostList = () =>
  resendQuietly(() => resendAll(Object.values(getMapStore().pendingMapPost), resumeMapPost));
