import { execFileSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { request, type IncomingMessage } from 'node:http';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { json } from 'node:stream/consumers';
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { englishPages, translatedPages } from '../features/pageTexts';
import { addRecord, recordsOf } from '../features/shops/store';
import { createPassword, sha256 } from '../kernel/accounts';
import { CallLog } from '../kernel/callLog';
import { SUPPORT_LINK } from '../kernel/supportFolder';
import { demoPassword } from '../seed/demo';
import { personByKey } from '../seed/people';
import { startServer, type RunningServer } from '../start';
import { ask, Device } from './device';

let server: RunningServer;
let emma: Device;
const folder = mkdtempSync(path.join(tmpdir(), 'vemochat-test-'));
/** Its name begins like the site's folder. */
const outside = `${folder}-private.txt`;
// The order counts: the site's files exist before the server starts on that folder, and Emma can
// sign in only once it runs. The script is 2,000 characters of repeated text, so that compressing
// it is worthwhile.
beforeAll(async () => {
  writeFileSync(outside, 'Not for visitors');
  writeFileSync(path.join(folder, 'index.html'), '<title>The app</title>');
  writeFileSync(path.join(folder, 'app-0123456789abcdef0123456789abcdef.js'), 'let a = 1;'.repeat(200));
  server = await startServer({ quiet: true, siteDir: folder });
  emma = await new Device(server).signInAs('emma');
});
// Some tests leave switches on or groups behind, and others compare exact lists, so each one
// begins with a reset. Emma's token is older than the resets and must outlive them.
beforeEach(() => ask(server, 'reset', {}));
afterAll(async () => {
  emma.close();
  await server.close();
  rmSync(folder, { recursive: true });
  rmSync(outside);
});

const png = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAYAAAD0In+KAAAAD0lEQVR42mNk+M/wHwAEAQH/7yMK/gAAAABJRU5ErkJggg==',
  'base64',
);

/**
 * Every file is declared as image/png, whatever its name and content, so an ending that a test
 * expects can't have come from the declared type alone. The field `source` follows the files, and
 * the test of the log expects the names in that order.
 */
const form = (...files: [name: string, content: Buffer][]) => {
  const data = new FormData();
  for (const [name, content] of files)
    data.append('files', new Blob([new Uint8Array(content)], { type: 'image/png' }), name);
  data.append('source', '2');
  return data;
};

