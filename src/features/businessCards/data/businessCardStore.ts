import { createStore } from 'zustand/vanilla';

interface BusinessCard {
  company_name?: string | null;
  avatar?: string | null;
}

/** The cards that have been fetched, by id. */
export const businessCardStore = createStore(() => ({ cards: new Map<string | undefined, BusinessCard>() }));

export const getBusinessCardStore = () => ({
  getCardItem: (cardId?: string) => businessCardStore.getState().cards.get(cardId),
});
