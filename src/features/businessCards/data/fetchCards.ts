import type { BusinessCard } from '@/core/network/answers/businessCards';
import { goneFrom } from '@/core/network/goneFrom';
import type { CardListRequest } from '@/core/network/services/businessCard';
import { businessCardApis } from '@/core/network/services/laterRegistry';
import { personal } from '@/core/storage/personal';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { getBusinessCardStore, ownCardsIn } from './businessCardStore';

const order = personal(new AnswerOrder());

/** Call it when a card has been changed or deleted: answers that are still under way don't know of it. */
export const noteCardChange = (cardId: string) => order.noteChange(cardId);

/** Of a card that was changed here since, the stored version. One that was deleted is left out. */
const withoutOutdated = (cards: readonly BusinessCard[], askedAt: number) =>
  cards.flatMap(card => (order.accept(card.id, askedAt) ? card : (getBusinessCardStore().getCardItem(card.id) ?? [])));

/** One page of somebody's cards, which becomes part of the open list. */
export async function fetchCardPage(request: CardListRequest) {
  const isWanted = latest();
  const askedAt = order.ask();
  const { items } = await businessCardApis.fetchBusinessCardList(request);
  if (!isWanted()) return { items: [], isLast: true };
  const cards = withoutOutdated(items, askedAt);
  getBusinessCardStore().createOrUpdateCardList(cards, request.page_number === DEFAULT_PAGE_NUMBER);
  return { items: cards.map(({ id }) => id), isLast: items.length < request.page_count };
}

/** Stores the card as it is now, and returns it. */
export async function fetchCard(card_id: string): Promise<BusinessCard | undefined> {
  const isWanted = latest();
  const askedAt = order.ask();
  const card = await businessCardApis.fetchBusinessCardDetail({ card_id });
  if (!isWanted()) return undefined;
  const [newest] = withoutOutdated([card], askedAt);
  if (newest) getBusinessCardStore().createOrUpdateCardList([newest]);
  return newest;
}

/** All cards of the person, whichever list is open. Those that another device has deleted go. */
export async function fetchOwnCards(): Promise<BusinessCard[]> {
  const isWanted = latest();
  const [known, beganAt] = [ownCardsIn(getBusinessCardStore().cardList), order.ask()];
  const pages: (readonly BusinessCard[])[] = [];
  do {
    const askedAt = order.ask();
    const page = { page_number: DEFAULT_PAGE_NUMBER + pages.length, page_count: DEFAULT_PAGE_COUNT };
    const { items } = await businessCardApis.fetchBusinessCardList(page);
    if (!isWanted()) return [];
    getBusinessCardStore().createOrUpdateCardList(withoutOutdated(items, askedAt), false, false);
    pages.push(items);
  } while (pages.at(-1)!.length === DEFAULT_PAGE_COUNT);
  for (const id of goneFrom(known, pages, order, beganAt)) getBusinessCardStore().deleteCardItem(id);
  return pages.flat();
}
