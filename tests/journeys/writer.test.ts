import type { Page } from '@playwright/test';
import { personalGroupId } from '@server/features/people';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { Random } from '../sim/random';
import { button, expect, field, mainTab, test } from './app';
import { announce, installDrawer, whenReachable } from './drawer';

/**
 * Somebody writes in many places at once. A tapped notification leads from one to the next, whatever is open, and nothing
 * may be lost, return once it is sent, or reach another chat. `SEED=7 STEPS=200 npx playwright test writer` takes
 * another way.
 */
const { SEED = 1, STEPS = 40 } = process.env;

const [DANIEL, ROVERS, MEMO] = ['Daniel Okafor', 'Brunswick Rovers', 'Shopping'];

/** The groups where a text has arrived. */
const inMessages = (part: string) => `SELECT group_id FROM messages WHERE json_extract(content, '$.${part}') = ?`;
const inEntries = 'SELECT group_id FROM board_entries WHERE title = ?';
const inComments =
  'SELECT group_id FROM board_comments JOIN board_entries ON board_entries.id = entry_id WHERE content = ?';

interface Place {
  chat: string;
  /** What is pressed in the chat's room to come there. */
  way: (string | RegExp)[];
  /** The first holds the text, the others a part of their own. */
  fields: string[];
  arrived: string;
  /** A form asks before it drops what is written. A chat and a post keep it. */
  isForm?: boolean;
}

const message = { way: [], fields: ['Enter message'], arrived: inMessages('message') };
const places: Record<string, Place> = {
  'message to Daniel': { chat: DANIEL, ...message },
  'message to the Rovers': { chat: ROVERS, ...message },
  comment: {
    chat: ROVERS,
    way: ['Blog', 'Welcome to the Rovers'],
    fields: ['Write a comment'],
    arrived: inComments,
  },
  post: {
    chat: ROVERS,
    way: ['Blog', 'Create post'],
    fields: ['Title', 'Content 1'],
    arrived: inEntries,
    isForm: true,
  },
  vote: {
    chat: ROVERS,
    way: ['Option', /^Vote/, 'Add'],
    fields: ['Title', 'Option 1', 'Option 2'],
    arrived: inEntries,
    isForm: true,
  },
  note: {
    chat: MEMO,
    way: ['Write a note'],
    fields: ['Title', 'Content'],
    arrived: inMessages('title'),
    isForm: true,
  },
};

class Writer {
  readonly steps: string[] = [];
  private readonly written = new Map<string, string>();
  private readonly sent: { name: string; text: string }[] = [];
  private readonly random = new Random(Number(SEED));
  private drawer?: Awaited<ReturnType<typeof installDrawer>>;

  constructor(
    private readonly page: Page,
    private readonly server: RunningServer,
  ) {}

  async step() {
    const name = this.random.pick(Object.keys(places))!;
    const deed = this.random.weighted({ write: 6, send: 3, leave: 2, reload: 1 });
    this.steps.push(`${name}: ${deed}`);
    await this.visit(name);
    if (deed === 'write') await this.write(name);
    else if (deed === 'reload') await this.reload();
    else if (deed === 'leave') await this.leave(name);
    else if (this.written.has(name)) await this.send(name);
  }

  private readonly valueOf = (name: string, each: string) => {
    const text = this.written.get(name);
    return text && (each === places[name]!.fields[0] ? text : `${text}, ${each}`);
  };

  private idOf(chat: string) {
    if (chat === DANIEL) return personalGroupId(personByKey('emma').id, personByKey('daniel').id);
    return this.server.backend.db.one<{ id: string }>('SELECT id FROM groups WHERE name = ?', chat)!.id;
  }

  /** Of the room in front. Those of pages beneath it can't be reached. */
  private readonly heading = (chat: string) =>
    this.page.getByRole('heading', { name: chat }).and(this.page.locator(':not([inert] *)')).filter({ visible: true });

  private async visit(name: string) {
    const { chat, way, fields } = places[name]!;
    this.drawer ??= await installDrawer(this.page);
    // The room in front shows no notification of its own.
    if ((await this.heading(chat).count()) === 0) {
      const about = `${this.steps.length}: ${name}`;
      announce(this.server, about, { type: 'NEW_MESSAGE', group: JSON.stringify({ id: this.idOf(chat) }) });
      await this.drawer.tap(about);
    }
    await expect(this.heading(chat)).not.toHaveCount(0);
    for (const entry of way) {
      const [tab, press] = (['tab', 'button'] as const).map(role =>
        this.page.getByRole(role, { name: entry, exact: true }),
      );
      await tab!.or(press!).last().click();
    }
    for (const each of fields) await expect(field(this.page, each)).toHaveValue(this.valueOf(name, each) ?? '');
  }

  private async write(name: string) {
    this.written.set(name, `Orange ${this.steps.length}`);
    for (const each of places[name]!.fields) await field(this.page, each).fill(this.valueOf(name, each)!);
  }

  private async send(name: string) {
    const text = this.written.get(name)!;
    const { arrived, isForm } = places[name]!;
    await button(this.page, isForm ? 'Save' : 'Send').click();
    await expect.poll(() => this.server.backend.db.all(arrived, text)).toHaveLength(1);
    this.sent.push({ name, text });
    this.written.delete(name);
  }

  private async leave(name: string) {
    await button(this.page, 'Back').click();
    if (!places[name]!.isForm || !this.written.has(name)) return;
    const drops = this.random.below(2) === 0;
    await button(this.page, drops ? 'OK' : 'Cancel').click();
    if (drops) this.written.delete(name);
  }

  private async reload() {
    await this.page.reload();
    this.drawer = undefined;
    await expect(mainTab(this.page, 'Chat')).toBeVisible();
  }

  /** Everything is where it belongs, and "Back" leads to the main screen. */
  async end() {
    for (const name of Object.keys(places)) await this.visit(name);
    for (const { name, text } of this.sent) {
      const { arrived, chat } = places[name]!;
      expect(this.server.backend.db.all(arrived, text), text).toEqual([{ group_id: this.idOf(chat) }]);
    }
  }
}

test.setTimeout(1_800_000);
test('whoever writes in many places loses nothing, and sends nothing twice', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma', { permissions: ['notifications'] });
  await whenReachable(page, server);
  const writer = new Writer(page, server);
  try {
    for (let i = 0; i < Number(STEPS); i += 1) await writer.step();
    await writer.end();
  } catch (error) {
    throw new Error(`SEED=${SEED}:\n${writer.steps.join('\n')}`, { cause: error });
  }
});
