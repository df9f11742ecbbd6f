/**
 * The app's single socket. It is open while a user or guest is signed in, reconnects automatically, and registers after
 * each connect, which tells the server whose events to push.
 */
import { io } from 'socket.io-client';
import { getLanguageSendServer } from '@/core/i18n/languages';
import { onGotoMaintainScreen, onGotoUpdateScreen } from '@/core/navigation/navigation';
import { END_POINT } from '@/core/platform/endpoints';
import { pushMessages } from '@/core/platform/pushMessages';
import { getAppVersionCode, getDeviceId } from '@/core/utils/identity';
import { removeNullValue } from '@/core/utils/objects';
import { Platform } from '@/core/utils/platformInfo';
import { MaintenanceNotice, ResponseBody } from '../answers/envelope';
import { MemberSeenPush, socketPushes, type SocketPushes } from '../answers/socket';
import { AppType, ResponseCode } from '../envelope';
import { brokenFailure, offlineFailure, reasonOf, RequestFailure } from '../failure';
import { replaceToken } from '../httpClient';
import { queueResendJobs } from '../jobs/resendJobs';
import { mayPass, tryAgainNow } from '../keepTrying';
import { parseJson } from '../parseJson';
import { noteReachable } from '../reachability';
import { getCurrentToken } from '../requestHeaders';
import { decode, tryDecode, unread, type Shape } from '../shapes';
import { onTokenRefreshed } from '../tokenRefresh';
import { MessageKey, SocketKey } from './eventNames';
import { FeatureListeners } from './featureListeners';

export const ConnectionState = {
  NEW: 'NEW',
  CONNECTING: 'CONNECTING',
  CONNECTED: 'CONNECTED',
  /** The server knows whose connection this is. */
  REGISTERED: 'REGISTERED',
  ERROR: 'ERROR',
  /** Signed out. */
  DISCONNECTED: 'DISCONNECTED',
  /** Dropped; the client is reconnecting. */
  CLOSED: 'CLOSED',
} as const;
export type ConnectionState = (typeof ConnectionState)[keyof typeof ConnectionState];

const SOCKET_TIMEOUT = 20_000;
/** For requests that the server may need long to answer. */
export const LONG_SOCKET_TIMEOUT = 80_000;
const RECONNECTION_DELAY = 1000;
const REGISTER_AGAIN_AFTER = 10_000;

const socket = io(END_POINT.API_URL, {
  // Otherwise two clients in one process would share a connection.
  forceNew: true,
  autoConnect: false,
  transports: ['websocket'],
  upgrade: false,
  reconnection: true,
  reconnectionDelay: RECONNECTION_DELAY,
  reconnectionDelayMax: 5000,
  reconnectionAttempts: Infinity,
});
export default socket;

// The library closes the connection when it can't parse an event.
socket.io['decoder']['tryParse'] = parseJson;

export const featureListeners = new FeatureListeners(socket);

let state: ConnectionState = ConnectionState.NEW;
export const getConnectionState = () => state;
export const setConnectionState = (next: ConnectionState) => {
  state = next;
};

/** `needRemoveListener` is set at sign-out, so that the disconnect also removes all listeners. */
export const socketVariable = { needRemoveListener: false };

export const isSocketConnected = () => socket.connected;

/** Whether the features' listeners need attaching, judged by the listener for new messages. */
export const needRegisterLister = () => !socket.hasListeners(MessageKey.NEW_MESSAGE);

// --- What the server pushes ---

type SeenEvent = `${typeof MessageKey.TYPE_USER_SEEN_MESSAGE}${string}`;

function shapeOf(event: string): Shape {
  if (Object.hasOwn(socketPushes, event)) return socketPushes[event as keyof SocketPushes];
  return event.startsWith(MessageKey.TYPE_USER_SEEN_MESSAGE) ? MemberSeenPush : unread;
}

/**
 * Adds a listener and returns an unsubscribe function. An error in one listener doesn't stop the others. The payload is
 * decoded with `socketPushes`, and the handler isn't called if that fails. Events that aren't listed there get no
 * payload.
 */
