import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { MessageRow } from '@server/features/messageRecords';
import type { Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { chatsOfOthers, chatsOnDevice, chatsOnServer, forgetReading, marksByView, numbersInRoom } from './agreement';
import { World } from './world';

/*
 * Several whole clients against one back-end, which is in its plain mode for odd seeds. `SEEDS=1000 npx vitest run
 * tests/sim/chats` tries more, and `BACKEND=plain` or `BACKEND=full` plays all of them in one mode. A seed that fails
 * prints the command that runs it again.
 */
const { SEED, SEEDS = 100, STEPS = 200, BACKEND } = process.env;
if (BACKEND && BACKEND !== 'plain' && BACKEND !== 'full') throw new Error('BACKEND must be "plain" or "full"');

const modeOf = (seed: number) => BACKEND || (seed % 2 === 1 ? 'plain' : 'full');

/** Only files run side by side, so the seeds are dealt out to this many. */
const FILES = 8;

/** The chats that a device holds, and those that the server says the person has. It may have missed these deletions. */
async function compare({ setting, ledger }: World, client: Client, mayBeMissed = ledger.deleted) {
  const held = await chatsOnDevice(client, setting);
  const chats = chatsOnServer(client, setting);
  // No pull tells of a deleted message, nor that a history has begun anew: a device that missed the event keeps what it has.
  const deleted = new Set(mayBeMissed.map(({ id }) => id));
  for (const [groupId, chat] of Object.entries(held)) {
    const onServer = chats[groupId];
    const hasBegunAnew = onServer && ledger.hasLeft(client.person.uid, groupId);
    const first = hasBegunAnew ? (onServer.messages[0]?.message_id ?? Infinity) : 0;
    chat.messages = chat.messages.filter(
      ({ id, message_id }) => !deleted.has(id!) && (message_id === 0 || message_id >= first),
    );
  }
  return { held, chats };
}

/** The room of the long chat shows the newest messages, without a gap, however far it has been scrolled. */
async function expectPagesToFit({ server, ledger }: World, client: Client, numbers: number[]) {
  const groupId = server.groups.Picnic;
  const deleted = new Set(ledger.deleted.filter(row => row.group_id === groupId).map(row => row.message_id));
  for (const count of [50, 100]) {
    const inRoom = await numbersInRoom(client, groupId, count);
    const shown = inRoom.filter(number => !deleted.has(number));
    expect(inRoom).toHaveLength(count);
    expect(shown).toEqual(numbers.slice(-shown.length));
  }
}

async function expectAgreement(world: World) {
  expect(world.ledger.findLostAndDoubled()).toEqual([]);
  expect(world.ledger.findStillReadable()).toEqual([]);
  for (const client of world.clients) {
    await client.openAllChats();
    const { held, chats } = await compare(world, client);
    expect(held, world.nameOf(client)).toEqual(chats);
    for (const [id, [lowest, highest]] of Object.entries(marksByView(client, world))) {
      expect(chats[id]?.read, `${world.nameOf(client)} in ${id}`).toBeGreaterThanOrEqual(lowest);
      expect(chats[id]?.read, `${world.nameOf(client)} in ${id}`).toBeLessThanOrEqual(highest);
    }
    expect(await chatsOfOthers(client), world.nameOf(client)).toEqual([]);
    const long = chats[world.server.groups.Picnic]?.messages.map(({ message_id }) => message_id);
    if (long) await expectPagesToFit(world, client, long);
  }
}

const alwaysPushed = {
  answer: 7,
  edit: 2,
  recall: 1,
  react: 2,
  read: 3,
  schedule: 2,
  post: 1,
  correctPost: 1,
  removeAndAdd: 1,
  repeatPush: 4,
  reorderPushes: 3,
};
/** The protocol promises no event for a new personal chat, nor for a person's own settings. */
const pushedInFullMode = { send: 3, mute: 1, lock: 1, hide: 2 };

/** On a good line nobody has to ask for anything. */
async function expectPushesToBeEnough(world: World) {
  const calm = world.isPlain ? alwaysPushed : { ...alwaysPushed, ...pushedInFullMode };
  for (let i = 0; i < 20; i += 1) await world.step(calm);
  await expectAgreementByPushes(world, world.ledger.deleted);

  const mayBeMissed = [...world.ledger.deleted];
  for (let i = 0; i < 3; i += 1) await world.step({ deleteNewest: 1 });
  await expectAgreementByPushes(world, mayBeMissed);
}

async function expectAgreementByPushes(world: World, mayBeMissed: MessageRow[]) {
  await world.settle();
  for (const client of world.clients) {
    await vi.waitFor(async () => {
      await client.openNewChats();
      const { held, chats } = await compare(world, client, mayBeMissed);
      forgetReading(held, chats);
      expect(held, `${world.nameOf(client)}, by pushes alone`).toEqual(chats);
    });
  }
}

/** Whoever has looked at all chats has no badge on any device. */
async function expectNoBadges(world: World) {
  await world.readAll();
  for (const client of world.clients) {
    await vi.waitFor(async () => {
      const unread = Object.values(await chatsOnDevice(client, world.setting)).filter(({ badge }) => badge);
      expect(unread, world.nameOf(client)).toEqual([]);
    });
  }
}

/** Declares the tests of one of the files, counted from 1. */
export function simulateChats(file: number) {
  const all = Array.from({ length: Number(SEEDS) }, (_, i) => i + 1);
  const seeds = SEED ? [Number(SEED)] : all.filter(seed => seed % FILES === file % FILES);
  // Vitest fails a file that has no test at all.
  if (seeds.length === 0) test.skip('there are fewer seeds than files', () => {});

  beforeEach(beQuiet);
  afterEach(() => vi.restoreAllMocks());

  const cases = seeds.map(seed => [seed, modeOf(seed)] as const);
  test.each(cases)('nothing is lost, nothing comes twice, and all agree (seed %i, %s)', async (seed, mode) => {
    const world = await World.start(seed, { plain: mode === 'plain' });
    try {
      for (let i = 0; i < Number(STEPS); i += 1) await world.step();
      await world.comeTogether();
      await expectAgreement(world);
      await expectPushesToBeEnough(world);
      await expectNoBadges(world);
    } catch (error) {
      const again = `SEED=${seed} BACKEND=${mode} STEPS=${STEPS} npx vitest run tests/sim/chats${file}`;
      process.stderr.write(`${world.log.join('\n')}\nAgain: ${again}\n`);
      throw error;
    } finally {
      await world.stop();
    }
  });
}