describe('uploads', () => {
  // Columns are the name sent, the name given back and the ending on the disk. Both kinds of slash
  // cut off what stands before them, but %2F is left as text, and what follows its last dot is no
  // usable ending, hence "bin". Nothing usable remains of "x.png/..", so it becomes "file". The
  // long name is cut to 200 characters with its ending kept: 195 flowers and the five of ".jpeg",
  // where a flower counts as one although it takes two UTF-16 units.
  test.each([
    ['../../../start.ts', 'start.ts', 'ts'],
    ['..%2F..%2Fpasswd', '..%2F..%2Fpasswd', 'bin'],
    ['C:\\Users\\me\\cat.png', 'cat.png', 'png'],
    ['한글 사진.PNG', '한글 사진.PNG', 'png'],
    ['x.png/..', 'file', 'bin'],
    [`${'🌷'.repeat(201)}.jpeg`, `${'🌷'.repeat(195)}.jpeg`, 'jpeg'],
  ])('the name %s decides nothing about a place on the disk', async (name, shown, ending) => {
    const before = readdirSync(server.backend.media.folder).length;
    const [file] = await emma.call('file/upload', form([name, png]));
    // The name on the disk is a random-looking id of 36 characters plus the ending, and the folder
    // gains exactly one entry, so no part of the sent name but the ending gets there.
    expect(file.url).toMatch(new RegExp(`^[0-9a-f-]{36}\\.${ending}$`));
    expect(decodeURIComponent(file.origin_name)).toBe(shown);
    expect(file.ratio).toBe(200);
    expect(readdirSync(server.backend.media.folder)).toHaveLength(before + 1);
    expect(readdirSync(server.backend.media.folder)).toContain(file.url);
  });

  // The ratio is width over height in percent. The frame is 200 by 100, which gives 200 upright or
  // upside down, and 50 for a photo on its side, since it is shown as 100 by 200. Data that can't
  // be followed must fall back to the plain frame and not fail the upload.
  test.each([
    ['upright', '4d4d002a 00000008 0001 0112 0003 00000001 00010000', 200],
    ['upside down', '4d4d002a 00000008 0001 0112 0003 00000001 00030000', 200],
    ['on its side', '4d4d002a 00000008 0001 0112 0003 00000001 00060000', 50],
    [
      'on its side, little-endian',
      '49492a00 08000000 0200 0f01 0200 01000000 00000000 1201 0300 01000000 08000000',
      50,
    ],
    [
      'on its side, with a large thumbnail',
      `4d4d002a 00000008 0001 0112 0003 00000001 00060000 ${'00'.repeat(65_500)}`,
      50,
    ],
    ['with EXIF data that point nowhere', '4d4d002a ffffffff', 200],
  ])('a photo that is stored %s has the ratio in which it is shown', async (_, tiff, ratio) => {
    const hex = (text: string) => Buffer.from(text.replaceAll(' ', ''), 'hex');
    const exif = Buffer.concat([hex('ffe1 0000'), Buffer.from('Exif\0\0'), hex(tiff)]);
    // Fills in the length that was left as zeros. It counts its own two bytes but not the two of
    // the marker before it: a block of 32 bytes gets 30. With the large thumbnail it is 65,530,
    // just below the 65,535 that two bytes can hold.
    exif.writeUInt16BE(exif.length - 2, 2);
    const frameOf200By100 = hex('ffc0 000b 08 0064 00c8 01 011100 ffd9');
    const [file] = await emma.call('file/upload', form(['a.jpg', Buffer.concat([hex('ffd8'), exif, frameOf200By100])]));
    expect(file.ratio).toBe(ratio);
  });

  test('from a phone keep their names, which its forms encode', async () => {
    // The client type tells the server that the name in the form is encoded. Emma's own uploads
    // above don't say so, and there a "%2F" stays as it is. The percent sign in this name shows
    // that it is decoded exactly once, as a second time would fail on "%.p".
    const headers = { 'x-access-token': emma.token, 'x-client-type': 'vemo_chat_android' };
    const body = form([encodeURIComponent('한글 50%.png'), png]);
    const { data } = await (await fetch(`${server.url}/file/v1/upload`, { method: 'POST', headers, body })).json();
    expect(decodeURIComponent(data[0].origin_name)).toBe('한글 50%.png');
  });

  test('come back whole, in parts, and as the small pictures that the app asks for', async () => {
    const [one, two] = await emma.call('file/upload', form(['a.png', png], ['b.svg', Buffer.from('<svg/>')]));
    const get = (address: string, headers = {}) => fetch(`${server.url}/${address}`, { headers });
    const whole = await get(`photo/${one.url}`);
    expect(Buffer.from(await whole.arrayBuffer()).equals(png)).toBe(true);
    expect(whole.headers.get('access-control-allow-origin')).toBe('*');
    // Both ends of a range are included, so 1-3 means three bytes, the second to the fourth.
    const part = await get(`file/${one.url}`, { range: 'bytes=1-3' });
    expect([part.status, await part.text()]).toEqual([206, 'PNG']);
    for (const kind of ['thumbnail_', 'thumbnail_small_']) {
      const small = await get(`photo/${kind}${one.url}`);
      expect([small.status, small.headers.get('content-type')]).toEqual([200, 'image/png']);
    }
    const drawing = await get(`photo/${two.url}`);
    // An SVG can carry scripts, and opened by its address it is a document of its own. The sandbox
    // policy keeps them from running on the server's origin.
    expect(drawing.headers.get('content-security-policy')).toContain('sandbox');
    expect((await get(`file/..%2F..%2F${path.basename(outside)}`)).status).toBe(404);
  });

  test('need a sign-in, and one that breaks off leaves nothing', async () => {
    const stranger = new Device(server).call('file/upload', form(['a.png', png]));
    await expect(stranger).rejects.toMatchObject({ status: 401 });
    const before = readdirSync(server.backend.media.folder).length;
    const upload = emma.beginUpload();
    // Waits until the upload has put its file into the folder. Without this, the count would still
    // equal `before` right after the break, and the last wait would end at once without having
    // shown a cleanup.
    await vi.waitUntil(() => readdirSync(server.backend.media.folder).length > before);
    upload.destroy();
    await vi.waitUntil(() => readdirSync(server.backend.media.folder).length === before);
  });
});

