/** The services, one object each. Features use only these. */
import {
  AUTH_URL,
  BUSINESS_URL,
  CHAT_URL,
  FILE_URL,
  NOTIFICATION_URL,
  ORDER_URL,
  PROFILE_URL,
  SOCIAL_URL,
  WALLET_URL,
} from '../endpoints';
import { createHttpClient } from '../httpClient';
import { AuthApisImpl } from './auth';
import { BusinessApiImpl } from './business';
import { BusinessCardApiImpl } from './businessCard';
import { ChatApiImpl } from './chat';
import { ChatDBImpl } from './chatDB';
import { ChatSocketImpl } from './chatSocket';
import { ClientApisImpl } from './client';
import { MapApiImpl } from './map';
import { NotificationApisImpl } from './notification';
import { OrderApiImpl } from './order';
import { VereriziApiImpl } from './planner';
import { ProfileApisImpl } from './profile';
import { SocialApiImpl } from './social';
import { SupportApiImpl } from './support';
import { UploadApisImpl } from './upload';
import { WalletApiImpl } from './wallet';

const businessClient = createHttpClient(BUSINESS_URL);

export const businessApis = new BusinessApiImpl(businessClient);
export const clientApis = new ClientApisImpl(businessClient);
export const authApi = new AuthApisImpl(createHttpClient(AUTH_URL));
export const uploadApi = new UploadApisImpl(createHttpClient(FILE_URL));
export const profileApi = new ProfileApisImpl(createHttpClient(PROFILE_URL));
export const notificationApis = new NotificationApisImpl(createHttpClient(NOTIFICATION_URL));
export const supportApi = new SupportApiImpl(createHttpClient(PROFILE_URL));
export const walletApi = new WalletApiImpl(createHttpClient(WALLET_URL));
export const orderApi = new OrderApiImpl(createHttpClient(ORDER_URL));
export const socialApi = new SocialApiImpl(createHttpClient(SOCIAL_URL));
export const vereriziApi = new VereriziApiImpl(createHttpClient(SOCIAL_URL));
export const chatApi = new ChatApiImpl(createHttpClient(CHAT_URL));
export const mapApi = new MapApiImpl(createHttpClient(SOCIAL_URL));
export const businessCardApis = new BusinessCardApiImpl(createHttpClient(SOCIAL_URL));
export const chatDB = new ChatDBImpl();
export const chatSocket = new ChatSocketImpl();
