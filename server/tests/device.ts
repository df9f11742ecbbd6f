import { request, type ClientRequest } from 'node:http';
import { io, type Socket } from 'socket.io-client';
import type { SignInAnswer } from '@/core/network/answers/account';
import type { Envelope } from '@/core/network/answers/envelope';
import { createPassword, sha256 } from '../kernel/accounts';
import { demoPassword } from '../seed/demo';
import { personByKey } from '../seed/people';
import type { RunningServer } from '../start';

/** Milliseconds. A busy machine takes its time. */
const PATIENCE = 15_000;

/** What a refused call throws: the envelope, and the HTTP status when there was an answer at all. */
export class Refused extends Error {
  constructor(
    readonly code: number,
    readonly status: number,
    message: string,
  ) {
    super(`${code}: ${message}`);
  }
}

/** A device of a test: it speaks the protocol as the app does, and keeps nothing but its sign-in. */
export class Device {
  token = '';
  refreshToken = '';
  uid = '';
  /** Offset of its clock from UTC, in hours. */
  timeZone = 0;
  /** Of its next requests, as if they were one that is sent again. */
  requestId = '';
  socket: Socket | undefined;
  readonly heard: { event: string; payload: any }[] = [];

  constructor(
    private readonly server: Pick<RunningServer, 'url'>,
    readonly id = `test_${Math.random()}`,
  ) {}

  async call<T = any>(address: string, body?: unknown, token = this.token): Promise<T> {
    const [service, ...path] = address.split('/');
    const response = await fetch(`${this.server.url}/${service}/v1/${path.join('/')}`, {
      method: 'POST',
      headers: {
        ...(body instanceof FormData || body === undefined ? {} : { 'content-type': 'application/json' }),
        ...(token ? { 'x-access-token': token } : {}),
        'x-app-ver': '120',
        'x-client-tz': String(this.timeZone),
        'x-request-id': this.requestId,
      },
      body: body instanceof FormData ? body : body === undefined ? undefined : JSON.stringify(body),
    });
    const { code, data, message } = (await response.json()) as Envelope<T>;
    if (code !== 200) throw new Refused(code, response.status, message);
    return data;
  }

  accept(answer: SignInAnswer): this {
    this.token = answer.token;
    this.refreshToken = answer.refresh_token ?? this.refreshToken;
    this.uid = answer.uid ?? this.uid;
    return this;
  }

  async signIn(account: string, password = demoPassword): Promise<this> {
    const named = { account, device_id: this.id };
    const { salt, verify_code } = await this.call('auth/login', named);
    const proof = sha256(sha256(createPassword(password, salt)) + verify_code);
    return this.accept(await this.call('auth/login/validate', { ...named, device_name: 'Test', password: proof }));
  }

  signInAs(key: string): Promise<this> {
    return this.signIn(`+${personByKey(key).phone}`);
  }

  /** Opens the socket and registers, as the app does after every connection. */
  async listen(): Promise<this> {
    const socket = io(this.server.url, { transports: ['websocket'], reconnection: false, forceNew: true });
    this.socket = socket;
    socket.onAny((event: string, payload: unknown) => this.heard.push({ event, payload }));
    await new Promise((resolve, reject) => socket.once('connect', () => resolve(null)).once('connect_error', reject));
    await this.ask('Register', { device_id: this.id, token: this.token, app_version: '120', app_type: 3 });
    return this;
  }

  async ask<T = any>(event: string, body: unknown = {}): Promise<T> {
    if (!this.socket) throw new Error('This device isn’t listening yet');
    const { code, data, message }: Envelope<T> = await this.socket.timeout(PATIENCE).emitWithAck(event, body);
    if (code !== 200) throw new Refused(code, 0, message);
    return data;
  }

  /** What the server has told this device under that name, once it is there. */
  async hears(event: string, isIt: (payload: any) => boolean = () => true): Promise<any> {
    for (let waited = 0; waited < PATIENCE; waited += 5) {
      const found = this.heard.find(told => told.event === event && isIt(told.payload));
      if (found) return found.payload;
      await new Promise(resolve => setTimeout(resolve, 5));
    }
    throw new Error(`Never heard ${event}; heard ${this.heard.map(told => told.event).join(', ') || 'nothing'}`);
  }

  /** Sends the first half of a picture, and waits with the rest. */
  beginUpload(): ClientRequest {
    const headers = {
      'x-access-token': this.token,
      'content-type': 'multipart/form-data; boundary=cut',
      'content-length': 1_000_000,
    };
    const upload = request(`${this.server.url}/file/v1/upload`, { method: 'POST', headers }).on('error', () => {});
    upload.write('--cut\r\nContent-Disposition: form-data; name="files"; filename="a.png"\r\n\r\nhalf of it');
    return upload;
  }

  close(): void {
    this.socket?.close();
  }
}

export const ask = async <T = any>(server: RunningServer, path: string, body?: unknown): Promise<T> => {
  const options = { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) };
  const response = await fetch(`${server.url}/test/${path}`, body === undefined ? {} : options);
  const { code, data, message } = (await response.json()) as Envelope<T>;
  if (code !== 200) throw new Refused(code, response.status, message);
  return data;
};

/** The devices of one test file. */
export class Crew {
  private readonly devices: Device[] = [];

  constructor(private readonly server: RunningServer) {}

  /** A device of a demo person, signed in and registered. */
  async listening(key: string): Promise<Device> {
    const device = await new Device(this.server).signInAs(key);
    this.devices.push(device);
    return device.listen();
  }

  async newcomer(name: string, phone: string): Promise<Device> {
    const { password } = await ask(this.server, 'person', { name, phone });
    const device = await new Device(this.server).signIn(phone, password);
    this.devices.push(device);
    return device.listen();
  }

  close(): void {
    for (const device of this.devices) device.close();
  }
}
