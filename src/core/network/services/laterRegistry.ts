/** The services that the start doesn't need. Import this only from code that loads later. */
import { BUSINESS_URL, ORDER_URL, PROFILE_URL, SOCIAL_URL, WALLET_URL } from '../endpoints';
import { createHttpClient } from '../httpClient';
import { BusinessApiImpl } from './business';
import { BusinessCardApiImpl } from './businessCard';
import { ClientApisImpl } from './client';
import { OrderApiImpl } from './order';
import { ProfileApisImpl } from './profile';
import { SupportApiImpl } from './support';
import { WalletApiImpl } from './wallet';

/**
 * `businessApis` and `clientApis` share this client, as `profileApi` and `supportApi` share the
 * next one, so whatever `createHttpClient` ties to a client holds for both services of a pair. The
 * other services get a client of their own.
 */
const businessClient = createHttpClient(BUSINESS_URL);
const profileClient = createHttpClient(PROFILE_URL);

export const businessApis = new BusinessApiImpl(businessClient);
export const clientApis = new ClientApisImpl(businessClient);
export const profileApi = new ProfileApisImpl(profileClient);
export const supportApi = new SupportApiImpl(profileClient);
export const walletApi = new WalletApiImpl(createHttpClient(WALLET_URL));
export const orderApi = new OrderApiImpl(createHttpClient(ORDER_URL));
/**
 * It is built on `SOCIAL_URL`, not on the business client that its name suggests.
 */
export const businessCardApis = new BusinessCardApiImpl(createHttpClient(SOCIAL_URL));
