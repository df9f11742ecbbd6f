/**
 * The app's one connection in real time. It opens while somebody is signed in, guests too, reconnects by itself, and
 * registers anew after each connection: only then does the server know whom to push to.
 */
import { io } from 'socket.io-client';
import { getLanguageSendServer } from '@/core/i18n/languages';
import { onGotoMaintainScreen, onGotoUpdateScreen } from '@/core/navigation/navigation';
import { pushMessages } from '@/core/platform/pushMessages';
import { getAppVersionCode, getDeviceId } from '@/core/utils/identity';
import { removeNullValue } from '@/core/utils/objects';
import { Platform } from '@/core/utils/platformInfo';
import type { RegisterAnswer, SocketPushes } from '../answers/socket';
import { END_POINT } from '../endpoints';
import { AppType, ResponseCode, type ResponseBody } from '../envelope';
import { offlineFailure, reasonOf, RequestFailure } from '../failure';
import { featureWork } from '../featureWork';
import { replaceToken } from '../httpClient';
import { queueResendJobs } from '../jobs/resendJobs';
import { getCurrentToken } from '../requestHeaders';
import { onTokenRefreshed } from '../tokenRefresh';
import { MessageKey, SocketKey } from './eventNames';

export const ConnectionState = {
  NEW: 'NEW',
  CONNECTING: 'CONNECTING',
  CONNECTED: 'CONNECTED',
  /** The server knows whose connection this is. */
  REGISTERED: 'REGISTERED',
  ERROR: 'ERROR',
  /** Signed out. */
  DISCONNECTED: 'DISCONNECTED',
  /** Dropped; the client is trying to get it back. */
  CLOSED: 'CLOSED',
} as const;
export type ConnectionState = (typeof ConnectionState)[keyof typeof ConnectionState];

const SOCKET_TIMEOUT = 20_000;
/** For what may take the server long to gather. */
export const LONG_SOCKET_TIMEOUT = 80_000;
const RECONNECTION_DELAY = 1000;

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

let state: ConnectionState = ConnectionState.NEW;
export const getConnectionState = () => state;
export const setConnectionState = (next: ConnectionState) => {
  state = next;
};

/** `needRemoveListener`: the connection ends because somebody signs out, and what listened to it goes, too. */
export const socketVariable = { needRemoveListener: false };

export const isSocketConnected = () => socket.connected;

/** True while nobody listens to new messages, which stands for all that features listen to. */
export const needRegisterLister = () => !socket.hasListeners(MessageKey.NEW_MESSAGE);

// --- What the server pushes ---

/** Adds a listener; one that fails doesn't stop the others. Returns the way to remove just this one. */
export function onSocket<Event extends keyof SocketPushes>(
  event: Event,
  handler: (payload: SocketPushes[Event]) => unknown,
): () => void;
export function onSocket<Payload = unknown>(event: string, handler: (payload: Payload) => unknown): () => void;
export function onSocket(event: string, handler: (payload: never) => unknown) {
  const listener = async (payload: unknown) => {
    try {
      await handler(payload as never);
    } catch (error) {
      console.warn('CheckSignal', `A listener of ${event} failed`, error);
    }
  };
  socket.on(event, listener);
  return () => void socket.off(event, listener);
}

/** Removes everybody's listeners of the event. */
export const offSocket = (event: string) => void socket.off(event);

// --- Requests ---

function resultOf({ code, data, message }: ResponseBody): unknown {
  if (code === ResponseCode.SUCCESS) return data;
  if (code === ResponseCode.MAINTENANCE) onGotoMaintainScreen(data);
  if (code === ResponseCode.REQUIRE_UPDATE) onGotoUpdateScreen();
  const isTold = code === ResponseCode.MAINTENANCE || code === ResponseCode.REQUIRE_UPDATE;
  throw new RequestFailure('refused', { code, data, message: isTold ? undefined : message });
}

