import axios, { type AxiosResponse } from 'axios';
import i18n from '@/core/i18n/i18n';
import { getToken, getUid } from '@/core/storage/signInKeys';
import { AUTH_URL } from './endpoints';
import { ResponseCode } from './envelope';
import { brokenFailure, offlineFailure, RequestFailure } from './failure';
import { parseBody } from './parseBody';
import { isNetworkConnected } from './reachability';
import { clientHeaders, getCurrentToken, headerConstants, isGuest } from './requestHeaders';
import { AuthPath } from './services/auth';
import { expiredFailure, refreshToken } from './tokenRefresh';
import { whileMoving } from './whileMoving';

/** How long a call may take; an upload may take as long without moving. */
const TIMEOUT = 30_000;

export interface RequestConfig {
  headers?: Record<string, string>;
  /** Milliseconds. */
  timeout?: number;
  signal?: AbortSignal;
  /** In bytes. The total is unknown on some ways. */
  onUploadProgress?: (sent: number, total: number | undefined) => void;
  /** The answer is a yes or a no, and a no fails the call. */
  isQuestion?: boolean;
}

export interface HttpClient {
  post<Answer = unknown>(path: string, body?: object, config?: RequestConfig): Promise<Answer>;
  get<Answer = unknown>(path: string, config?: RequestConfig): Promise<Answer>;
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

/** Sends once, and answers whatever HTTP status comes. */
async function transmit({ method, baseURL, path, body, config }: Call, token: string | null | undefined) {
  if (!isNetworkConnected()) throw offlineFailure();
  const isForm = body instanceof FormData;
  const timeout = config.timeout ?? TIMEOUT;

  const send = (signal: AbortSignal | undefined, onMoved?: () => void): Promise<AxiosResponse<unknown>> =>
    axios.request({
      method,
      baseURL,
      url: path,
      data: body,
      signal,
      timeout: isForm ? 0 : timeout,
      // Under Node, a redirect that might be followed keeps the whole body in memory.
      maxRedirects: 0,
      validateStatus: () => true,
      onUploadProgress:
        isForm || config.onUploadProgress
          ? ({ loaded, total }) => {
              onMoved?.();
              config.onUploadProgress?.(loaded, total);
            }
          : undefined,
      headers: {
        // A form's own type carries the boundary between its parts.
        ...(!isForm && { 'Content-Type': 'application/json;charset=UTF-8' }),
        Accept: 'Application/json',
        ...config.headers,
        ...clientHeaders(),
        ...(token && { [headerConstants.HEADER_ACCESS_TOKEN]: token }),
      },
    });

  try {
    return await (isForm ? whileMoving(timeout, config.signal, send) : send(config.signal));
  } catch (error) {
    throw failureOf(error);
  }
}

function resultOf({ status, data }: AxiosResponse<unknown>, config: RequestConfig): unknown {
  if (status < 200 || status >= 300) throw brokenFailure('status');
  return parseBody({ status, data }, config.isQuestion);
}

const askForToken = async (refreshToken: string | null | undefined) => {
  const call: Call = { method: 'POST', path: AUTH_URL + AuthPath.ACCOUNT_TOKEN_REFRESH, body: {}, config: {} };
  const answer = await transmit(call, refreshToken);
  if (answer.status === ResponseCode.UNAUTHORIZED) throw expiredFailure();
  return resultOf(answer, call.config);
};

/**
 * For whoever has had a token refused. Ends with a newer one in storage, or fails. The refusal may come late, when
 * another call has refreshed the token already.
 */
export async function replaceToken(refused: string | null | undefined): Promise<void> {
  if (isGuest() || !getToken()) {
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

  // What one person asked for is never sent in the name of the next.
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
  post: <Answer>(path: string, body?: object, config: RequestConfig = {}) =>
    request({ method: 'POST', baseURL, path, body, config }) as Promise<Answer>,
  get: <Answer>(path: string, config: RequestConfig = {}) =>
    request({ method: 'GET', baseURL, path, config }) as Promise<Answer>,
});
