/** HTTP and WebSockets, carried by Node to the test's back-end. No other host can be reached. */
import { readFileSync } from 'node:fs';
import WebSocket from 'ws';
import type { AppProcess } from '../appProcess';
import { constants, ignored, type Fake } from '../border';
import { BUILT_FOR } from '../buildBundle';
import { SharedObject } from '../expoClasses';

type HeaderList = [name: string, value: string][];

/** The bundle names a fixed port, and each test's back-end has its own: this does what `adb reverse` does. */
function reach({ android }: AppProcess, address: string) {
  const url = new URL(address);
  const { host } = new URL(android.backEnd);
  if (url.host === new URL(BUILT_FOR).host) url.host = host;
  if (url.host !== host || !android.isOnline) throw new Error(`Unable to resolve host "${url.hostname}"`);
  return url;
}

async function request(app: AppProcess, address: string, init: RequestInit & { headers: HeaderList }) {
  const headers = init.headers.map(([name, value]): [string, string] => {
    // A browser sends such a header; Android's HTTP client throws.
    if (/[^\t -~]/.test(value)) app.faults.add(`Header ${name} is not ASCII: ${value}`);
    return [name, value];
  });
  const response = await fetch(reach(app, address), { ...init, headers });
  return { status: response.status, headers: [...response.headers], body: Buffer.from(await response.arrayBuffer()) };
}

interface FormPart {
  fieldName: string;
  headers: HeaderList;
  string?: string;
  uri?: string;
}

/** Android streams a form's files from the disk, under the headers that React Native has made for each. */
function formOf({ android }: AppProcess, parts: FormPart[]) {
  const form = new FormData();
  for (const { fieldName, headers, string = '', uri } of parts) {
    const { 'content-type': type, 'content-disposition': disposition = '' } = Object.fromEntries(headers);
    const name = /filename="([^"]*)"/.exec(disposition)?.[1];
    if (uri) form.append(fieldName, new Blob([readFileSync(android.pathOf(uri))], { type }), name);
    else form.append(fieldName, string);
  }
  return form;
}

/** `XMLHttpRequest`, which the app's HTTP client uses. */
export const xmlHttpRequest: Fake = app => {
  const running = new Map<number, AbortController>();
  app.onKill(() => running.forEach(call => call.abort()));

  function bodyOf(address: string, headers: HeaderList, data: object) {
    const { string, formData } = data as { string?: string; formData?: FormPart[] };
    if (formData) return formOf(app, formData);
    const otherKind = ['base64', 'blob', 'uri'].find(kind => kind in data);
    if (otherKind) app.faults.add(`Request body without a fake: ${otherKind}`);
    const hasType = headers.some(([name]) => name.toLowerCase() === 'content-type');
    if (string !== undefined && !hasType) app.faults.add(`Android refuses a body without a content-type: ${address}`);
    return string;
  }

  function sendRequest(
    method: string,
    address: string,
    id: number,
    headers: HeaderList,
    data: {},
    type: string,
    wantsPieces: boolean,
  ) {
    const call = new AbortController();
    running.set(id, call);
    const body = bodyOf(address, headers, data);
    // A form's content type names its boundary, which is chosen when it is sent.
    const sent = headers.filter(([name]) => !(body instanceof FormData && name.toLowerCase() === 'content-type'));
    const init = { method, headers: sent, body, signal: call.signal };
    void app.deliver(request(app, address, init)).then(
      ({ status, headers, body }) => {
        if (!running.delete(id)) return;
        app.emit('didReceiveNetworkResponse', [id, status, Object.fromEntries(headers), address]);
        const text = Buffer.from(body).toString(type === 'base64' ? 'base64' : 'utf8');
        // Whoever listens for progress gets a text in pieces. This one arrives in a single piece.
        if (wantsPieces && type === 'text') {
          app.emit('didReceiveNetworkIncrementalData', [id, text, body.length, body.length]);
        } else {
          app.emit('didReceiveNetworkData', [id, text]);
        }
        app.emit('didCompleteNetworkResponse', [id, null]);
      },
      (error: Error) => running.delete(id) && app.emit('didCompleteNetworkResponse', [id, error.message, false]),
    );
  }

  function abortRequest(id: number) {
    running.get(id)?.abort();
    running.delete(id);
  }

  return {
    turbo: {
      Networking: { sendRequest, abortRequest, clearCookies: (callback: (hadAny: boolean) => void) => callback(false) },
      BlobModule: {
        ...constants({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blob' }),
        ...ignored('addNetworkingHandler', 'createFromParts'),
      },
      FileReaderModule: {},
    },
  };
};

/** `fetch`, which Expo replaces with its own. */
export const expoFetch: Fake = app => {
  class NativeResponse extends SharedObject {
    received?: Awaited<ReturnType<typeof request>>;

    get status() {
      return this.received?.status;
    }
    get _rawHeaders() {
      return this.received?.headers;
    }
    async text() {
      return this.received?.body.toString();
    }
  }

  class NativeRequest {
    private readonly call = new AbortController();

    constructor(private readonly response: NativeResponse) {}

    async start(address: string, { method, headers }: { method: string; headers: HeaderList }, body?: Uint8Array) {
      const signal = AbortSignal.any([this.call.signal, app.killed]);
      this.response.received = await request(app, address, {
        method,
        headers,
        body: body && Buffer.from(body),
        signal,
      });
    }
    cancel() {
      this.call.abort();
    }
  }

  return { expo: { ExpoFetchModule: { NativeRequest, NativeResponse } } };
};

export const webSockets: Fake = app => {
  const sockets = new Map<number, WebSocket>();
  app.onKill(() => sockets.forEach(socket => socket.terminate()));

  function connect(address: string, _protocols: unknown, _options: unknown, id: number) {
    try {
      open(reach(app, address), id);
    } catch (error) {
      app.later(() => app.emit('websocketFailed', { id, message: String(error) }));
    }
  }

  function open(url: URL, id: number) {
    // Android names the server itself as the origin.
    const socket = new WebSocket(url, { origin: `http://${url.host}` })
      .on('open', () => app.emit('websocketOpen', { id, protocol: '' }))
      .on('message', data => app.emit('websocketMessage', { id, type: 'text', data: String(data) }))
      .on('close', code => app.emit('websocketClosed', { id, code, reason: '' }))
      .on('error', ({ message }) => app.emit('websocketFailed', { id, message }));
    sockets.set(id, socket);
  }

  return {
    turbo: {
      WebSocketModule: {
        connect,
        send: (text: string, id: number) => sockets.get(id)?.send(text),
        close: (_code: number, _reason: string, id: number) => sockets.get(id)?.close(),
      },
    },
  };
};

export const networkState: Fake = ({ android }) => ({
  expo: {
    ExpoNetwork: {
      getNetworkStateAsync: async () => ({ isConnected: android.isOnline, isInternetReachable: android.isOnline }),
    },
  },
});