describe('special answers', () => {
  // `rest` narrows a switch: `times` for how often it applies, `path` for one call and `phone` for
  // one person.
  const turn = (name: string, value: unknown, rest: object = {}) => ask(server, 'switch', { name, value, ...rest });
  const general = (device = emma) => device.call('social/general', { device_id: 'x' });

  test.each([
    ['maintenance', true, 999],
    ['update_required', true, 888],
    ['blocked', 2902, 2902],
    ['blocked', 2903, 2903],
    ['refused', 415, 415],
  ])('%s (%s), over HTTP and the socket, as often as asked for', async (name, value, code) => {
    // The two times are used up by one HTTP call and one attempt on the socket, which shows that
    // both draw on the same count. The second listen must then succeed.
    await turn(name, value, { times: 2 });
    await expect(general()).rejects.toMatchObject({ code, status: 200 });
    await expect(emma.listen()).rejects.toMatchObject({ code });
    await emma.listen();
  });

  test('for one path, and for one person', async () => {
    const jack = await new Device(server).signInAs('jack');
    // Both conditions must hold together. Jack gets through on another path, and Emma gets through
    // on the same one.
    await turn('unauthorized', true, { path: 'group/list', phone: personByKey('jack').phone });
    await expect(jack.call('chat/group/list', {})).rejects.toMatchObject({ status: 401 });
    await jack.call('chat/group-folder/list');
    await emma.call('chat/group/list', {});
  });

  test('general data: newer version, cleared data, expired token, a guest’s sign-in', async () => {
    expect(await general()).toMatchObject({ version: 120, need_clear_data: false, token_expired: false });
    await turn('newer_version', 125);
    await turn('need_clear_data', true);
    await turn('anonymous', true);
    expect(await general()).toMatchObject({ version: 125, need_clear_data: true });
    // The switch offers a guest's sign-in, but Emma has one of her own and isn't given it. The new
    // device below calls without a token and does receive it.
    expect(await general()).not.toHaveProperty('anonymous');
    // The request to clear data has been answered with true twice by now. It ends when the app
    // reports that it has done so, not by being read.
    await emma.call('social/account/update-need-clear-data', { need_clear_data: false });
    expect((await general()).need_clear_data).toBe(false);
    const guest = new Device(server);
    guest.accept((await general(guest)).anonymous);
    await expect(guest.call('chat/group/create', {})).rejects.toMatchObject({ code: 403 });
    guest.token = 'unknown';
    expect((await general(guest)).token_expired).toBe(true);
  });

  test('a device that never got its new tokens is not told that its sign-in is over, and can do nothing with the old', async () => {
    const jack = await new Device(server).signInAs('jack');
    // The answers aren't taken over by the device, so `jack` keeps his first tokens, as if the
    // answer had been lost on the way. The same old refresh token must therefore work again.
    const refresh = () => jack.call('auth/token/refresh', {}, jack.refreshToken);
    await refresh();
    await refresh();
    // The old token gets two different treatments: general data doesn't call it expired, which
    // would sign the person out, while ordinary calls refuse it with 401.
    expect((await general(jack)).token_expired).toBe(false);
    await expect(jack.call('chat/group/list', {})).rejects.toMatchObject({ status: 401 });

    // A call that left before the refresh may arrive after one that left later.
    const { token } = await refresh();
    await jack.call('chat/group/list', {}, token);
    expect((await general(jack)).token_expired).toBe(false);
    // Signing out with the newest token ends the whole sign-in, so now the oldest one counts as
    // expired too.
    await jack.call('auth/logout', undefined, token);
    expect((await general(jack)).token_expired).toBe(true);
  });

  test('the test addresses answer nobody from elsewhere', async () => {
    // The three cases are a page from another site, a foreign host name and a call passed on by a
    // proxy. One of these headers is enough for a refusal, even though the connection itself comes
    // from this machine.
    for (const headers of [
      { origin: 'https://example.org' },
      { host: 'example.org' },
      { 'x-forwarded-for': '192.0.2.1' },
    ]) {
      const status = await new Promise<string>(resolve => {
        const address = `${server.url}/test/codes?phone=${personByKey('emma').phone}`;
        request(address, { headers }, answer => answer.on('data', data => resolve(String(data)))).end();
      });
      expect(JSON.parse(status).code).toBe(403);
    }
  });
});

