// Links that are shortened, and where they lead. A server of our own plays the link service.
import { createServer, type IncomingHttpHeaders, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setFirstLaunch } from '@/core/storage/settings';
import { saveAuthValidateResponse } from '@/core/storage/signInKeys';
import { generateLink } from '@/core/utils/actions/makeLinks';
import { DynamicLinkType } from '@/core/utils/appLinks/dynamicLinkType';
import { openModals, progressDialogRef } from '@/core/utils/feedback';
import { nextGeneration } from '@/core/utils/generation';
import { globalVariable } from '@/core/utils/globalVariable';
import { onShareGroup } from '@/features/chat/data/sharing/shareChats';
import { dynamicControl } from './dynamicControl';

/**
 * Hoisted code runs before the imports, so the modules under test find the address in the
 * environment even if they read it while loading. The mocks below are hoisted too and need this
 * list to exist.
 */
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
/**
 * Taken before `beforeEach` stubs the global. The stub calls this one; looking up the global there
 * would make it call itself without end.
 */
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
/**
 * Each call is noted before it is answered, so one that is held back counts as well.
 */
let received: Received[];
/** What was stored with the link. */
let stored: { url?: string };
type Reply = [status: number, body: unknown];
let reply: (call: Received) => Reply | Promise<Reply>;
/** What became of the loading overlay. */
const overlay: string[] = [];

/**
 * A POST stores the link's data and gets the short link. Anything else counts as a lookup, which
 * succeeds only if its query matches exactly. A parameter such as `_branch_match_id` left on the
 * link would therefore get status 400.
 */
const asDocumented = ({ method, query, body }: Received): Reply => {
  if (method === 'POST') {
    stored = JSON.parse(body).data;
    return [200, { url: SHORT }];
  }
  const isKnown = query === `?url=${encodeURIComponent(SHORT)}&branch_key=${KEY}`;
  return isKnown ? [200, { data: { ...stored, '~id': '7' }, type: 0 }] : [400, { error: { code: 400 } }];
};

/** Resolves once the service has been asked, to what lets it answer. */
const holdBack = () =>
  new Promise<() => void>(isAsked => {
    // The outer promise hands over a function, and the call stays open until that function is run.
    // A test can thus act between the question and the answer.
    reply = call => new Promise(resolve => isAsked(() => resolve(asDocumented(call))));
  });

beforeEach(async () => {
  vi.stubEnv('EXPO_PUBLIC_SHORT_LINK_KEY', KEY);
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  saveAuthValidateResponse({ token: 'secret token', refresh_token: 'secret', uid: 'emma-id' });
  setFirstLaunch(false);
  globalVariable.disableDynamicLink = false;
  progressDialogRef.current = { show: () => overlay.push('shown'), hide: () => overlay.push('hidden') };
  // Emptied in place, because the mocks and the overlay keep pushing to these same arrays.
  opened.length = overlay.length = 0;
  received = [];
  reply = asDocumented;
  service = createServer(async ({ method, url = '', headers }, response) => {
    let body = '';
    for await (const piece of response.req) body += piece;
    // A request to the server carries only path and query, so parsing needs some base address. Its
    // host doesn't matter here.
    const call = { method, query: new URL(url, SHORT).search, headers, body };
    received.push(call);
    const [status, answer] = await reply(call);
    response.writeHead(status).end(JSON.stringify(answer));
  });
  // Port 0 lets the system pick a free one, which is read back below.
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
  // `close` alone only stops new connections; a call that was never answered would keep its own
  // open.
  service.closeAllConnections();
});

const chat = { type: DynamicLinkType.CHAT, id: 'g1' };
const shop = { type: DynamicLinkType.BUSINESS, id: 'b1' };

