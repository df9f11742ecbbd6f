/*
 * Rejects each capture with an error instead of returning an empty picture.
 */
import { captureWith } from './captureWith';

export const viewCapture = captureWith(() => Promise.reject(new Error('A client without a screen has no views.')));
