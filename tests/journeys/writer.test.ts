import type { Page } from '@playwright/test';
import { personalGroupId } from '@server/features/people';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { ask } from '@server/tests/device';
import { Random } from '../sim/random';
import { button, expect, field, mainTab, test } from './app';
import { announce, installDrawer, whenReachable } from './drawer';
import { bubble, chooseOption, messageField } from './room';

/**
 * Somebody writes in many places at once. Notifications lead from one to the next, whatever is open, and nothing may be
 * lost, return once it is sent, or reach another place. `SEED=7 STEPS=200 npx playwright test journeys/writer` takes
 * another way.
 */
const { SEED = 1, STEPS = 12 } = process.env;

const [emma, daniel] = [personByKey('emma'), personByKey('daniel')];
const [ruth, omar] = [personByKey('ruth'), personByKey('omar')];
const [FROM_EMMA, FROM_RUTH] = ['The bus leaves at nine', 'Who brings a film?'];

/** All that has been written here begins like this. */
const WORD = 'Orange';

const everyText = `
SELECT * FROM (
  SELECT group_id AS place, coalesce(content ->> 'title', content ->> 'message') AS text FROM messages WHERE type <> 'EVENT'
  UNION ALL SELECT group_id, coalesce(nullif(title, ''), body ->> '$[0].title') FROM board_entries
  UNION ALL SELECT group_id, content FROM board_comments JOIN board_entries ON board_entries.id = entry_id
  UNION ALL SELECT post_id, content FROM map_comments
  UNION ALL SELECT 'planner', fields ->> 'title' FROM planner_occurrences
) WHERE text LIKE '${WORD}%' ORDER BY text`;

type Press = string | RegExp | ((page: Page, lastSent?: string) => Promise<void>);

interface Place {
  /** The name of its chat. */
  room?: string;
  /** The notification that leads there, or near. Without one, the way begins on the main screen. */
  about?: (ids: Ids) => Record<string, string>;
  /** What is pressed from there on. */
  way?: Press[];
  /** The first holds the text, the others a part of their own. */
  fields?: string[];
  /** Where nothing is written. */
  heading?: string;
  /** What is there before anything is written. */
  start?: string;
  send?: string;
  /** Where the text arrives. */
  target?: (ids: Ids) => string;
  /** A form asks before it drops what is written. A chat and a post keep it. */
  isForm?: boolean;
  /** It leaves its field at once, and the app sees to the rest. */
  isPosted?: boolean;
  /** The text takes the place of the one that was sent before. */
  isEdit?: boolean;
}

const idsOn = ({ backend: { db } }: RunningServer) => {
  const groupId = (name: string) => db.one<{ id: string }>('SELECT id FROM groups WHERE name = ?', name)!.id;
  return {
    daniel: personalGroupId(emma.id, daniel.id),
    ruth: personalGroupId(emma.id, ruth.id),
    rovers: groupId('Brunswick Rovers'),
    films: groupId('Film Night'),
    shopping: groupId('Shopping'),
    mapPost: db.one<{ id: string }>('SELECT id FROM map_posts WHERE creator_id = ?', daniel.id)!.id,
  };
};
type Ids = ReturnType<typeof idsOn>;

const inChat = (name: keyof Ids, room: string) => ({
  room,
  about: (ids: Ids) => ({ type: 'NEW_MESSAGE', group: JSON.stringify({ id: ids[name] }) }),
  target: (ids: Ids) => ids[name],
});
const message = { fields: ['Enter message'], isPosted: true };
const comment = { fields: ['Write a comment'] };
const form = { send: 'Save', isForm: true };

async function shareAsPost(page: Page) {
  await chooseOption(bubble(page, FROM_RUTH), 'Forward');
  const sheet = page.getByRole('dialog', { name: 'Forward' });
  await sheet.getByRole('tab', { name: 'Community' }).click();
  await sheet.getByRole('checkbox', { name: 'Film Night' }).click();
  await sheet.getByRole('button', { name: 'Send as post' }).click();
}

