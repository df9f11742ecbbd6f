import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { chatsOfOthers, chatsOnDevice, chatsOnServer, dropFormer, forgetReading } from './agreement';
import { World } from './world';

/*
 * Several whole clients against one back-end. `SEEDS=100 npx vitest run tests/sim` tries more, and `SEED=7` one again.
 */
const { SEED, SEEDS = 3, STEPS = 200 } = process.env;
const seeds = SEED ? [Number(SEED)] : Array.from({ length: Number(SEEDS) }, (_, i) => i + 1);

beforeEach(beQuiet);
afterEach(() => vi.restoreAllMocks());

/** The chats that a device holds, and those that the server says the person has. */
async function compare(world: World, client: Client) {
  const [held, chats] = await Promise.all([chatsOnDevice(client), chatsOnServer(client)]);
  for (const groupId of Object.keys(chats)) {
    if (world.hasLeft(client.person.uid, groupId)) dropFormer(held[groupId], chats[groupId]);
  }
  return { held, chats };
}

test.each(seeds)('nothing is lost, nothing comes twice, and all agree (seed %i)', { timeout: 60_000 }, async seed => {
  const world = await World.start(seed);
  try {
    for (let i = 0; i < Number(STEPS); i += 1) await world.step();
    await world.comeTogether();
    expect(world.findLostAndDoubled()).toEqual([]);
    expect(world.findStillReadable()).toEqual([]);
    for (const client of world.clients) {
      await client.openAllChats();
      const { held, chats } = await compare(world, client);
      expect(held, client.person.name).toEqual(chats);
      expect(await chatsOfOthers(client), client.person.name).toEqual([]);
    }

    // On a good line nobody has to ask for anything.
    for (let i = 0; i < 20; i += 1)
      await world.step({ send: 3, answer: 4, edit: 1, recall: 1, react: 2, repeatPush: 4 });
    await world.settle();
    for (const client of world.clients) {
      await vi.waitFor(async () => {
        await client.openNewChats();
        const { held, chats } = await compare(world, client);
        expect(forgetReading(held), client.person.name).toEqual(forgetReading(chats));
      }, 3000);
    }
  } catch (error) {
    process.stderr.write(
      `Again: SEED=${seed} STEPS=${STEPS} npx vitest run tests/sim/chats\n${world.log.join('\n')}\n`,
    );
    throw error;
  } finally {
    await world.stop();
  }
});
