/*
 * Captures native views as Base64, from which `captureWith` derives the other results.
 */
import { captureRef } from 'react-native-view-shot';
import { captureWith } from './captureWith';

export const viewCapture = captureWith(async (view, format) => captureRef(view, { format, result: 'base64' }));