const places: Record<string, Place> = {
  'message to Daniel': { ...inChat('daniel', 'Daniel Okafor'), ...message },
  'message to the Rovers': { ...inChat('rovers', 'Brunswick Rovers'), ...message },
  'edit of a message': {
    ...inChat('ruth', 'Ruth Clarke'),
    way: [(page, lastSent = FROM_EMMA) => chooseOption(bubble(page, lastSent), 'Edit')],
    fields: ['Enter message'],
    start: FROM_EMMA,
    send: 'Save',
    isEdit: true,
  },
  comment: { ...inChat('rovers', 'Brunswick Rovers'), ...comment, way: ['Blog', 'Welcome to the Rovers'] },
  'comment on the map': {
    ...comment,
    about: ({ mapPost }) => ({ type: 'TAG_IN_COMMENT_POST', post: JSON.stringify({ id: mapPost }) }),
    target: ({ mapPost }) => mapPost,
  },
  post: {
    ...inChat('rovers', 'Brunswick Rovers'),
    ...form,
    way: ['Blog', 'Create post'],
    fields: ['Title', 'Content 1'],
  },
  'post from a message': {
    ...inChat('ruth', 'Ruth Clarke'),
    ...form,
    way: [shareAsPost],
    fields: ['Title'],
    target: ids => ids.films,
  },
  vote: {
    ...inChat('rovers', 'Brunswick Rovers'),
    ...form,
    way: ['Option', /^Vote/, 'Add'],
    fields: ['Title', 'Option 1', 'Option 2'],
  },
  note: {
    ...inChat('shopping', 'Shopping'),
    ...form,
    way: ['Write a note'],
    fields: ['Title', 'Content'],
    isPosted: true,
  },
  plan: {
    ...form,
    way: [/My Vemo$/, 'Planner', 'To-do'],
    fields: ['Write To-do'],
    target: () => 'planner',
  },
  members: { ...inChat('rovers', 'Brunswick Rovers'), way: ['Option', 'Members'], heading: 'Member' },
  wallet: { about: () => ({ type: 'DAILY_TOPUP_NOTIFICATION' }), heading: 'Wallet' },
  profile: {
    about: () => ({ type: 'FRIEND_ACCEPT', from_user: JSON.stringify({ id: omar.id }) }),
    heading: omar.name,
  },
};

class Writer {
  readonly steps: string[] = [];
  private readonly written = new Map<string, string>();
  /** Where each text was sent from. */
  private readonly sent = new Map<string, string>();
  /** What was sent when the app ended before it had an answer. */
  private readonly unanswered = new Map<string, string>();
  /** The forms that have been opened since the page was loaded. */
  private readonly forms = new Set<string>();
  /** What has been opened since the main screen was last in front. */
  private readonly pages = new Set<string>();
  private readonly random = new Random(Number(SEED));
  private readonly ids: Ids;
  private taps = 0;
  private drawer?: Awaited<ReturnType<typeof installDrawer>>;

  constructor(
    private readonly page: Page,
    private readonly server: RunningServer,
  ) {
    this.ids = idsOn(server);
  }

  async step() {
    const name = this.random.pick(Object.keys(places))!;
    const deed = this.random.weighted({ write: 8, send: 4, interrupt: 2, leave: 3, goHome: 1, reload: 1 });
    this.steps.push(`${name}: ${deed}`);
    await this.visit(name);
    if (deed === 'leave') await this.goBack();
    else if (deed === 'goHome') await this.goHome();
    else if (deed === 'reload') await this.start();
    else if (places[name]!.fields) {
      if (deed === 'write' || !this.written.has(name)) await this.write(name);
      if (deed !== 'write') await this.send(name, deed === 'interrupt');
    }
    await this.look();
  }

  /** Each text is where it belongs, once, and a form with something written stays open beneath whatever opens. */
  private async look() {
    for (const name of this.forms) {
      const text = this.written.get(name);
      if (text) await expect.poll(this.allValues, name).toContain(text);
    }
    const { backend } = this.server;
    const wanted = Array.from(this.sent, ([text, name]) => ({ place: places[name]!.target!(this.ids), text }));
    await expect.poll(() => backend.db.all(everyText)).toEqual(wanted.sort((a, b) => (a.text < b.text ? -1 : 1)));
  }

  /** The more pages lie above the main screen, the more there are. A profile has two. */
  private readonly backs = () => this.page.locator('[aria-label="Back"]').count();

  /** Also of the pages beneath. */
  private readonly allValues = () =>
    this.page.locator('input, textarea').evaluateAll(all => all.map(each => (each as HTMLInputElement).value));

  private readonly lastSent = (name: string) => [...this.sent].findLast(([, from]) => from === name)?.[0];

  private valueOf(name: string, each: string) {
    const { fields, start = '', isEdit } = places[name]!;
    const text = this.written.get(name) ?? ((isEdit && this.lastSent(name)) || start);
    return text && (each === fields![0] ? text : `${text}, ${each}`);
  }

  private async visit(name: string) {
    const { room, about, way = [], fields = [], heading, isForm, isEdit } = places[name]!;
    const news = about?.(this.ids) ?? {};
    // It has ended with its room's page.
    if (isEdit && !(await this.isInFront(room!))) this.written.delete(name);
    if (room && this.random.below(8) === 0) await this.start(`/chat/${JSON.parse(news.group!).id}?`);
    // The room in front shows no notification of its own.
    else if (about && !(room && (await this.isInFront(room)))) await this.tap(news);
    else if (!about && (await this.backs()) > 0) await (this.random.below(2) === 0 ? this.start() : this.goHome());
    if (room) await expect.poll(() => this.isInFront(room)).toBe(true);

    const passed = Object.values(news);
    if (about) this.pages.add(passed.join());
    for (const press of way) {
      if (typeof press === 'function') await press(this.page, this.lastSent(name));
      else {
        const [tab, entry] = (['tab', 'button'] as const).map(role =>
          this.page.getByRole(role, { name: press, exact: true }),
        );
        await tab!.or(entry!).last().click();
      }
      passed.push(String(press));
      this.pages.add(passed.join());
    }
    if (heading) await expect(this.heading(heading)).not.toHaveCount(0);
    for (const each of fields) await expect(field(this.page, each)).toHaveValue(this.valueOf(name, each));
    if (isForm) this.forms.add(name);
  }

