import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { BusinessCard } from '@/core/network/answers/businessCards';
import type { CardOnMap } from '@/core/network/answers/nearby';
import { onLocalDataCleared } from '@/core/storage/personal';
import { isMe } from '@/core/storage/signInKeys';
import type { EmitEventConstant } from '@/core/utils/emitter';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** A business card was created, changed or deleted on this device. */
    [EmitEventConstant.BUSINESS_CARD_CHANGED]: {
      action: 'CREATED' | 'UPDATED' | 'DELETED';
      businessCardId?: string;
      /** Whose card it is. Not sent for a deleted one. */
      creatorId?: string | null;
    };
  }
}

interface CardList {
  /** The cards of the list that is open, in its order. */
  allIds: readonly string[];
  /** Every card that has been seen since the app was started. */
  byId: Readonly<Record<string, BusinessCard | undefined>>;
}

const empty: CardList = { allIds: [], byId: {} };

const businessCardStore = createStore<{ cardList: CardList }>(() => ({ cardList: empty }));

const change = (update: (list: CardList) => CardList) =>
  businessCardStore.setState(({ cardList }) => ({ cardList: update(cardList) }));

const actions = {
  reset: () => change(() => empty),

  /** Fields that a card lacks keep their stored value. Without `updateIds`, the open list stays as it is. */
  createOrUpdateCardList: (cards: readonly BusinessCard[], replaceIds = false, updateIds = true) =>
    change(({ allIds, byId }) => {
      const merged = { ...byId };
      for (const card of cards) merged[card.id] = { ...merged[card.id], ...card };
      const ids = cards.map(({ id }) => id);
      const listed = replaceIds ? ids : [...new Set([...allIds, ...ids])];
      return { allIds: updateIds ? listed : allIds, byId: merged };
    }),

  deleteCardItem: (cardId: string) =>
    change(({ allIds, byId }) => ({
      allIds: allIds.filter(id => id !== cardId),
      byId: Object.fromEntries(Object.entries(byId).filter(([id]) => id !== cardId)),
    })),

  getCardItem: (cardId?: string): BusinessCard | undefined => businessCardStore.getState().cardList.byId[cardId ?? ''],
};

/** For code outside components: the current state and what can be done with it. */
export const getBusinessCardStore = () => ({ ...businessCardStore.getState(), ...actions });

/** Renders its caller again only when what `read` picks has changed. */
export const useBusinessCardStore = <T>(read: (cardList: CardList) => T): T =>
  useStore(businessCardStore, ({ cardList }) => read(cardList));

export const useBusinessCard = (cardId?: string) => useBusinessCardStore(({ byId }) => byId[cardId ?? '']);

/** The map finds cards by their addresses. They don't become part of the open list. */
export function storeCardsOfMap(found: readonly CardOnMap[]) {
  const cards = found.flatMap(({ business_card_id: id, business_card }) => Object.assign({}, business_card, { id }));
  actions.createOrUpdateCardList(cards, false, false);
}

/** The person's own cards, as far as they are known. */
export const ownCardsIn = ({ byId }: Pick<CardList, 'byId'>) =>
  Object.values(byId).flatMap(card => (card?.user_id && isMe(card.user_id) ? card : []));

/** From the second card on, a card costs points. */
export const hasOwnCard = (cardList: Pick<CardList, 'byId'>) => ownCardsIn(cardList).length > 0;

onLocalDataCleared(actions.reset);
