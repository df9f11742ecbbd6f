import type { Socket } from 'socket.io';
import type { Envelope } from '@/core/network/answers/envelope';
import type { Backend, Routes } from './calls';
import { checkRights, checkSwitches, openCall } from './gate';
import { envelope, refusalEnvelope } from './http';
import { asBody, checkDepth, entryOf, numberOrNaN } from './reading';
import { Code, Refusal } from './refusal';
import { delayOf } from './switches';
import { knownLanguage } from './texts';

const asText = (value: unknown): string => (typeof value === 'string' ? value : '');

type Acknowledge = (answer: Envelope) => void;

interface Registration {
  token: string;
  language: string;
  appVersion: number;
  /** Known once the token has been accepted. */
  session?: string;
}

/** Requests over the socket: the same gate and the same envelope as over HTTP. */
export function serveSocket(backend: Backend, routes: Routes): void {
  backend.live.io.on('connection', (socket: Socket) => {
    let registration: Registration = { token: '', language: 'en', appVersion: 1 };

    const answerCall = (event: string, ...sent: unknown[]) => {
      const last = sent.at(-1);
      const answer = typeof last === 'function' ? (last as Acknowledge) : undefined;
      const body = asBody(sent[0]);
      if (event === 'Register') {
        registration = {
          token: asText(body.token),
          language: knownLanguage(asText(body.client_lang)),
          appVersion: numberOrNaN(body.app_version) || 1,
        };
      }
      const call = openCall(backend, { ...registration, path: event, timeZone: 0, socketId: socket.id });
      const route = entryOf(routes, event);
      backend.log.add({
        method: 'SOCKET',
        service: 'socket',
        path: event,
        body: 'json',
        fields: Object.keys(body),
        isKnown: route !== undefined,
      });
      const send = (given: Envelope) => {
        const uid = call.me || undefined;
        if (call.switches.take('lost_answer', event, uid) !== undefined) return socket.conn.close();
        const delay = call.switches.take('slow_answer', event, uid);
        if (delay === undefined) return answer?.(given);
        return setTimeout(() => answer?.(given), delayOf(delay));
      };
      try {
        checkSwitches(call);
        if (!route) throw new Refusal(Code.NOT_FOUND, 'path_unknown');
        checkRights(call, route);
        checkDepth(body);
        const data = backend.write(() => route.handle(body, call));
        if (event === 'Register') registration.session = call.caller?.session;
        send(envelope(data));
      } catch (error) {
        send(refusalEnvelope(error, call));
      }
    };
    socket.onAny((...sent: [string]) => backend.background.attempt('socket', () => answerCall(...sent)));
  });
}
