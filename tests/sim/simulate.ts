import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { chatsOfOthers, chatsOnDevice, chatsOnServer, dropFormer, forgetReading } from './agreement';
import { World } from './world';

/*
 * Several whole clients against one back-end. `SEEDS=1000 npx vitest run tests/sim/chats` tries more; a seed that fails
 * prints the command that runs it again.
 */
const { SEED, SEEDS = 100, STEPS = 200 } = process.env;

/** Only files run side by side, so the seeds are dealt out to this many. */
const FILES = 4;

/** The chats that a device holds, and those that the server says the person has. */
async function compare(world: World, client: Client) {
  const [held, chats] = await Promise.all([chatsOnDevice(client), chatsOnServer(client)]);
  for (const groupId of Object.keys(chats)) {
    if (world.hasLeft(client.person.uid, groupId)) dropFormer(held[groupId], chats[groupId]);
  }
  return { held, chats };
}

async function expectAgreement(world: World) {
  expect(world.findLostAndDoubled()).toEqual([]);
  expect(world.findStillReadable()).toEqual([]);
  for (const client of world.clients) {
    await client.openAllChats();
    const { held, chats } = await compare(world, client);
    expect(held, client.person.name).toEqual(chats);
    expect(await chatsOfOthers(client), client.person.name).toEqual([]);
  }
}

/** On a good line nobody has to ask for anything. */
async function expectPushesToBeEnough(world: World) {
  const calm = { send: 3, answer: 4, edit: 1, recall: 1, react: 2, mute: 1, lock: 1, repeatPush: 4 };
  for (let i = 0; i < 20; i += 1) await world.step(calm);
  await world.settle();
  for (const client of world.clients) {
    await vi.waitFor(async () => {
      await client.openNewChats();
      const { held, chats } = await compare(world, client);
      expect(forgetReading(held), client.person.name).toEqual(forgetReading(chats));
    });
  }
}

/** Declares the tests of one of the files, counted from 1. */
export function simulateChats(file: number) {
  const all = Array.from({ length: Number(SEEDS) }, (_, i) => i + 1);
  const seeds = SEED ? [Number(SEED)] : all.filter(seed => seed % FILES === file % FILES);

  beforeEach(beQuiet);
  afterEach(() => vi.restoreAllMocks());

  test.each(seeds)('nothing is lost, nothing comes twice, and all agree (seed %i)', async seed => {
    const world = await World.start(seed);
    try {
      for (let i = 0; i < Number(STEPS); i += 1) await world.step();
      await world.comeTogether();
      await expectAgreement(world);
      await expectPushesToBeEnough(world);
    } catch (error) {
      const again = `SEED=${seed} STEPS=${STEPS} npx vitest run tests/sim/chats${file}`;
      process.stderr.write(`${world.log.join('\n')}\nAgain: ${again}\n`);
      throw error;
    } finally {
      await world.stop();
    }
  });
}
