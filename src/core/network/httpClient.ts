import axios, { type AxiosResponse } from 'axios';
import i18n from '@/core/i18n/i18n';
import { getToken, getTokenTemp, getUid } from '@/core/storage/signInKeys';
import { uuid } from '@/core/utils/identity';
import { AUTH_URL } from './endpoints';
import { ResponseCode } from './envelope';
import { brokenFailure, offlineFailure, RequestFailure } from './failure';
import { parseBody } from './parseBody';
import { parseJson } from './parseJson';
import { isNetworkConnected } from './reachability';
import { clientHeaders, getCurrentToken, headerConstants, isGuest } from './requestHeaders';
import { AuthPath } from './services/authPath';
import { expiredFailure, refreshToken } from './tokenRefresh';
import { whileMoving } from './whileMoving';

/** The longest silence. A long answer on a slow line may take as long as it keeps coming in. */
const TIMEOUT = 30_000;

export interface RequestConfig {
  headers?: Record<string, string>;
  /** The longest silence, in milliseconds. */
  timeout?: number;
  signal?: AbortSignal;
  /** In bytes. Some transports don't report the total. */
  onUploadProgress?: (sent: number, total: number | undefined) => void;
  /** The response is a yes or a no, and a no rejects the call. */
  isQuestion?: boolean;
}

/** Results are not decoded yet: the service tables do that. */
export interface HttpClient {
  post(path: string, body?: object, config?: RequestConfig): Promise<unknown>;
  get(path: string, config?: RequestConfig): Promise<unknown>;
}

interface Call {
  method: 'POST' | 'GET';
  baseURL?: string;
  path: string;
  body?: object;
  config: RequestConfig;
}

function failureOf(error: unknown): RequestFailure {
  if (axios.isCancel(error)) return new RequestFailure('cancelled');
  if (!axios.isAxiosError(error)) throw error;
  if (error.code === 'ECONNABORTED' || error.code === 'ETIMEDOUT') return brokenFailure('timeout');
  return isNetworkConnected()
    ? new RequestFailure('unanswered', { message: i18n.t('error_connect_to_server') })
    : offlineFailure();
}

/** Sends the request once and resolves with the response, whatever its HTTP status. */
async function transmit({ method, baseURL, path, body, config }: Call, token: string | null | undefined) {
  if (!isNetworkConnected()) throw offlineFailure();
  const isForm = body instanceof FormData;
  let hasEnded = false;

  const send = (signal: AbortSignal, onMoved: (sent?: number) => void): Promise<AxiosResponse<unknown>> =>
    axios.request({
      method,
      baseURL,
      url: path,
      data: body,
      signal,
      // Under Node, following redirects buffers the whole request body in memory.
      maxRedirects: 0,
      validateStatus: () => true,
      transformResponse: parseJson,
      // Axios throttles these events, so the last ones can come after the request has ended.
      onDownloadProgress: () => !hasEnded && onMoved(),
      onUploadProgress:
        isForm || config.onUploadProgress
          ? ({ loaded, total }) => {
              if (hasEnded) return;
              onMoved(loaded);
              config.onUploadProgress?.(loaded, total);
            }
          : undefined,
      headers: {
        // Forms set their own content type, which includes the multipart boundary.
        ...(!isForm && { 'Content-Type': 'application/json;charset=UTF-8' }),
        Accept: 'Application/json',
        // When a connection breaks before the answer, the browser or the phone may send the request again by itself.
        ...(method === 'POST' && { [headerConstants.HEADER_REQUEST_ID]: uuid() }),
        ...config.headers,
        ...clientHeaders(),
        ...(token && { [headerConstants.HEADER_ACCESS_TOKEN]: token }),
      },
    });

  try {
    return await whileMoving(config.timeout ?? TIMEOUT, config.signal, send);
  } catch (error) {
    throw failureOf(error);
  } finally {
    hasEnded = true;
  }
}

function resultOf({ status, data }: AxiosResponse<unknown>, config: RequestConfig): unknown {
  if (status < 200 || status >= 300) throw brokenFailure('status');
  return parseBody({ status, data }, config.isQuestion);
}

const askForToken = async (refreshToken: string | null | undefined) => {
  const call: Call = { method: 'POST', path: AUTH_URL + AuthPath.ACCOUNT_TOKEN_REFRESH, body: {}, config: {} };
  const answer = await transmit(call, refreshToken);
  // A proxy may answer 401 too, such as a hotel's with its sign-in page. Only the back-end answers with an object.
  if (answer.status === ResponseCode.UNAUTHORIZED && typeof answer.data === 'object') throw expiredFailure();
  return resultOf(answer, call.config);
};

/**
 * Call it after a token was rejected. Resolves once a newer token is stored, or rejects. No refresh is made if another
 * request has already replaced the token. The temporary token of a forgotten password can't be replaced.
 */
export async function replaceToken(refused: string | null | undefined): Promise<void> {
  if (isGuest() || !getToken() || (refused && refused === getTokenTemp())) {
    const message = i18n.t('error_app_respond_code_401');
    throw new RequestFailure('status', { code: ResponseCode.UNAUTHORIZED, message });
  }
  if (refused === getToken()) await refreshToken(askForToken);
}

async function request(call: Call): Promise<unknown> {
  const person = getUid();
  const usedToken = getCurrentToken(call.path);
  const answer = await transmit(call, usedToken);
  if (answer.status !== ResponseCode.UNAUTHORIZED) return resultOf(answer, call.config);

  // Never retry one user's request with the next user's token.
  const stopIfSignedOut = () => {
    if (getUid() !== person) throw new RequestFailure('cancelled');
  };
  stopIfSignedOut();
  await replaceToken(usedToken);
  stopIfSignedOut();
  return resultOf(await transmit(call, getCurrentToken(call.path)), call.config);
}

/** A path is joined to the base address by a single "/", whether it begins with one or not. */
export const createHttpClient = (baseURL: string): HttpClient => ({
  post: (path, body, config = {}) => request({ method: 'POST', baseURL, path, body, config }),
  get: (path, config = {}) => request({ method: 'GET', baseURL, path, config }),
});
