import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { socketPushes } from '@/core/network/answers/socket';
import { startDevice, type Device } from './device';
import { differences, undrawable, wrongKinds } from './faults';
import { rows, type Row } from './rows';
import { CHAT } from './samples';
import { spoil, type Spoiled } from './spoil';

let device: Device;
/** Errors that were logged or that nobody caught. */
const errors: string[] = [];
const noteError = (...parts: unknown[]) => void errors.push(parts.map(String).join(' ').slice(0, 200));

beforeAll(async () => {
  device = await startDevice();
  // The app catches what its handlers throw and logs it. A failed request is no fault of the app's.
  const isFault = (part: unknown) => part instanceof Error && !(part instanceof device.app.RequestFailure);
  for (const level of ['warn', 'debug', 'log'] as const) {
    vi.spyOn(console, level).mockImplementation((...parts) => void (parts.some(isFault) && noteError(...parts)));
  }
  vi.spyOn(console, 'error').mockImplementation(noteError);
  process.on('unhandledRejection', noteError);
});
afterAll(async () => {
  process.off('unhandledRejection', noteError);
  await device.stop();
});

async function begin({ given }: Row) {
  await device.empty();
  await given?.(device);
}

async function deliver(row: Row, payload: unknown) {
  const result = await row.deliver(device, payload);
  return { ...(await device.stored()), result };
}
const deliverNext = (row: Row) => deliver(row, (row.next ?? row.honest)(device.me));
type Outcome = Awaited<ReturnType<typeof deliver>>;

async function faultsOf(row: Row, { place, payload }: Spoiled, honest: Outcome, healed: Outcome): Promise<string[]> {
  await begin(row);
  const spoiled = await deliver(row, payload);
  const faults = [...wrongKinds(spoiled, honest, ''), ...undrawable(device, spoiled)];
  if (/^\w+\.0\b/.test(place)) {
    if (row.restArrived && !row.restArrived(spoiled)) faults.push('the rest of the batch did not arrive');
    if (row.nothingLost && !row.nothingLost(spoiled, place)) faults.push('the spoiled record is lost');
  }
  return [...faults, ...differences(await deliverNext(row), healed)];
}

test.each(rows)('$name with one spoiled field at a time does no harm', async row => {
  await begin(row);
  const before = await device.stored();
  const honest = await deliver(row, row.honest(device.me));
  // Otherwise the row would prove nothing.
  if (row.restArrived) expect([!!row.restArrived(before), !!row.restArrived(honest)]).toEqual([false, true]);
  expect(honest).not.toEqual(before);
  await begin(row);
  const healed = await deliverNext(row);
  expect(errors.splice(0)).toEqual([]);

  const found: string[] = [];
  for (const spoiled of spoil(row.honest(device.me))) {
    const faults = await faultsOf(row, spoiled, honest, healed).catch((error: unknown) => [`throws ${error}`]);
    found.push(...[...faults, ...errors.splice(0)].map(fault => `${spoiled.place} ${spoiled.how}: ${fault}`));
  }
  expect(found).toEqual([]);
});

test.each([
  ['a sparse answer keeps', {}, { name: 'Picnic', is_lock: true }],
  ['a spoiled answer keeps', { name: 7, is_lock: 0.5 }, { name: 'Picnic', is_lock: true }],
  ['flags as text change', { name: 'Lake', is_lock: 'False' }, { name: 'Lake', is_lock: false }],
  ['null clears', { name: null, is_lock: null }, { name: null, is_lock: null }],
])('%s a chat’s name and lock', async (_, fields, expected) => {
  await device.empty();
  await device.app.databaseChatStore.createOrUpdateGroups([{ id: CHAT, name: 'Picnic', is_lock: true }]);
  device.answers.set('group/detail', { id: CHAT, ...fields });
  await device.app.fetchGroupDetail(CHAT);
  expect((await device.stored()).groups[CHAT]).toMatchObject(expected);
});

test('every socket event has a row', () => {
  expect(rows.map(({ name }) => name)).toEqual(expect.arrayContaining(Object.keys(socketPushes)));
});
