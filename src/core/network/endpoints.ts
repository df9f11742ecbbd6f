/*
 * Puts together the base addresses of the services and of the pages that the app shows. They are
 * computed once, when this module loads, so the endpoints have to be set before. Each service
 * address ends in "/", and paths follow without one in front: with version `v1`, `SOCIAL_URL` ends
 * in `/social/v1/` and `TERMS_URL` in `/social/v1/general-terms`.
 */
import { END_POINT } from '@/core/platform/endpoints';

const { API_URL, API_TOVIK_URL, API_VERSION } = END_POINT;

// --- Services ---

export const AUTH_URL = `${API_URL}/auth/${API_VERSION}/`;
export const SOCIAL_URL = `${API_URL}/social/${API_VERSION}/`;
export const CHAT_URL = `${API_URL}/chat/${API_VERSION}/`;
export const FILE_URL = `${API_URL}/file/${API_VERSION}/`;
export const PROFILE_URL = `${API_URL}/profile/${API_VERSION}/`;
export const NOTIFICATION_URL = `${API_URL}/noti/${API_VERSION}/`;
export const WALLET_URL = `${API_URL}/wallet/${API_VERSION}/`;
export const ORDER_URL = `${API_URL}/order/${API_VERSION}/`;
/**
 * The one service with a host setting of its own, which falls back to the API host when it isn't
 * given.
 */
export const BUSINESS_URL = `${API_TOVIK_URL}/business/${API_VERSION}/`;

// --- Pages that the app shows ---

export const TERMS_URL = `${SOCIAL_URL}general-terms`;
export const POLICY_URL = `${SOCIAL_URL}policy`;
export const PERSON_INFO_HANDLE_POLICY = `${SOCIAL_URL}personal-information-handling-terms`;
export const SUPPORT_URL = `${SOCIAL_URL}support-center`;
export const TERMS_DELETE_ACCOUNT = `${SOCIAL_URL}delete-account-terms`;
export const SUPPORT_IMAGE_LOCATION_CAPTURE = `${SOCIAL_URL}location-guide`;
export const INTRODUCE_URL = `${SOCIAL_URL}introduction`;
export const TERMS_RUN_BUSINESS = `${PROFILE_URL}terms`;
export const TERMS_DELETE_BUSINESS = `${PROFILE_URL}terms`;
export const TERMS_CREATE_BUSINESS_URL = `${PROFILE_URL}create-business-terms`;
export const TERMS_BENEFIT_URL = `${PROFILE_URL}benefit-terms`;
export const TERMS_WALLET_URL = `${PROFILE_URL}payment-terms`;
export const POLICY_WALLET_REFUND_URL = `${PROFILE_URL}refund-policy`;
export const SHIPPING_TERM = `${PROFILE_URL}shipping-instruction-terms`;
