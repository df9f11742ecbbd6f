import type {
  NearbySuggestionsAnswer,
  SuggestedBusiness,
  SuggestedCard,
  SuggestedPlace,
} from '@/core/network/answers/mapAlbums';

export type Suggestion = SuggestedBusiness | SuggestedPlace | SuggestedCard;

export const isCard = (suggestion: Suggestion): suggestion is SuggestedCard => 'business_card_id' in suggestion;
export const isBusiness = (suggestion: Suggestion): suggestion is SuggestedBusiness =>
  'id' in suggestion && !isCard(suggestion);

export const suggestionsOf = (answer: NearbySuggestionsAnswer): Suggestion[] => [
  ...answer.businesses,
  ...answer.address_suggestions,
  ...answer.address_cards,
];

/** What the map gets back. Without a position, it only keeps the text for the next search. */
export interface NearbySelection {
  searchKey: string;
  lat?: number;
  long?: number;
  id?: string;
  isBusiness?: boolean;
  /** As it was given to the screen. */
  nearByType?: string;
}

type SearchKeyAction = 'search' | 'pick' | 'nothing';

/**
 * What the keyboard's search key does. A text that hasn't been searched yet has no hits of its own, so the ones in view
 * aren't picked for it.
 */
export function onSearchKey(typed: string, searched: string, count: number): SearchKeyAction {
  if (typed !== searched) return 'search';
  if (count === 1) return 'pick';
  return count === 0 && searched ? 'search' : 'nothing';
}
