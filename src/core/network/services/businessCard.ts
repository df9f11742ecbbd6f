/*
 * Binds the business card endpoints to typed calls: a call pairs a request type and a path from
 * one table with the shape its answer is read as. Nearly all are plain posts to a fixed path,
 * while the list call looks at its request first to pick between two paths. BusinessCard is
 * imported twice because it serves both as the runtime shape given to answers and, under the name
 * Card, as the type from which the request fields are picked.
 */
import {
  BusinessCard,
  BusinessCardListAnswer,
  type BusinessCard as Card,
  type CardAddress,
} from '../answers/businessCards';
import { NearbySuggestionsAnswer } from '../answers/mapAlbums';
import { CardsOnMapAnswer } from '../answers/nearby';
import { unread } from '../shapes';
import type { CardsNearbyRequest } from './nearbyRequests';
import { line, Service } from './Service';

export const BusinessCardPath = {
  FETCH_BUSINESS_CARD_LIST: 'account/business-card/list',
  FETCH_BUSINESS_CARD_DETAIL: 'account/business-card/detail',
  CREATE_BUSINESS_CARD: 'account/business-card/create',
  UPDATE_BUSINESS_CARD: 'account/business-card/update',
  DELETE_BUSINESS_CARD: 'account/business-card/delete',
  RENEW_BUSINESS_CARD_LIST: 'account/business-card/renew',
  FETCH_BUSINESS_CARD_LIST_BY_LOCATION: 'account/business-card/by-location',
  FETCH_BUSINESS_CARD_ADDRESSED: 'account/business-card/get-addresses-of-card',
  SEARCH_BUSINESS_CARD_NEAR_BY_ON_MAP: 'account/business-card/search-on-map',
  FETCH_BUSINESS_CARD_LIST_BY_USER: 'account/business-card/public',
} as const;

interface CardKey {
  card_id: string;
}

/**
 * Names picked from Card, so each keeps the type and optionality it has there, and a name that
 * Card lacks fails to compile.
 */
type CardTexts =
  | 'company_name'
  | 'company_introduction'
  | 'company_industry'
  | 'avatar'
  | 'contact_person_name'
  | 'contact_person_position'
  | 'email'
  | 'store_link';

/** What the owner writes on a card. In an update, an empty text or list clears what was there. */
export interface BusinessCardFields extends Pick<Card, CardTexts | 'is_public_on_map' | 'is_public_on_profile'> {
  phone_numbers?: readonly string[];
  addresses?: readonly CardAddress[];
  /**
   * Typed as object, so the compiler rejects a bare string such as an image address.
   */
  card_images?: readonly object[];
  product_images?: readonly object[];
}

export interface CardListRequest {
  page_number: number;
  page_count: number;
  /**
   * Also decides the path: 'u1' goes to the public list, while undefined or an empty string goes
   * to the caller's own list. The request is passed on whole either way.
   */
  user_id?: string;
}

export class BusinessCardApiImpl extends Service {
  /** A user's public cards, or one's own cards without a `user_id`. */
  fetchBusinessCardList = line<CardListRequest>((request: CardListRequest) =>
    this.apis.post(
      request.user_id ? BusinessCardPath.FETCH_BUSINESS_CARD_LIST_BY_USER : BusinessCardPath.FETCH_BUSINESS_CARD_LIST,
      request,
    ),
  ).answers(BusinessCardListAnswer);
  fetchBusinessCardDetail = this.post<CardKey>(BusinessCardPath.FETCH_BUSINESS_CARD_DETAIL).answers(BusinessCard);
  createBusinessCard = this.post<BusinessCardFields>(BusinessCardPath.CREATE_BUSINESS_CARD).answers(BusinessCard);
  /**
   * The card_id selects the card; the other fields follow the same typing as in creation, so those
   * required there are required here too.
   */
  updateBusinessCard = this.post<BusinessCardFields & CardKey>(BusinessCardPath.UPDATE_BUSINESS_CARD).answers(
    BusinessCard,
  );
  deleteBusinessCard = this.post<CardKey>(BusinessCardPath.DELETE_BUSINESS_CARD).answers(unread);
  /**
   * Renews the one card named by card_id and answers with a single card, not a list.
   */
  renewBusinessCard = this.post<CardKey>(BusinessCardPath.RENEW_BUSINESS_CARD_LIST).answers(BusinessCard);
  fetchBusinessCardsByLocation = this.post<CardsNearbyRequest>(
    BusinessCardPath.FETCH_BUSINESS_CARD_LIST_BY_LOCATION,
  ).answers(CardsOnMapAnswer);
  /**
   * Shares its answer shape with the search by location, so one card's addresses can be handled by
   * the same code as nearby cards.
   */
  fetchBusinessCardAddresses = this.post<{ card_id: string }>(BusinessCardPath.FETCH_BUSINESS_CARD_ADDRESSED).answers(
    CardsOnMapAnswer,
  );
  searchBusinessCardOnMap = this.post<{ keyword: string }>(
    BusinessCardPath.SEARCH_BUSINESS_CARD_NEAR_BY_ON_MAP,
  ).answers(NearbySuggestionsAnswer);
}
