import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { chatsOnDevice, chatsOnServer, dropFormer } from './agreement';
import { World } from './world';

/*
 * Several whole clients against one back-end. `SEEDS=100 npx vitest run tests/sim` tries more, and `SEED=7` one again.
 */
const { SEED, SEEDS = 4, STEPS = 200 } = process.env;
const seeds = SEED ? [Number(SEED)] : Array.from({ length: Number(SEEDS) }, (_, i) => i + 1);

beforeEach(() => {
  for (const name of ['debug', 'log', 'warn'] as const) vi.spyOn(console, name).mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

test.each(seeds)('nothing is lost, nothing comes twice, and all agree (seed %i)', { timeout: 60_000 }, async seed => {
  const world = await World.start(seed);
  try {
    for (let i = 0; i < Number(STEPS); i += 1) await world.step();
    await world.comeTogether();
    expect(world.findLostAndDoubled()).toEqual([]);
    for (const client of world.clients) {
      const chats = await chatsOnServer(client);
      await client.app.fetchGroupList();
      for (const groupId of Object.keys(chats)) await client.app.fetchGroupMessage(groupId);
      const held = await chatsOnDevice(client);
      for (const groupId of Object.keys(chats)) {
        if (world.hasLeft(client.person.uid, groupId)) dropFormer(held[groupId], chats[groupId]);
      }
      expect(held, client.person.name).toEqual(chats);
    }
  } catch (error) {
    process.stderr.write(`Again: SEED=${seed} STEPS=${STEPS} npx vitest run tests/sim\n${world.log.join('\n')}\n`);
    throw error;
  } finally {
    await world.stop();
  }
});
