/** The services that the start needs, one object each. The others are in `laterRegistry.ts`. */
import { AUTH_URL, CHAT_URL, FILE_URL, NOTIFICATION_URL, SOCIAL_URL } from '../endpoints';
import { createHttpClient } from '../httpClient';
import { AuthApisImpl } from './auth';
import { ChatApiImpl } from './chat';
import { ChatDBImpl } from './chatDB';
import { ChatSocketImpl } from './chatSocket';
import { MapApiImpl } from './map';
import { NotificationApisImpl } from './notification';
import { VereriziApiImpl } from './planner';
import { SocialApiImpl } from './social';
import { UploadApisImpl } from './upload';

/**
 * Built when this module is first imported and then shared, because a module is evaluated once.
 * Importers get the same object.
 */
export const authApi = new AuthApisImpl(createHttpClient(AUTH_URL));
export const uploadApi = new UploadApisImpl(createHttpClient(FILE_URL));
export const notificationApis = new NotificationApisImpl(createHttpClient(NOTIFICATION_URL));
/**
 * `socialApi`, `vereriziApi` and `mapApi` all talk to `SOCIAL_URL`, but each has an HTTP client of
 * its own, so a change to one client object does not reach the others.
 */
export const socialApi = new SocialApiImpl(createHttpClient(SOCIAL_URL));
export const vereriziApi = new VereriziApiImpl(createHttpClient(SOCIAL_URL));
export const chatApi = new ChatApiImpl(createHttpClient(CHAT_URL));
export const mapApi = new MapApiImpl(createHttpClient(SOCIAL_URL));
/**
 * The last two take no HTTP client, unlike the services above.
 */
export const chatDB = new ChatDBImpl();
export const chatSocket = new ChatSocketImpl();