export function onSocket<Event extends keyof SocketPushes>(
  event: Event,
  handler: (payload: SocketPushes[Event]) => unknown,
): () => void;
export function onSocket(event: SeenEvent, handler: (payload: MemberSeenPush) => unknown): () => void;
export function onSocket(event: string, handler: () => unknown): () => void;
export function onSocket(event: string, handler: (payload: never) => unknown) {
  return onShapedSocket(event, shapeOf(event), handler as (payload: unknown) => unknown);
}

/** The same for events that only one feature knows, which brings their shape. */
export function onShapedSocket<T>(event: string, shape: Shape<T>, handler: (payload: T) => unknown): () => void {
  const listener = async (payload: unknown) => {
    try {
      await handler(decode(shape, payload));
    } catch (error) {
      console.warn('CheckSignal', `A listener of ${event} failed`, reasonOf(error));
    }
  };
  socket.on(event, listener);
  return () => void socket.off(event, listener);
}

/** Removes all listeners of the event. */
export const offSocket = (event: string) => void socket.off(event);

// --- Requests ---

function resultOf({ code, data, message }: ResponseBody): unknown {
  if (code === ResponseCode.SUCCESS) return data;
  if (code === ResponseCode.MAINTENANCE) onGotoMaintainScreen(tryDecode(MaintenanceNotice, data));
  if (code === ResponseCode.REQUIRE_UPDATE) onGotoUpdateScreen();
  const isTold = code === ResponseCode.MAINTENANCE || code === ResponseCode.REQUIRE_UPDATE;
  throw new RequestFailure('refused', { code, data, message: isTold ? undefined : message });
}

/**
 * Sends a request and resolves with the undecoded data of its acknowledgement. Null and undefined fields of `payload`
 * are removed.
 */
export const postSocket = (event: string, payload: object = {}, timeout = SOCKET_TIMEOUT) =>
  new Promise<unknown>((resolve, reject) => {
    if (!socket.connected) throw offlineFailure();
    // After a timeout the promise is settled, but a late acknowledgement's app-wide and auth codes are still handled.
    socket.emit(event, removeNullValue(payload), (acknowledgement: unknown) => {
      clearTimeout(timer);
      const body = tryDecode(ResponseBody, acknowledgement);
      try {
        if (!body) throw brokenFailure('unreadable');
        resolve(resultOf(body));
      } catch (error) {
        reject(error);
      }
      if (body?.code !== ResponseCode.UNAUTHORIZED && body?.code !== ResponseCode.FORBIDDEN) return;
      setConnectionState(ConnectionState.CONNECTED);
      // Don't repeat a refused registration: with the same token it would be refused again.
      if (event !== SocketKey.REGISTER) void registerSocket();
    });
    const timer = setTimeout(() => reject(new RequestFailure('timeout', { message: 'Socket Timeout' })), timeout);
  });

// --- Registration ---

const registration = () => ({
  device_id: getDeviceId(),
  token: getCurrentToken(),
  app_version: getAppVersionCode(),
  app_type: AppType.MOBILE,
  client_lang: getLanguageSendServer(),
});

export const register = () => postSocket(SocketKey.REGISTER, registration());

const reconnectionListeners: (() => void)[] = [];

/** For fetching what was missed. Called whenever the socket registers again, but not for the first time after a sign-in. */
export const onReconnected = (listener: () => void) => void reconnectionListeners.push(listener);

/** Identifies the registration in flight: the socket id and the payload. */
let underWay = '';

/** Allows one token refresh per connection or successful registration, so repeated refusals can't cause a loop. */
let mayAskForToken = false;

/** While the user only reads, no HTTP request would detect the expired token, and messages would stop arriving. */
function askForNewToken(refused: string | null | undefined) {
  if (!mayAskForToken) return;
  mayAskForToken = false;
  replaceToken(refused).catch(error => {
    mayAskForToken = true;
    console.warn('CheckSignal', 'No new token', reasonOf(error));
  });
}