  private readonly heading = (name: string) => this.page.getByRole('heading', { name, exact: true });

  private readonly isInFront = async (room: string) =>
    (await messageField(this.page).count()) > 0 && (await this.heading(room).count()) > 0;

  /** Taps a notification. */
  private async tap(news: Record<string, string>) {
    this.taps += 1;
    const text = `News ${this.taps}.`;
    this.drawer ??= await installDrawer(this.page);
    announce(this.server, text, news);
    await this.drawer.tap(text);
  }

  private async write(name: string) {
    this.written.set(name, `${WORD} ${this.steps.length}`);
    for (const each of places[name]!.fields!) await field(this.page, each).fill(this.valueOf(name, each));
  }

  private async send(name: string, isInterrupted: boolean) {
    const text = this.written.get(name)!;
    const { send = 'Send', isPosted, isEdit } = places[name]!;
    const earlier = isEdit && this.lastSent(name);
    if (earlier) this.sent.delete(earlier);
    this.sent.set(text, name);
    const press = () => button(this.page, send).click();
    // The app may find that the back-end has it, and send nothing.
    if (isInterrupted && this.unanswered.get(name) !== text) {
      await this.endDuring(press, text);
      if (!isPosted) return void this.unanswered.set(name, text);
    } else await press();
    await expect.poll(this.allValues).not.toContain(text);
    this.written.delete(name);
    this.unanswered.delete(name);
  }

  /** The back-end gets the text, and the page goes away before the answer is there. */
  private async endDuring(press: () => Promise<void>, text: string) {
    const hasArrived = new Promise<void>(resolve => {
      let isFirst = true;
      void this.page.route('**/*', async route => {
        if (!isFirst || !route.request().postData()?.includes(text)) return route.fallback();
        isFirst = false;
        await route.fetch();
        resolve();
      });
    });
    await Promise.all([hasArrived, press()]);
    await this.start();
    // Sooner, the browser would send the request again.
    await this.page.unrouteAll();
  }

  /** A form asks first. */
  private async goBack(drops = this.random.below(2) === 0) {
    const backs = await this.backs();
    const values = await this.page
      .getByRole('textbox')
      .evaluateAll(all => all.map(each => (each as HTMLInputElement).value));
    const asking = [...this.written].find(([name, text]) => places[name]!.isForm && values.includes(text))?.[0];
    await button(this.page, 'Back').click();
    if (asking) await button(this.page, drops ? 'OK' : 'Cancel').click();
    if (asking && !drops) return;
    if (asking) {
      this.written.delete(asking);
      this.unanswered.delete(asking);
    }
    await expect.poll(this.backs).toBeLessThan(backs);
  }

  private async goHome() {
    let presses = 0;
    for (; (await this.backs()) > 0; presses += 1) await this.goBack(true);
    await expect(mainTab(this.page, 'Chat')).toBeVisible();
    expect(presses, 'no page comes twice').toBeLessThanOrEqual(this.pages.size);
    this.pages.clear();
  }

  /** Loads the page anew, perhaps by a link. */
  private async start(link = '') {
    await this.page.goto(this.server.url + link);
    if (!link) await expect(mainTab(this.page, 'Chat')).toBeVisible();
    this.drawer = undefined;
    this.forms.clear();
    this.pages.clear();
  }

  async end() {
    for (const name of this.written.keys()) await this.visit(name);
    await this.goHome();
  }
}

test.setTimeout(1_800_000);
test('whoever writes in many places loses nothing, and sends nothing twice', async ({ openAppAs, server }) => {
  await ask(server, 'message', { from: ruth.id, to: emma.id, text: FROM_RUTH });
  await ask(server, 'message', { from: emma.id, to: ruth.id, text: FROM_EMMA });
  const page = await openAppAs('emma', { permissions: ['notifications'] });
  // Whatever hangs is to fail with the steps that led there.
  page.setDefaultTimeout(60_000);
  await whenReachable(page, server);
  const writer = new Writer(page, server);
  try {
    for (let i = 0; i < Number(STEPS); i += 1) await writer.step();
    await writer.end();
  } catch (error) {
    throw new Error(`SEED=${SEED}:\n${writer.steps.join('\n')}`, { cause: error });
  }
});
