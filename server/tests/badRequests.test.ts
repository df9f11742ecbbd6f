import { afterAll, expect, test } from 'vitest';
import { features } from '../featureList';
import type { Call, Route } from '../kernel/calls';
import { routesOf } from '../kernel/feature';
import { openCall } from '../kernel/gate';
import { OneTimeCodes } from '../kernel/oneTimeCodes';
import { isRecord, type Body } from '../kernel/reading';
import { Refusal } from '../kernel/refusal';
import { Tries } from '../kernel/tries';
import { startServer } from '../start';
import { Crew } from './device';
import { alwaysRefused, makeGoodBodies } from './goodBodies';

/*
 * Every route gets a good request, and then the same request with one field spoilt at a time. Which fields a route reads
 * is found by watching it, so a new route or field is covered without a change here.
 */

const server = await startServer({ quiet: true, seed: false });
const crew = new Crew(server);
const { caller, goodBodyFor } = await makeGoodBodies(server, crew);
afterAll(async () => {
  crew.close();
  await server.close();
});

/** Valid JSON on which `Number()` and `String()` throw. */
const inconvertible = { toString: 1, valueOf: 1 };
const spoilt = [
  [undefined, null, true, '', 'text', '\0', 'x'.repeat(20_000), '9'.repeat(30)],
  [0, -1, 1.5, 8e15, 1e18, -1e300, Number.MAX_VALUE],
  [{}, inconvertible, [], [null], [[]], [7], [inconvertible]],
].flat();

const routes = new Map<string, Route>(
  Object.entries(routesOf(features)).flatMap(([service, table]) =>
    Object.entries(table).map(([path, route]) => [`${service}/${path}`, route] as const),
  ),
);

/** What a request has stored must not break those who read it later. */
const readers = [
  'chat/group/list',
  'chat/group/popular-open-chat',
  'social/account/profile',
  'social/calendar/event/list-by-date-v2',
  'social/map/post/list',
];

const question = { path: '', token: caller.token, language: 'en', appVersion: 1, timeZone: 0 };
const signedIn = openCall(server.backend, question);
await Promise.all([...routes.values()].map(async route => route.prepare?.({}, signedIn)));

function callRoute(address: string, body: Body): void {
  // No try counts against the next one.
  const fresh = { codes: new OneTimeCodes(() => {}), tries: new Tries(10, 60_000) };
  const call: Call = { ...signedIn, ...fresh };
  routes.get(address)!.handle(body, call);
}

const UNDO = Symbol('undo');
const changeCount = () => server.backend.db.one<{ n: number }>('SELECT total_changes() n')!.n;

/** Makes the request and undoes it. Returns what it threw. */
function errorOf(address: string, body: Body): unknown {
  try {
    server.backend.write(() => {
      const before = changeCount();
      callRoute(address, body);
      if (changeCount() > before) for (const reader of readers) callRoute(reader, goodBodyFor(reader));
      throw UNDO;
    });
  } catch (error) {
    if (error !== UNDO) return error;
  }
  return undefined;
}

/** Adds the path of every field that is read, such as "info.topic" or "pins.0.position". */
function watched(value: unknown, read: Set<string>, prefix = ''): unknown {
  if (!isRecord(value) && !Array.isArray(value)) return value;
  return new Proxy(value, {
    get(target, name) {
      const field = Reflect.get(target, name);
      if (typeof name !== 'string' || typeof field === 'function' || ['length', 'toJSON'].includes(name)) return field;
      read.add(prefix + name);
      return watched(field, read, `${prefix}${name}.`);
    },
  });
}

function withField(body: Body, path: string, value: unknown): Body {
  const [copy, names] = [structuredClone(body), path.split('.')];
  const last = names.pop()!;
  names.reduce((record, name) => record[name] as Body, copy)[last] = value;
  return copy;
}

test.each([...routes.keys()])('%s refuses or accepts any value, and never fails', address => {
  const [body, read] = [goodBodyFor(address), new Set<string>()];
  // A request that is refused anyway would never reach the code behind the first check.
  const refusal = errorOf(address, watched(body, read) as Body);
  expect(refusal, 'the good request').toEqual(alwaysRefused.test(address) ? expect.any(Refusal) : undefined);

  const failures = [...read].flatMap(field =>
    spoilt.flatMap(value => {
      const error = errorOf(address, withField(body, field, value));
      return !error || error instanceof Refusal ? [] : `${field} = ${JSON.stringify(value)?.slice(0, 40)}: ${error}`;
    }),
  );
  expect(failures).toEqual([]);
});

test('what is wrong before a route is reached is no failure either', async () => {
  // The tests above never yield, so on a busy machine the open connections have expired. Both ends must notice it first.
  await new Promise(resolve => setTimeout(resolve, 100));
  const post = async (address: string, body: string, headers = {}) => {
    const request = { method: 'POST', body, headers: { 'x-access-token': caller.token, ...headers } };
    return ((await (await fetch(`${server.url}/${address}`, request)).json()) as { code: number }).code;
  };
  for (const body of ['null', '7', '[]', '"text"']) expect(await post('chat/v1/group/detail', body)).toBe(400);
  const deep = `{"a":${'['.repeat(20_000)}${']'.repeat(20_000)}}`;
  expect(await post('social/v1/account/setting/update', deep)).toBe(400);
  const range = JSON.stringify(goodBodyFor('social/calendar/event/list-by-date-v2'));
  expect(await post('social/v1/calendar/event/list-by-date-v2', range, { 'x-client-tz': '1e30' })).toBe(200);

  // The first socket has missed its pings for the same reason.
  caller.close();
  await caller.listen();
  const registration = { token: caller.token, app_version: inconvertible, client_lang: inconvertible };
  expect(await caller.ask('Register', registration)).toMatchObject({ uid: caller.uid });
  await expect(caller.ask('GroupMemberAdd', null)).rejects.toMatchObject({ code: 400 });
});
