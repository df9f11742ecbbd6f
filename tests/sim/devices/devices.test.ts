import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { names } from './constants';
import { Device } from './device';
import { differences, forgetEarlier, heldBy, isTold, toldTo, type Held } from './holdings';
import { World } from './world';

/*
 * Three people with two devices each use every main feature at random, on a bad line and with clocks that are minutes off.
 * Now and then days pass, or the clocks go back.
 * Then all comes to rest, each device starts once more, and its person looks at every screen. What it has stored must be
 * what the person's other device, a newly signed-in device and the back-end have.
 */
const { SEED, SEEDS = 2, STEPS = 250, BACKEND } = process.env;
const seeds = SEED ? SEED.split(' ').map(Number) : Array.from({ length: Number(SEEDS) }, (_, i) => i + 1);

const errors: string[] = [];
const onRejection = (error: unknown) => void errors.push(`Unhandled: ${(error as Error)?.stack ?? error}`);

beforeEach(() => {
  beQuiet();
  errors.length = 0;
  vi.spyOn(console, 'error').mockImplementation((...given) => void errors.push(given.map(String).join(' ')));
  process.on('unhandledRejection', onRejection);
});
afterEach(() => {
  process.off('unhandledRejection', onRejection);
  vi.restoreAllMocks();
});

/** Of each person, the first device goes on, the second starts again, and a third is new. */
async function startAgain(world: World): Promise<Device[][]> {
  const trios: Device[][] = [];
  for (const [i, name] of names.entries()) {
    const [first, second] = world.devices.slice(i * 2, i * 2 + 2) as [Device, Device];
    await second.restart();
    const third = new Device(new Client(world.server, world.server.people[name]), `${name}3`);
    await third.start();
    trios.push([first, second, third]);
  }
  await world.quiet('after the last start');
  // A new personal chat need not be announced.
  for (const device of world.devices) await device.client.goOnline();
  // A device that goes on asks for them by itself, but not more than every five minutes.
  for (const [first] of trios) await first!.app.fetchRelations();
  world.devices.push(...trios.map(trio => trio[2]!));
  return trios;
}

/** Where a person's devices, and then the newest and the back-end, have not the same. */
async function compareAll(world: World, trio: Device[]): Promise<string[]> {
  const all = Object.fromEntries(await Promise.all(trio.map(async one => [one.label, await heldBy(one)] as const)));
  const newest = trio.at(-1)!;
  const earlier = world.earlierMessages(newest.uid);
  const held: Held = new Map([...all[newest.label]!].filter(([key]) => isTold(key)));
  const withServer = { [newest.label]: held, told: await toldTo(world, newest) };
  return [all, withServer].flatMap(each => differences(forgetEarlier(each, earlier)));
}

/** The same for the lists with which the app opens. */
async function compareFirst(trio: Device[]): Promise<string[]> {
  const held = trio.map(async one => [one.label, await heldBy(one, ['groups', 'profiles'])] as const);
  return differences(Object.fromEntries(await Promise.all(held))).map(line => `At the start: ${line}`);
}

test.for(seeds)('all devices end as the back-end has it: seed %i', { timeout: 1_200_000 }, async seed => {
  const world = await World.start(seed, BACKEND ? BACKEND === 'plain' : seed % 2 === 0);
  const { problems } = world;
  try {
    for (let i = 0; i < Number(STEPS); i += 1) await world.step();
    await world.settle();
    const trios = await startAgain(world);
    for (const { app, label } of world.devices)
      problems.push(...(await app.fetchUnsentTasks()).map(({ name }) => `Unsent: ${name} on ${label}`));
    for (const trio of trios) problems.push(...(await compareFirst(trio)));

    for (let times = 0; times < 2; times += 1) {
      for (const device of world.devices) await world.lookAround(device);
      await world.quiet('after looking around');
    }
    for (const trio of trios) problems.push(...(await compareAll(world, trio)));
    problems.push(...world.countCopies(), ...errors);
  } finally {
    if (problems.length > 0) {
      process.stderr.write(`${world.log.join('\n')}\n\n${problems.join('\n')}\nSEED=${seed} STEPS=${STEPS}\n`);
    }
    await world.stop();
  }
  expect(problems).toEqual([]);
});

test('a device that missed that its person left a chat and came back may have more than the others, not less', async () => {
  const world = await World.start(1, true);
  onTestFinished(() => world.stop());
  const { groups, people } = world.server;
  const [group_id, ann, cy] = [groups.Family, world.raw(people.Ann.uid), world.raw(people.Cy.uid)];
  const say = (message: string) => ann.call('chat/message/send', { group_id, type: 'TEXT', content: { message } });
  const devices = world.devices.slice(-2);
  const [away, here] = devices as [Device, Device];
  const { message_id } = await say('pinned');
  await say('old');
  // Whoever comes back gets it again, but nothing that was said between it and their return.
  await ann.call('chat/message/pin', { group_id, message_id });
  await away.app.fetchGroupMessage(group_id);

  away.client.goOffline();
  await cy.call('chat/member/leave', { group_id });
  await here.app.fetchGroupList();
  await ann.call('chat/member/add', { group_id, members: [people.Cy.uid] });
  await away.client.goOnline();
  await say('new');
  for (const device of devices) await world.lookAround(device);
  expect(await compareAll(world, devices)).toEqual([]);

  for (const { id, content } of await away.app.databaseChatStore.getMessage(group_id).fetch()) {
    if (content.message === 'new') await away.app.databaseChatStore.deleteMessage(id);
  }
  expect(await compareAll(world, devices)).toEqual([expect.stringContaining('"message":"new"')]);
});
