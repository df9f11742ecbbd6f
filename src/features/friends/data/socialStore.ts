import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { TranslationLanguage } from '@/core/network/answers/profiles';
import { onLocalDataCleared } from '@/core/storage/personal';

interface SocialState {
  /** What messages can be translated into, as the server lists it. */
  translationLanguages: readonly TranslationLanguage[];
  /** The lists of friends and requests have been fetched, or couldn't be. Until then, an empty one may yet be filled. */
  areRelationsKnown: boolean;
}

const initialState: SocialState = { translationLanguages: [], areRelationsKnown: false };

/** What several screens about people show at once. Nothing of it outlives a restart; people are in the database. */
const socialStore = createStore<SocialState>(() => initialState);

const actions = {
  reset: () => socialStore.setState(initialState),
  noteRelationsKnown: () => socialStore.setState({ areRelationsKnown: true }),
  updateTranslationLanguages: (translationLanguages: readonly TranslationLanguage[]) =>
    socialStore.setState({ translationLanguages }),
};

export const getSocialStore = () => ({ ...socialStore.getState(), ...actions });
export const useSocialStore = <T>(select: (state: SocialState) => T) => useStore(socialStore, select);

onLocalDataCleared(actions.reset);
