import { useSyncExternalStore } from 'react';
import i18n from './i18n';

/**
 * Re-renders the component when the language changes. Each change gives a new `t`, because the React Compiler keeps
 * computed texts for as long as `t` stays the same.
 */
export const useTranslation = () => useSyncExternalStore(i18n.subscribe, i18n.current, i18n.current);
