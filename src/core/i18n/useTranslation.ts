import { useSyncExternalStore } from 'react';
import i18n from './i18n';

/**
 * The lookup for screens and components, which redraw when the language changes. Every change brings
 * a new `t`: compiled components keep what they computed for as long as `t` stays the same.
 */
export const useTranslation = () => useSyncExternalStore(i18n.subscribe, i18n.current, i18n.current);
