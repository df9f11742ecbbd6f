/*
 * Registers `sendFailMapPostList` as the resend handler under its key.
 */
import type { Work } from '@/core/feature';
import { sendFailMapPostList } from './resend';

export const mapWork = { resends: { HANDLE_SEND_FAILED_UPLOAD_MAP_POST: sendFailMapPostList } } satisfies Work;
