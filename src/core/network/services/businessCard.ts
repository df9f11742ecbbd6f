import { NearbySuggestionsAnswer } from '../answers/mapAlbums';
import { CardsOnMapAnswer } from '../answers/nearby';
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

export class BusinessCardApiImpl extends Service {
  /** A user's public cards, or one's own cards without a `user_id`. */
  fetchBusinessCardList = line((request: { user_id?: string | number | null }) =>
    this.apis.post(
      request.user_id ? BusinessCardPath.FETCH_BUSINESS_CARD_LIST_BY_USER : BusinessCardPath.FETCH_BUSINESS_CARD_LIST,
      request,
    ),
  );
  fetchBusinessCardDetail = this.post(BusinessCardPath.FETCH_BUSINESS_CARD_DETAIL);
  createBusinessCard = this.post(BusinessCardPath.CREATE_BUSINESS_CARD);
  updateBusinessCard = this.post(BusinessCardPath.UPDATE_BUSINESS_CARD);
  deleteBusinessCard = this.post(BusinessCardPath.DELETE_BUSINESS_CARD);
  renewBusinessCard = this.post(BusinessCardPath.RENEW_BUSINESS_CARD_LIST);
  fetchBusinessCardsByLocation = this.post<CardsNearbyRequest>(
    BusinessCardPath.FETCH_BUSINESS_CARD_LIST_BY_LOCATION,
  ).answers(CardsOnMapAnswer);
  fetchBusinessCardAddresses = this.post<{ card_id: string }>(BusinessCardPath.FETCH_BUSINESS_CARD_ADDRESSED).answers(
    CardsOnMapAnswer,
  );
  searchBusinessCardOnMap = this.post<{ keyword: string }>(
    BusinessCardPath.SEARCH_BUSINESS_CARD_NEAR_BY_ON_MAP,
  ).answers(NearbySuggestionsAnswer);
}