test('a request that comes again is done once, and one that only reads is answered anew', async () => {
  const jack = await new Device(server).signInAs('jack');
  const create = (device: Device) => device.call('chat/group/create', { group_type: 'NORMAL', name: 'Sent again' });
  const count = async (device: Device) => {
    const { groups } = await device.call('chat/group/list', {});
    return groups.filter(({ name }: { name: string }) => name === 'Sent again').length;
  };

  // The first list also notes her clock, which is no mere reading.
  await count(emma);
  // Both people send the same id on purpose: a remembered answer belongs to one person, and Jack
  // must not receive Emma's group. Her list is also asked for twice under this id, and goes from 0
  // to 1, because reading isn't answered from memory.
  emma.requestId = jack.requestId = 'sent again';
  expect(await count(emma)).toBe(0);
  const created = await create(emma);
  expect(await create(emma)).toEqual(created);
  expect([await count(emma), await count(jack)]).toEqual([1, 0]);
  expect((await create(jack)).id).not.toBe(created.id);
  // With the id gone, the same content is a new request and makes a second group.
  emma.requestId = '';
  await create(emma);
  expect(await count(emma)).toBe(2);
});

test('a request that comes again sends one code, and is one wrong try', async () => {
  const jack = await new Device(server).signInAs('jack');
  const { salt } = await jack.call('auth/login', { account: personByKey('jack').phone });
  const check = (password: string) =>
    jack.call('auth/password/validate', { password: createPassword(password, salt), action: 1 });
  // Set only after the salt was fetched, so that the id covers the calls under test. Twelve wrong
  // tries under one id count as one, and the right password is still accepted afterwards. The id
  // is taken away before that, since the call would otherwise look like one more repetition.
  jack.requestId = 'sent again';
  const ask = () => jack.call('auth/send-otp', { target: '+821055550040' });
  expect((await ask()).otp.id).toBe((await ask()).otp.id);
  for (let i = 0; i < 12; i += 1) await expect(check('Wrong-Soup7!')).rejects.toMatchObject({ code: 400 });
  jack.requestId = '';
  await check(demoPassword);
});

test('a step to a sign-in gets its own answer when it comes again, and another one doesn’t', async () => {
  const device = new Device(server);
  const account = { account: `+${personByKey('jack').phone}`, device_id: device.id };
  // Goes through the first step of a sign-in and computes the proof for the second: the salted
  // password is hashed, joined with the one-time verify_code and hashed again. The code also
  // serves as the request id, so each proof has an id of its own.
  const proofOf = async (password: string) => {
    device.requestId = '';
    const { salt, verify_code } = await device.call('auth/login', account);
    device.requestId = verify_code;
    return { ...account, password: sha256(sha256(createPassword(password, salt)) + verify_code) };
  };
  const prove = (proof: object) => device.call('auth/login/validate', proof);

  const wrong = await proofOf('Wrong-Soup7!');
  const refusal = await prove(wrong).catch(String);
  expect(await prove(wrong).catch(String)).toBe(refusal);
  const right = await proofOf(demoPassword);
  const signIn = await prove(right);
  expect(await prove(right)).toEqual(signIn);
  // The device still has the id of the right proof, but sends the wrong one. A remembered answer
  // needs the same content as well as the same id, otherwise this call would be handed Jack's
  // sign-in.
  await expect(prove(wrong)).rejects.toThrow('start again');
});

test('an unknown path is refused in the envelope, and the log shows how it was called', async () => {
  await expect(emma.call('order/order/unheard-of', { a: 1 })).rejects.toMatchObject({ code: 404, status: 200 });
  await expect(emma.call('business/owner/member/import', form(['a.xlsx', png]))).rejects.toMatchObject({ code: 404 });
  await expect(emma.call('wallet/card/add')).rejects.toMatchObject({ code: 404 });
  // "constructor" is a name that plain objects inherit, so looking up the path in a table must not
  // find it there.
  await expect(emma.call('chat/constructor')).rejects.toMatchObject({ code: 404 });
  const { calls } = await ask<{ calls: any[] }>(server, 'log');
  // The first part of the address is the service and the rest is the path. Of a body, the log
  // keeps its kind and the names of its fields, not their values: `a` is there, but not the 1.
  expect(calls).toEqual([
    { method: 'POST', service: 'order', path: 'order/unheard-of', body: 'json', fields: ['a'], isKnown: false },
    { method: 'POST', service: 'business', path: 'owner/member/import', body: 'form', fields: ['files', 'source'], isKnown: false },
    { method: 'POST', service: 'wallet', path: 'card/add', body: 'none', fields: [], isKnown: false },
    { method: 'POST', service: 'chat', path: 'constructor', body: 'none', fields: [], isKnown: false },
  ]); // prettier-ignore
});

