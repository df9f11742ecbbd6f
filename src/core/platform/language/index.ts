/*
 * Identifies languages by the text alone and offers no translation, so `translate` always rejects.
 */
import { identifyLanguage } from './identify';
import type { OnDeviceLanguage } from './types';

export const language: OnDeviceLanguage = {
  identify: async text => identifyLanguage(text),
  canTranslate: async () => false,
  translate: () => Promise.reject(new Error('This device has no translation service')),
};