/** Sends a request and answers the data of its acknowledgement. Fields of `payload` that hold nothing are removed. */
export const postSocket = <Answer = unknown>(event: string, payload: object = {}, timeout = SOCKET_TIMEOUT) =>
  new Promise<Answer>((resolve, reject) => {
    if (!socket.connected) throw offlineFailure();
    // A late answer changes nothing for the caller, yet what it says of the app or the sign-in still holds.
    socket.emit(event, removeNullValue(payload), (body: ResponseBody | null) => {
      clearTimeout(timer);
      try {
        resolve(resultOf(body ?? {}) as Answer);
      } catch (error) {
        reject(error);
      }
      if (body?.code !== ResponseCode.UNAUTHORIZED && body?.code !== ResponseCode.FORBIDDEN) return;
      setConnectionState(ConnectionState.CONNECTED);
      // A refused registration isn't repeated as it is: it would be refused again.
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

export const register = () => postSocket<RegisterAnswer>(SocketKey.REGISTER, registration());

/** The registration that waits for its answer: the connection and what was said over it. */
let underWay = '';

/** One new token for each connection or good registration, so that a server that refuses them all starts no loop. */
let mayAskForToken = false;

/** While somebody only reads, no call over HTTP would notice that the token has expired, and no message would come. */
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
    if (needRegisterLister()) {
      featureWork.registerChatSocket();
      featureWork.registerFriendSocket();
    }
    queueResendJobs();
  } catch (error) {
    console.warn('CheckSignal', 'The registration failed', reasonOf(error));
    if (error instanceof RequestFailure && error.code === ResponseCode.UNAUTHORIZED) askForNewToken(token);
  } finally {
    if (underWay === asked) underWay = '';
  }
}

/** An expired token may have been refused here before it was refreshed there. */
const registerIfSignedIn = () => {
  if (socket.connected && getCurrentToken()) void registerSocket();
};
onTokenRefreshed(registerIfSignedIn);

// --- Connecting ---

function onDisconnected() {
  if (socketVariable.needRemoveListener) socket.off();
  setConnectionState(socketVariable.needRemoveListener ? ConnectionState.DISCONNECTED : ConnectionState.CLOSED);
  socketVariable.needRemoveListener = false;
}

const comeBack = () => {
  if (state === ConnectionState.CLOSED) connectSocket();
};

function onConnected() {
  setConnectionState(ConnectionState.CONNECTED);
  mayAskForToken = true;
  registerIfSignedIn();
}

function listenToConnection() {
  socket.on(SocketKey.CONNECT, onConnected);
  onSocket(SocketKey.DISCONNECT, (reason: string) => {
    onDisconnected();
    // The client comes back by itself from everything but the server's own goodbye.
    if (reason === 'io server disconnect') setTimeout(comeBack, RECONNECTION_DELAY);
  });
  // The local back-end plays the push service over the app's own connection.
  onSocket('test:push', pushMessages.deliver);
}

/** To be called whenever the app comes to the front with somebody signed in. */
export function connectSocket() {
  if (socket.connected) return registerIfSignedIn();
  if (state === ConnectionState.CONNECTING) return;
  setConnectionState(ConnectionState.CONNECTING);
  socketVariable.needRemoveListener = false;
  if (!socket.listeners(SocketKey.CONNECT).includes(onConnected)) listenToConnection();
  // A browser sets this header itself.
  if (Platform.OS !== 'web') socket.io.opts.extraHeaders = { 'User-Agent': `${Platform.OS}/${getDeviceId()}` };
  // A client that is on its way back would greet the server twice, and be counted as two or thrown out.
  if (!socket.active) socket.connect();
}

/** To be called when the network is back: the next try would be up to five seconds away. */
export function connectAtOnce() {
  // The socket may have been quicker than the device's report, while no new token could be asked for yet.
  if (socket.connected) registerIfSignedIn();
  else if (socket.active) socket.disconnect().connect();
}

export function logoutSocket() {
  socketVariable.needRemoveListener = true;
  socket.disconnect();
  // Without a connection there is no event that would have done it.
  if (socketVariable.needRemoveListener) onDisconnected();
}

const settledStates = new Set<ConnectionState>([
  ConnectionState.REGISTERED,
  ConnectionState.ERROR,
  ConnectionState.DISCONNECTED,
]);

/** Waits until it is known whether the app is registered. While offline that takes as long as being offline. */
export const checkSocketConnected = () =>
  new Promise<boolean>(resolve => {
    const timer = setInterval(() => {
      if (!settledStates.has(state)) return;
      clearInterval(timer);
      resolve(state === ConnectionState.REGISTERED);
    }, 100);
  });