test.each([
  ['no JSON', 1],
  ['too long', 100_000_000],
])('a body that is %s is refused in the envelope', async (_, length) => {
  // One byte is sent in both cases. With a length of 1 the body is complete but no JSON; with
  // 100,000,000 the refusal has to come from the announced length alone, as the rest never
  // follows. The server may cut the connection, hence the ignored error.
  const call = request(`${server.url}/social/v1/general`, { method: 'POST', headers: { 'content-length': length } });
  call.on('error', () => {}).write('{');
  const [answer] = (await once(call, 'response')) as [IncomingMessage];
  expect([answer.statusCode, await json(answer)]).toMatchObject([200, { code: 400 }]);
  call.destroy();
});

test('a path from outside writes no line of its own into the console', () => {
  const lines: string[] = [];
  // The line break would start a forged line and the escape sequence would clear a terminal. The
  // pattern allows nothing but printable ASCII, in a single line.
  const path = 'x\nOne-time code for …1234: 000000\u001B[2J';
  new CallLog(line => lines.push(line)).add({ method: 'POST', service: 'chat', path, body: 'none', fields: [], isKnown: false }); // prettier-ignore
  expect(lines).toEqual([expect.stringMatching(/^Not answered here: [ -~]+$/)]);
});

test('a large body doesn’t fill the log', () => {
  const log = new CallLog(() => {});
  // Both the number of fields and their length are far too large, and so is the path with a
  // million characters. The entry must stay below 5,000 characters, so it isn't enough to shorten
  // one of them.
  const fields = Array.from({ length: 10_000 }, (_, i) => `${i}`.repeat(100));
  log.add({ method: 'POST', service: 'socket', path: 'x'.repeat(1_000_000), body: 'json', fields, isKnown: true });
  expect(JSON.stringify(log.list()).length).toBeLessThan(5000);
});

test('signing in and out under the name of another’s device leaves their push messages alone', async () => {
  await emma.call('noti/device/register', { did: emma.id, pid: 'push token' });
  const stranger = new Device(server);
  // A device id is chosen by whoever sends it, so a guest can name Emma's. Signing out as that
  // guest leaves her registration in place; signing out as Emma under the same id removes it.
  await stranger.accept(await stranger.call('auth/login/anonymous', { device_id: emma.id })).call('auth/logout');
  const devices = () => server.backend.db.all('SELECT 1 FROM push_devices WHERE device_id = ?', emma.id);
  expect(devices()).toHaveLength(1);
  await (await new Device(server, emma.id).signInAs('emma')).call('auth/logout');
  expect(devices()).toHaveLength(0);
});

test('the pages are there in the reader’s language, and otherwise in English', async () => {
  const read = async (query: string) => (await fetch(`${server.url}/social/v1/delete-account-terms${query}`)).text();
  expect(await read('?lang=ko&t=1')).toContain('<h1>계정을 삭제하기 전에</h1>');
  expect(await read('?lang=eg')).toContain('<html lang="ar" dir="rtl">');
  // No language, one without a translation, an inherited object name and a parameter given twice
  // all lead to English.
  for (const query of ['', '?lang=de', '?lang=constructor', '?lang=ko&lang=en']) {
    expect(await read(query)).toContain('<h1>Before you delete your account</h1>');
  }
  for (const pages of Object.values(translatedPages)) {
    // Translations are compared with the English pages in their names, the order of these and the
    // length of each page, so a part forgotten in one language shows up here.
    expect(Object.keys(pages)).toEqual(Object.keys(englishPages));
    expect(Object.values(pages).map(page => page.length)).toEqual(Object.values(englishPages).map(page => page.length));
  }
});

test('values that no column can hold don’t harm the server', async () => {
  // Refusals are ignored, as either outcome is fine for one call. What counts is that the server
  // still answers at the end and that Emma's data are unchanged.
  for (const odd of [true, { a: 1 }, [1], Number.MAX_VALUE, '\0', "'; DROP TABLE people; --"]) {
    await emma.call('chat/group/detail', { group_id: odd }).catch(() => null);
    await emma.call('social/account/create-status', { content: odd }).catch(() => null);
    await emma
      .call('chat/member/update-translate-setting', { group_id: odd, translate_setting: odd })
      .catch(() => null);
  }
  expect((await emma.call('social/account/profile', {})).user.name).toBe('Emma Clarke');
});

