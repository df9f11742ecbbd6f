/*
 * Checks services against a running server instead of mocks: a line of `calls.txt` is compared
 * with the request that arrived. `beforeAll` starts the back-end, points the endpoints at it and
 * only then imports the registries, so their modules load after the address is set. The tests
 * share the server's request log, so each one resets it before its own calls.
 */
import { readFileSync } from 'node:fs';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { startServer, type RunningServer } from '@server/start';

/** The paragraphs of the list beside this file: a service's name and base, then a line for each call. */
const services = readFileSync(new URL('calls.txt', import.meta.url), 'utf8')
  .split('\n\n')
  .slice(1)
  .map(paragraph => {
    const [title, ...lines] = paragraph.trim().split('\n');
    const [name, base] = title!.split(' ') as [string, string];
    return { name, base, calls: lines.map(line => line.trim()) };
  });

let server: RunningServer;
let registry: Record<string, object>;

beforeAll(async () => {
  server = await startServer({ seed: false, quiet: true });
  setEndpoints({ API_URL: server.url });
  registry = { ...(await import('./registry')), ...(await import('./laterRegistry')) };
});
afterAll(() => server.close());

type Method = (request?: object, isHotPlace?: boolean) => Promise<unknown>;

/** A service's method names. */
const methodsOf = (service: object) => Object.keys(service).filter(name => name !== 'apis');

test.each(services)('$name sends what the back-end expects', async ({ name, base, calls }) => {
  const service = registry[name] as Record<string, Method>;
  // Sets ignore repeats, so a method may have several lines, for example one with the `hot` flag
  // and one without. A method with no line, or a line with no method, fails here.
  expect(new Set(calls.map(call => call.split(' ')[0]))).toEqual(new Set(methodsOf(service)));

  server.backend.log.reset();
  for (const call of calls) {
    const [method, , , , flag] = call.split(' ');
    // No user is signed in, so the calls are refused. Only the request that arrives is checked.
    await service[method!]!({ file: { url: 'data:text/plain,a', name: 'list.xlsx' } }, flag === 'hot').catch(() => {});
  }
  // Request i is matched to line i, which holds because the loop awaits each call before the next.
  // A missing flag leaves a space at the end, which `trim` removes.
  const received = server.backend.log.list().map(({ method, service, path, body }, i) => {
    const [name, , , , flag] = calls[i]!.split(' ');
    expect(service).toBe(base);
    return [name, method, path, body, flag].join(' ').trim();
  });
  expect(received).toEqual(calls);
});

test('what is fixed about a call doesn’t depend on its caller', async () => {
  const { businessApis, businessCardApis } = registry as Record<
    'businessApis' | 'businessCardApis',
    Record<string, Method>
  >;
  server.backend.log.reset();
  await Promise.allSettled([businessApis.fetchFranchiseBusinessList!({ page: 1 })]);
  await Promise.allSettled([
    businessApis.importRole!({ business_id: 5, file: { uri: 'data:text/plain,a', name: 'a.xlsx' } }),
  ]);
  // A `user_id` of 15 must reach the public path and 0 the `list` path. Awaiting inside the loop
  // keeps their order in the log.
  for (const user_id of [15, 0]) await Promise.allSettled([businessCardApis.fetchBusinessCardList!({ user_id })]);
  expect(server.backend.log.list().map(({ path, fields }) => [path, fields])).toEqual([
    ['owner/profile/franchise-business-list', []],
    ['owner/role/import', ['business_id', 'file']],
    ['account/business-card/public', ['user_id']],
    ['account/business-card/list', ['user_id']],
  ]);
});