// The shop is opened as a web address, so its link carries `$fallback_url` as well. For the chat,
// spreading `false` adds no field.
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
  // The first entry is the POST that makes the link, the second the lookup, which may add no
  // header of its own.
  const more = received.map(({ headers }) => Object.keys(headers).filter(name => !OF_FETCH.has(name)));
  expect(more).toEqual([['content-type', 'content-length'], []]);
  expect(JSON.stringify(received)).not.toMatch(/secret|emma/);
});

test.each([
  ['a token that lets people in', { type: DynamicLinkType.JOIN_KIOSK_CHAT, gid: 'g1', join_token: 'secret' }],
  ['a person', { type: DynamicLinkType.PROFILE, id: 'emma-id' }],
  ['a chat between two people, by their ids', { type: DynamicLinkType.CHAT, id: 'emma-id&noah-id' }],
  ['a person’s chat with the support', { type: DynamicLinkType.CHAT, id: 'supported_group_emma-id' }],
])('a link with %s stays long, and on the device', async (_, target) => {
  expect(await generateLink(target)).toContain(`/${target.type}/`);
  // No call and no overlay: the decision falls before the service is involved.
  expect([received, overlay]).toEqual([[], []]);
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

test.each([
  ['who shares a group waits for a slow service, but not for long', () => {}, ['https://links.example/chat/g1?']],
  ['no group is offered to who has signed out meanwhile', nextGeneration, []],
])('%s', async (_, meanwhile, offered) => {
  // Only these two are faked. The server is real, and its network traffic needs the rest of the
  // clock's functions to go on working.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  openModals.setState([], true);
  const asked = holdBack();
  const sharing = onShareGroup({ id: 'g1' });
  // The request must have arrived before the clock moves. It is never answered, so only the 3000
  // milliseconds can end the wait.
  await asked;
  expect(overlay).toEqual(['shown']);
  meanwhile();
  vi.advanceTimersByTime(3000);
  await sharing;
  expect(overlay).toEqual(['shown', 'hidden']);
  expect(openModals.getState().map(({ props }) => (props as { link: string }).link)).toEqual(offered);
});

test.each([
  ['nothing else has happened', false, () => {}, ['the chat g1']],
  ['another has been opened', false, () => dynamicControl('https://links.example/chat/g2'), ['the chat g2']],
  ['the person has signed out', false, nextGeneration, []],
  ['the app, just installed from an advertisement, is in use', true, () => setFirstLaunch(false), []],
])('where a short link leads that is looked up slowly, when %s', async (_, isFirst, meanwhile, places) => {
  // Made before `holdBack`, or this POST would be held as well. It also fills `stored`, which the
  // lookup answers from.
  await generateLink(chat);
  setFirstLaunch(isFirst);
  overlay.length = 0;
  const asked = holdBack();
  const opening = dynamicControl(SHORT);
  const answer = await asked;
  expect(overlay).toEqual(['shown']);
  // Cleared so that the second link isn't turned away while the first is pending. In that row `g2`
  // opens at once, and the late answer for `g1` must then open nothing.
  globalVariable.disableDynamicLink = false;
  await meanwhile();
  answer();
  await opening;
  expect(opened).toEqual(places);
});

test.each([
  ['can’t be looked up', undefined],
  ['somebody has made for a page of theirs', 'https://elsewhere.example/BUSINESS/b1'],
  ['somebody has made for a page whose address looks like ours', 'https://links.example.org/BUSINESS/b1'],
  ['somebody has made for another app', 'intent://links.example/BUSINESS/b1'],
])('a short link that %s opens nothing', async (_, url) => {
  // Set directly instead of through `generateLink`, so the one call counted below is the lookup.
  // An undefined `url` is dropped by `JSON.stringify`, and the answer then has none.
  stored = { url };
  await dynamicControl(SHORT);
  expect([opened, received.length]).toEqual([[], 1]);
});

test('nobody else’s link is looked up', async () => {
  await dynamicControl('https://elsewhere.example/aB3?token=secret');
  // With no call received, the token in the foreign address hasn't reached the service either.
  expect([opened, received]).toEqual([[], []]);
});
