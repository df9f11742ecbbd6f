/*
 * Identifies languages by the text alone, and translates with the browser's own Translator where
 * there is one.
 */
import { identifyLanguage } from './identify';
import type { OnDeviceLanguage } from './types';

interface Pair {
  sourceLanguage: string;
  targetLanguage: string;
}

/** The on-device Translator API of some browsers. */
interface BrowserTranslator {
  availability(pair: Pair): Promise<'unavailable' | 'downloadable' | 'downloading' | 'available'>;
  create(pair: Pair): Promise<{ translate(text: string): Promise<string>; destroy(): void }>;
}
/**
 * Undefined in browsers without this API: `canTranslate` then resolves to false and `translate`
 * throws.
 */
const browserTranslator = () => (globalThis as { Translator?: BrowserTranslator }).Translator;

export const language: OnDeviceLanguage = {
  identify: async text => identifyLanguage(text),
  async canTranslate(sourceLanguage, targetLanguage) {
    const availability = await browserTranslator()?.availability({ sourceLanguage, targetLanguage });
    // A model that is still to be downloaded counts as well, since `create` fetches it.
    return availability !== undefined && availability !== 'unavailable';
  },
  async translate(text, sourceLanguage, targetLanguage) {
    const translator = await browserTranslator()?.create({ sourceLanguage, targetLanguage });
    if (!translator) throw new Error('This browser has no translator');
    try {
      // The `await` matters: without it, `finally` would destroy the translator before the
      // translation is done.
      return await translator.translate(text);
    } finally {
      translator.destroy();
    }
  },
};
