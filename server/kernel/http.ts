import cors from '@fastify/cors';
import multipart from '@fastify/multipart';
import statics from '@fastify/static';
import Fastify, { type FastifyError, type FastifyInstance, type FastifyReply, type FastifyRequest } from 'fastify';
import type { Envelope } from '@/core/network/answers/envelope';
import { printable } from './callLog';
import type { Backend, Call, Routes } from './calls';
import { checkRights, checkSwitches, openCall } from './gate';
import { asBody, checkDepth, entryOf } from './reading';
import { badRequest, Code, Refusal } from './refusal';
import { delayOf } from './switches';
import { knownLanguage, say } from './texts';

export const services = ['auth', 'social', 'chat', 'file', 'profile', 'noti', 'wallet', 'order', 'business'] as const;
export type Service = (typeof services)[number];

const LARGEST_FILE = 1024 ** 3;
const MOST_FILES = 100;

/** Calls come with a body, with an empty one and with none, whatever their content type says. */
export async function createHttp(mediaFolder: string): Promise<FastifyInstance> {
  // Other devices come through a proxy on this computer, which has the certificate and tells the address that they use.
  const http = Fastify({ bodyLimit: 10_000_000, forceCloseConnections: true, trustProxy: 'loopback' });
  const parse = http.getDefaultJsonParser('remove', 'remove');
  http.removeAllContentTypeParsers();
  http.addContentTypeParser('*', { parseAs: 'string' }, (request, body, done) => {
    if (body.length === 0) return done(null, undefined);
    void parse(request, body.toString(), done);
  });
  // What a call's own handler never gets to see: a body that is no JSON, or too long. Media keep their HTTP statuses.
  http.setErrorHandler((error: FastifyError, request, reply) => {
    if (request.method !== 'POST') throw error;
    const refusal = badRequest(error.statusCode === 413 ? 'too_long' : 'bad_request');
    const isCallersFault = (error.statusCode ?? 500) < 500;
    const call = { language: languageOf(request), path: request.routeOptions.url ?? '' };
    return reply.code(200).send(refusalEnvelope(isCallersFault ? refusal : error, call));
  });
  await http.register(cors, {
    origin: '*',
    methods: ['GET', 'HEAD', 'POST'],
    allowedHeaders: '*',
    exposedHeaders: ['content-range', 'content-length', 'accept-ranges'],
    maxAge: 86_400,
  });
  await http.register(multipart, { limits: { fileSize: LARGEST_FILE, files: MOST_FILES, fields: 50 } });
  await http.register(statics, { root: mediaFolder, serve: false });
  return http;
}

const headerText = (request: FastifyRequest, name: string): string => {
  const value = request.headers[name];
  return typeof value === 'string' ? value : '';
};

const languageOf = (request: FastifyRequest): string =>
  knownLanguage(headerText(request, 'accept-language').slice(0, 2));

function timeZoneOf(request: FastifyRequest): number {
  const hours = Number(headerText(request, 'x-client-tz'));
  return Math.abs(hours) <= 24 ? hours : 0;
}

export const callFrom = (backend: Backend, request: FastifyRequest, path: string): Call =>
  openCall(backend, {
    path,
    token: headerText(request, 'x-access-token'),
    language: languageOf(request),
    appVersion: Number(headerText(request, 'x-app-ver')) || 1,
    timeZone: timeZoneOf(request),
    url: request.host ? `${request.protocol}://${request.host}` : undefined,
    deviceId: headerText(request, 'x-device-id'),
    requestId: headerText(request, 'x-request-id').slice(0, 100),
  });

export const envelope = (data: unknown): Envelope => ({ code: Code.SUCCESS, data: data ?? null, message: '' });

/** A refusal as an envelope. What nobody expected is printed, without what the caller sent, and told as a failure. */
export function refusalEnvelope(error: unknown, call: { language: string; path: string }): Envelope {
  if (error instanceof Refusal) {
    return { code: error.code, data: error.data, message: say(error.text, call.language) };
  }
  console.error(`Failed: ${printable(call.path)}`, error instanceof Error ? error.stack : '');
  return { code: Code.FAILED, data: null, message: say('failed', call.language) };
}

const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));

