import type { SEARCH_TAB } from './searchTab';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** "More" was pressed under the first results of a kind. */
    focusTab: { tabId: SEARCH_TAB };
    /** The contact book is being read, or has been. */
    TOGGLE_LOADING: boolean;
    /** The search for people was left by its arrow, with a dial code if one was chosen there. */
    SELECTED_FROM_COMBINE_SCREEN: string | undefined;
  }
}

export const FOCUS_TAB = 'focusTab';
export const TOGGLE_LOADING = 'TOGGLE_LOADING';
