// Links that are shortened, and where they lead. A server of our own plays the link service.
import { createServer, type IncomingHttpHeaders, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setFirstLaunch } from '@/core/storage/settings';
import { saveAuthValidateResponse } from '@/core/storage/signInKeys';
import { generateLink } from '@/core/utils/actions/makeLinks';
import { DynamicLinkType } from '@/core/utils/appLinks/dynamicLinkType';
import { globalVariable } from '@/core/utils/globalVariable';
import { dynamicControl } from './dynamicControl';

const opened = vi.hoisted((): string[] => {
  process.env.EXPO_PUBLIC_APP_LINK_URL = 'https://links.example';
  return [];
});
vi.mock('@/core/platform/links', () => ({ links: { open: async (address: string) => opened.push(address) } }));
vi.mock('@/features/chat/data/opening/openChat', () => ({
  navigateToChat: async ({ groupId }: { groupId: string }) => opened.push(`the chat ${groupId}`),
  navigationToOverviewOpenChat() {},
}));

const KEY = 'key_made_up';
const SHORT = 'https://made-up.app.link/aB3';
const { fetch } = globalThis;
/** Node adds these to every request. */
const OF_FETCH = new Set('accept accept-encoding accept-language connection host sec-fetch-mode user-agent'.split(' '));

interface Received {
  method?: string;
  query: string;
  headers: IncomingHttpHeaders;
  body: string;
}
let service: Server;
let received: Received[];
/** What was stored with the link. */
let stored: { url?: string };
/** Without a reply, the service keeps the app waiting. */
let reply: (call: Received) => [status: number, body: unknown] | void;

const asDocumented = ({ method, query, body }: Received): [number, unknown] => {
  if (method === 'POST') {
    stored = JSON.parse(body).data;
    return [200, { url: SHORT }];
  }
  const isKnown = query === `?url=${encodeURIComponent(SHORT)}&branch_key=${KEY}`;
  return isKnown ? [200, { data: { ...stored, '~id': '7' }, type: 0 }] : [400, { error: { code: 400 } }];
};

beforeEach(async () => {
  vi.stubEnv('EXPO_PUBLIC_SHORT_LINK_KEY', KEY);
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  saveAuthValidateResponse({ token: 'secret token', refresh_token: 'secret', uid: 'emma-id' });
  setFirstLaunch(false);
  globalVariable.disableDynamicLink = false;
  opened.length = 0;
  received = [];
  reply = asDocumented;
  service = createServer(async ({ method, url = '', headers }, response) => {
    let body = '';
    for await (const piece of response.req) body += piece;
    const call = { method, query: new URL(url, SHORT).search, headers, body };
    received.push(call);
    const answer = reply(call);
    if (answer) response.writeHead(answer[0]).end(JSON.stringify(answer[1]));
  });
  await new Promise<void>(resolve => service.listen(0, '127.0.0.1', resolve));
  const { port } = service.address() as AddressInfo;
  vi.stubGlobal('fetch', (address: string, request?: RequestInit) =>
    fetch(address.replace('https://api2.branch.io', `http://127.0.0.1:${port}`), request),
  );
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
  vi.unstubAllGlobals();
  service.close();
  service.closeAllConnections();
});

const chat = { type: DynamicLinkType.CHAT, id: 'g1' };
const shop = { type: DynamicLinkType.BUSINESS, id: 'b1' };

test.each([
  ['a chat', chat, false, ['the chat g1']],
  ['a shop, whose page is no part of the app', shop, true, ['https://links.example/BUSINESS/b1?']],
])('a short link leads to %s, as the long one does', async (_, target, needsFallback, places) => {
  expect(await generateLink(target, needsFallback)).toBe(SHORT);
  const url = `https://links.example/${target.type}/${target.id}?`;
  const data = { $canonical_identifier: 'identifier', url, ...(needsFallback && { $fallback_url: url }) };
  expect(JSON.parse(received[0]!.body)).toEqual({ branch_key: KEY, data });
  await dynamicControl(`${SHORT}?_branch_match_id=who-pressed-it`);
  expect(opened).toEqual(places);
});

test('the service learns nothing about the person or the device', async () => {
  await generateLink(chat);
  await dynamicControl(SHORT);
  const more = received.map(({ headers }) => Object.keys(headers).filter(name => !OF_FETCH.has(name)));
  expect(more).toEqual([['content-type', 'content-length'], []]);
  expect(JSON.stringify(received)).not.toMatch(/secret|emma/);
});

test.each([
  ['a token that lets people in', { type: DynamicLinkType.JOIN_KIOSK_CHAT, gid: 'g1', join_token: 'secret' }],
  ['a person', { type: DynamicLinkType.PROFILE, id: 'emma-id' }],
  ['a chat between two people, by their ids', { type: DynamicLinkType.CHAT, id: 'emma-id&noah-id' }],
])('a link with %s stays long, and on the device', async (_, target) => {
  expect(await generateLink(target)).toContain(`/${target.type}/`);
  expect(received).toEqual([]);
});

test.each([
  ['no service is set up', () => void vi.stubEnv('EXPO_PUBLIC_SHORT_LINK_KEY', '')],
  ['the service refuses', () => void (reply = () => [400, { error: { code: 400 } }])],
  ['the service answers with something else', () => void (reply = () => [200, { url: 'aB3' }])],
  ['the service can’t be reached', () => void service.close()],
])('the long link is shared when %s', async (_, given) => {
  given();
  expect(await generateLink(chat)).toBe('https://links.example/chat/g1?');
});

test('nobody waits for a slow service', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const asked = new Promise<void>(resolve => (reply = () => void resolve()));
  const link = generateLink(chat);
  await asked;
  vi.advanceTimersByTime(3000);
  expect(await link).toBe('https://links.example/chat/g1?');
});

test('a short link that can’t be looked up opens nothing, and nobody else’s link is looked up', async () => {
  reply = () => [400, { error: { code: 400 } }];
  await dynamicControl(SHORT);
  globalVariable.disableDynamicLink = false;
  await dynamicControl('https://elsewhere.example/aB3?token=secret');
  expect([opened, received.length]).toEqual([[], 1]);
});