/** The work is done; now the line may be slow, or break. */
export async function sendAnswer(call: Call, request: FastifyRequest, reply: FastifyReply, body: Envelope) {
  const uid = call.me || undefined;
  const delay = call.switches.take('slow_answer', call.path, uid);
  if (delay !== undefined) await wait(delayOf(delay));
  if (call.switches.take('lost_answer', call.path, uid) !== undefined) {
    reply.hijack();
    request.raw.socket.destroy();
    return reply;
  }
  return reply.code(body.code === Code.UNAUTHORIZED ? 401 : 200).send(body);
}

function logCall(backend: Backend, request: FastifyRequest, service: string, path: string, isKnown: boolean): void {
  const isForm = request.isMultipart();
  const fields = Object.keys(asBody(request.body));
  const body = isForm ? 'form' : request.body === undefined ? 'none' : 'json';
  if (!isForm) backend.log.add({ method: request.method, service, path, body, fields, isKnown });
}

export interface FormRoute {
  (call: Call, request: FastifyRequest, fields: string[]): Promise<unknown>;
}

/** What nothing here answers. */
export function serveUnknown(http: FastifyInstance, backend: Backend): void {
  http.setNotFoundHandler((request, reply) => {
    const path = (request.url.split('?')[0] ?? '').replace(/^\/+/, '');
    logCall(backend, request, 'none', path, false);
    const unknown = new Refusal(Code.NOT_FOUND, 'path_unknown');
    return reply.code(200).send(refusalEnvelope(unknown, callFrom(backend, request, path)));
  });
}

/** Every service lies under its name and a version: /social/v1/account/profile. */
export function serveApi(
  http: FastifyInstance,
  backend: Backend,
  routes: Partial<Record<Service, Routes>>,
  forms: Record<string, FormRoute>,
  findPage: (name: string, language?: string) => string | undefined,
): void {
  for (const service of services) {
    http.route<{ Params: { '*': string }; Querystring: { lang?: unknown } }>({
      method: ['GET', 'POST'],
      url: `/${service}/:version(^v\\d+$)/*`,
      handler: async (request, reply) => {
        const path = request.params['*'].replace(/^\/+|\/+$/g, '');
        const page = request.method === 'GET' ? findPage(`${service}/${path}`, String(request.query.lang)) : undefined;
        if (page) return reply.header('content-security-policy', PAGE_POLICY).type('text/html').send(page);
        const call = callFrom(backend, request, path);
        const route = entryOf(routes[service], path);
        const form = entryOf(forms, `${service}/${path}`);
        logCall(backend, request, service, path, Boolean(route ?? form));
        try {
          checkSwitches(call);
          if (request.isMultipart()) return await sendAnswer(call, request, reply, envelope(await readForm(form)));
          if (!route) throw new Refusal(Code.NOT_FOUND, 'path_unknown');
          checkDepth(request.body);
          const body = asBody(request.body);
          const work = async () => {
            checkRights(call, route);
            const prepared = await route.prepare?.(body, call);
            return backend.write(() => route.handle(body, { ...call, prepared }));
          };
          const data = await (backend.repeats ? backend.repeats.once(call, body, work) : work());
          return await sendAnswer(call, request, reply, envelope(data));
        } catch (error) {
          // Whoever has hung up needs no answer.
          if (request.raw.destroyed && !request.raw.complete) return reply.hijack();
          await readToTheEnd(request);
          return await sendAnswer(call, request, reply, refusalEnvelope(error, call));
        }

        async function readForm(handle: FormRoute | undefined) {
          const fields: string[] = [];
          try {
            if (handle) checkRights(call, { who: 'member', handle: () => null });
            return await (handle ?? skipForm)(call, request, fields);
          } finally {
            backend.log.add({ method: request.method, service, path, body: 'form', fields, isKnown: Boolean(handle) });
          }
        }
      },
    });
  }
}

/** A refusal that comes while the caller is still sending reads as a broken line on the other side. */
const readToTheEnd = ({ raw }: FastifyRequest): Promise<unknown> | undefined =>
  raw.complete ? undefined : new Promise(resolve => raw.once('end', resolve).once('close', resolve).resume());

/** Reads a form that nobody wants, so that its sender gets an answer. */
async function skipForm(_: Call, request: FastifyRequest, fields: string[]): Promise<never> {
  for await (const part of request.parts()) {
    fields.push(part.fieldname);
    if (part.type === 'file') part.file.resume();
  }
  throw new Refusal(Code.NOT_FOUND, 'path_unknown');
}

/** For the back-end's own pages: they show texts and pictures, and run nothing. */
export const PAGE_POLICY = "default-src 'none'; img-src 'self'; style-src 'unsafe-inline'; sandbox";