test('the built app lies on the same address, compressed, and finds its own ways', async () => {
  const get = (address: string, accept = 'text/html') => fetch(server.url + address, { headers: { accept } });
  // Unknown addresses get the app's page when HTML is asked for, since the app finds its own way
  // from there. The third one names the file beside the site's folder and must not show its text.
  // The page is checked again at each visit, while the script may be kept for good.
  for (const address of ['/', '/chat/of/somebody', `/..%2F${path.basename(outside)}`]) {
    const page = await get(address);
    expect([await page.text(), page.headers.get('cache-control')]).toEqual(['<title>The app</title>', 'no-cache']);
  }
  const script = await get('/app-0123456789abcdef0123456789abcdef.js', '*/*');
  expect(script.headers.get('cache-control')).toContain('immutable');
  expect(script.headers.get('content-encoding')).toBe('gzip');
  // The same fallback would be wrong for a script: a browser would try to run HTML. Without a wish
  // for HTML, a missing file is a 404.
  expect((await get('/missing.js', '*/*')).status).toBe(404);
});

test('some links have a page of their own in place of the app, which shows what people have entered as text', async () => {
  const { db } = server.backend;
  const evil = '<script>alert("1")</script>';
  // Written straight into the database, so no check on input stands between these values and the
  // page. They try to break out of text, out of an attribute and, through the id and the language,
  // out of the address.
  db.put('shops', { id: 'évil "&', name: evil, avatar: '"><b>', address: `{"full_address":${JSON.stringify(evil)}}` });
  addRecord(db, 'menu_item', 'évil "&', { name: evil, price: 5, currency: evil, avatar: '../a" onerror="b' });
  addRecord(db, 'working_time', 'évil "&', { start_time: evil, end_time: evil, days_of_week: evil });

  const read = async (address: string) => {
    const page = await fetch(server.url + address, { headers: { accept: 'text/html' } });
    return { status: page.status, text: await page.text(), policy: page.headers.get('content-security-policy') };
  };
  const onda = await read('/BUSINESS/shop-onda?lang=en');
  for (const shown of [
    '<h1>카페 온다</h1>',
    '/photo/thumbnail_shop-cafe.png',
    'Monday</th><td><bdi dir="ltr">–',
    '10:00–21:00',
    '₩5,500',
  ])
    expect(onda.text).toContain(shown);
  expect(onda.policy).toContain("default-src 'none'");
  const voucher = recordsOf(db, 'voucher', 'shop-onda')[0]!;
  expect((await read(`/VOUCHER/${voucher.id}?`)).text).toMatch(/<h1>카페 온다<.*ONDA10/s);
  const spoiled = await read(`/BUSINESS/${encodeURIComponent('évil "&')}?lang=${encodeURIComponent(evil)}`);
  expect(spoiled).toMatchObject({ status: 200, text: expect.stringContaining('&lt;script&gt;') });
  // The escaped form alone proves little, as the same value appears in several places. None of
  // them may hold it unescaped.
  expect(spoiled.text).not.toMatch(/<script|<b>"|onerror="|"><b>/);

  // One waits for its approval, and one was never there.
  for (const path of ['BUSINESS/shop-emma', 'BUSINESS/nowhere', 'VOUCHER/nowhere', 'PRODUCT/1'])
    expect((await read(`/${path}`)).status).toBe(404);
  // A guest can't chat. Only the app of a guest adds the language.
  expect((await read(`${SUPPORT_LINK}?lang=ko`)).text).toContain('<h1>도움말</h1>');
  expect((await read('/channel/folder-bakery?lang=en')).text).toMatch(/<h1>Bakery<.*You need an account/s);
  // These go to the app: the support link without a language, a channel link with a card id, a
  // shop link without an id, and a path that has no page of its own even with a language.
  for (const address of [SUPPORT_LINK, '/channel/folder-bakery?business_card_id=1', '/BUSINESS', '/chat/1?lang=en'])
    expect((await read(address)).text).toBe('<title>The app</title>');
});

test('links lead to the address at which the person reaches the back-end', async () => {
  // The same server under another name. Links must repeat the name that the caller used, not the
  // address the server knows itself by.
  const url = server.url.replace('127.0.0.1', 'localhost');
  const device = await new Device({ url }).signInAs('emma');
  const { dynamic_link, referral_link } = await device.call('social/account/profile', {});
  const { post } = await device.call('social/map/post/create-v2', { content: 'Here', privacy_settings: [100] });
  const room = await device.call('chat/group/create', { group_type: 'OPEN_CHAT', name: 'Room', info: {} });
  const links: string[] = [dynamic_link, referral_link, post.dynamic_link, room.info.share_link];
  // The last part of each link is an id that differs from run to run, so it is cut off before
  // comparing.
  expect(links.map(link => link.split('/').slice(0, -1).join('/'))).toEqual([
    `${url}/profile`,
    `${url}/referral`,
    `${url}/map_post`,
    `${url}/open_chat`,
  ]);

  // Through a proxy that has the certificate.
  const proxy = { 'x-forwarded-proto': 'https', 'x-forwarded-host': 'chat.example' };
  // The server itself is still called over plain HTTP; scheme and host of the link come from the
  // two forwarded headers.
  const headers = { ...proxy, 'x-access-token': device.token };
  const answer = await fetch(`${url}/social/v1/account/profile`, { method: 'POST', headers });
  expect((await answer.json()).data.dynamic_link).toBe(`https://chat.example/profile/${device.uid}`);
});

test('memos lie in their owner’s folder, also in a data folder that has its id the other way round', async () => {
  const dataDir = path.join(folder, 'reversed');
  const first = await startServer({ quiet: true, dataDir });
  const before = await new Device(first).signInAs('emma');
  const memo = await before.call('chat/group/create', { group_type: 'MYSELF_FOLDER', name: 'Recipes' });
  expect(memo.parent_id).toBe(`${before.uid}_MYSELF_FOLDER`);
  const { last_updated_at } = await before.call('chat/group/list');
  // Turns the stored folder id round, as in the older kind of data folder, while the first server
  // is still open. The second one must put it right when it starts.
  first.backend.db.update('groups', { parent_id: `MYSELF_FOLDER_${before.uid}` }, 'id = ?', memo.id);
  await first.close();

  const second = await startServer({ quiet: true, dataDir });
  // Asks only for what changed after the earlier list, with the token from before the restart. The
  // corrected memo therefore has to count as changed, or an app that already knows it would keep
  // the wrong folder.
  const { groups } = await new Device(second).call('chat/group/list', { updated_at: last_updated_at }, before.token);
  expect(groups).toMatchObject([{ id: memo.id, parent_id: memo.parent_id }]);
  await second.close();
});

test('what people wrote is there after a restart, and several servers don’t get in one another’s way', async () => {
  const dataDir = path.join(folder, 'data');
  const [first, other] = await Promise.all([startServer({ quiet: true, dataDir }), startServer({ quiet: true })]);
  await ask(first, 'message', { from: personByKey('emma').phone, to: personByKey('minji').phone, text: 'Still here?' });
  await first.close();
  // The port asked for is taken by `other`, which is still running, so this server must choose a
  // different one and not fail.
  const second = await startServer({ quiet: true, dataDir, port: other.port });
  expect(second.port).not.toBe(other.port);
  const minji = await new Device(second).signInAs('minji');
  const { groups } = await minji.call('chat/group/list', {});
  const written = groups.map((group: any) => group.latest_message?.content.message);
  expect(written).toContain('Still here?');
  await Promise.all([second.close(), other.close()]);
});

test('nobody reaches it before what is needed for that is ready: a page would wait for minutes', async () => {
  // Started only to learn a port that is free, and closed so that the next server can have it.
  const first = await startServer({ quiet: true, seed: false });
  await first.close();
  const ask = `fetch('${first.url}').then(() => process.exit(1), ({ cause }) => console.log(cause.code))`;
  let answer = '';
  const second = await startServer({
    port: first.port,
    quiet: true,
    seed: false,
    // The question comes from a process of its own, because execFileSync blocks this one until it
    // ends. A port that was already open would accept the connection and leave it waiting, and the
    // timeout would fail the test; a closed one refuses at once, which prints ECONNREFUSED.
    beforeOpening: () => (answer = execFileSync(process.execPath, ['-e', ask], { encoding: 'utf8', timeout: 60_000 })),
  });
  await second.close();
  expect(answer.trim()).toBe('ECONNREFUSED');
});