export async function registerSocket(): Promise<void> {
  if (!socket.connected || state === ConnectionState.REGISTERED) return;
  const asked = `${socket.id} ${JSON.stringify(registration())}`;
  if (asked === underWay) return;
  underWay = asked;
  const token = getCurrentToken();
  try {
    if (!(await register())) return;
    setConnectionState(ConnectionState.REGISTERED);
    mayAskForToken = true;
    if (needRegisterLister()) featureListeners.attachAll();
    else reconnectionListeners.forEach(listener => listener());
    tryAgainNow();
    queueResendJobs();
  } catch (error) {
    console.warn('CheckSignal', 'The registration failed', reasonOf(error));
    if (error instanceof RequestFailure && error.code === ResponseCode.UNAUTHORIZED) askForNewToken(token);
    // The socket may stay connected, and then nothing else would register it.
    if (mayPass(error)) setTimeout(registerIfSignedIn, REGISTER_AGAIN_AFTER);
  } finally {
    if (underWay === asked) underWay = '';
  }
}

/** The socket may have been refused with an expired token that an HTTP request has since refreshed. */
const registerIfSignedIn = () => {
  if (socket.connected && getCurrentToken()) void registerSocket();
};
onTokenRefreshed(registerIfSignedIn);

// --- Connecting ---

function onDisconnected() {
  if (socketVariable.needRemoveListener) {
    socket.off();
    featureListeners.reset();
  }
  setConnectionState(socketVariable.needRemoveListener ? ConnectionState.DISCONNECTED : ConnectionState.CLOSED);
  socketVariable.needRemoveListener = false;
}

const comeBack = () => {
  if (state === ConnectionState.CLOSED) connectSocket();
};

function onConnected() {
  noteReachable();
  setConnectionState(ConnectionState.CONNECTED);
  mayAskForToken = true;
  registerIfSignedIn();
}

function listenToConnection() {
  socket.on(SocketKey.CONNECT, onConnected);
  socket.on(SocketKey.DISCONNECT, reason => {
    onDisconnected();
    // Socket.IO reconnects automatically, except after a disconnect by the server.
    if (reason === 'io server disconnect') setTimeout(comeBack, RECONNECTION_DELAY);
  });
  // The local back-end stands in for the push service and delivers over the socket.
  onSocket('test:push', pushMessages.deliver);
}

/** Call it whenever the app enters the foreground while signed in. */
export function connectSocket() {
  if (socket.connected) return registerIfSignedIn();
  if (state === ConnectionState.CONNECTING) return;
  setConnectionState(ConnectionState.CONNECTING);
  socketVariable.needRemoveListener = false;
  if (!socket.listeners(SocketKey.CONNECT).includes(onConnected)) listenToConnection();
  // A browser sets this header itself.
  if (Platform.OS !== 'web') socket.io.opts.extraHeaders = { 'User-Agent': `${Platform.OS}/${getDeviceId()}` };
  // Connecting while a reconnect is pending would handshake twice, and be counted twice or disconnected.
  if (!socket.active) socket.connect();
}

/** Call it when the network is back, to skip the reconnection delay of up to five seconds. */
export function connectAtOnce() {
  if (!socket.connected) {
    if (socket.active) socket.disconnect().connect();
    return;
  }
  // The socket can survive a short break, but requests were refused meanwhile. A new registration repeats them.
  setConnectionState(ConnectionState.CONNECTED);
  registerIfSignedIn();
}

export function logoutSocket() {
  socketVariable.needRemoveListener = true;
  socket.disconnect();
  // No disconnect event fires if the socket wasn't connected.
  if (socketVariable.needRemoveListener) onDisconnected();
}

const settledStates = new Set<ConnectionState>([
  ConnectionState.REGISTERED,
  ConnectionState.ERROR,
  ConnectionState.DISCONNECTED,
]);

/** Resolves with whether the socket is registered, once that is settled. Stays pending while offline. */
export const checkSocketConnected = (longestWait = Infinity) =>
  new Promise<boolean>(resolve => {
    let waited = 0;
    const timer = setInterval(() => {
      waited += 100;
      if (!settledStates.has(state) && waited < longestWait) return;
      clearInterval(timer);
      resolve(state === ConnectionState.REGISTERED);
    }, 100);
  });
