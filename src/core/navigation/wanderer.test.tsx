/*
 * Takes random walks through the real navigation functions on one mounted root stack, a walk for
 * each seed, and checks the open pages as it goes. A step draws a kind, carries it out and then
 * compares the stack with the walk's own record of what each page is about and which forms hold
 * text. The stack outlives a walk, so each one has to end back on the main screen before the next
 * begins. A failure is rethrown with the seed and the steps taken.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { go, openRootStack, typeInFront } from '@tests/helpers/rootStack';
import { Random } from '@tests/sim/random';
import * as navigation from './navigation';
import { openForms } from './openForms';
import type { RouteName } from './routeParams';
import { ScreenConstant as Screen } from './screenConstant';

// Vitest hoists this above the imports, so the navigation code already sees a signed-in user when
// it loads.
vi.mock('@/core/storage/signInKeys', () => ({ isLoggedApp: () => true }));

/**
 * Somebody wanders through chats, their pages, notifications, links, shares and forms, writes, saves and goes back, and
 * the back-end asks for patience in between. `SEED=7` takes one walk again, `SEEDS=1000` takes more.
 */
const { SEED, SEEDS = 30 } = process.env;
/**
 * `SEED` wins over `SEEDS`: `SEED=7` gives [7], while `SEEDS=3` alone gives [1, 2, 3].
 */
const seeds = SEED ? [Number(SEED)] : Array.from({ length: Number(SEEDS) }, (_, i) => i + 1);
const STEPS = 80;

interface Page {
  key: string;
  name: string;
  params?: { groupId?: string };
}

/**
 * Read afresh on every call, from the bottom page to the one in front: index 0 is the main screen,
 * `at(-1)` what the user sees.
 */
const open = () => navigation.navigationRef.getRootState()!.routes as Page[];
const isRoom = ({ name }: Page) => name === Screen.CHAT;

/** How a page is reached, and what it is about. The same thing may be named in several ways. */
interface Way {
  how: (name: RouteName, params?: any) => void;
  name: RouteName;
  /**
   * Together with `name` it identifies a page, so ways that differ only in `params` must share it.
   */
  about: string;
  params: object;
}

class Walk {
  /**
   * Besides being the log of a failed walk, its growing length supplies a fresh number for pickers
   * and notices.
   */
  readonly steps: string[] = [];
  /** What each open page is about. */
  private readonly abouts = new Map<string, string>();
  /** The forms in which something is written, with their parameters, and what to call when that is settled. */
  private readonly written = new Map<string, { params?: object; settle: () => void }>();
  /**
   * The walk's choices all come from here, so adding, removing or reordering a draw changes what a
   * known seed does.
   */
  private readonly random: Random;

  constructor(seed: number) {
    this.random = new Random(seed);
  }

  async step() {
    // "back" and "save" share the last branch: saving always agrees to leave a form, going back
    // only if a further draw is 0.
    const kind = this.random.weighted({ outside: 25, inside: 40, type: 15, back: 15, save: 5, home: 1, notice: 2 });
    this.steps.push(kind);
    if (kind === 'outside') await this.follow(this.random.pick(this.outside())!);
    else if (kind === 'inside') await this.follow(this.random.pick(this.inside())!);
    else if (kind === 'type') this.type();
    else if (kind === 'notice') await go(() => navigation.onGotoMaintainScreen({ time: String(this.steps.length) }));
    else if (kind === 'home') await go(() => navigation.onGotoMain());
    else await this.goBack(kind === 'save' || this.random.below(2) === 0);
    this.look();
  }

  /** A notification, a link or a share. */
  private outside(): Way[] {
    const [id, text] = [this.random.pick(['1', '2', '3'])!, this.random.pick(['Hi', 'Ho'])!];
    const more = this.random.pick([{}, { needFetchData: true, modeScreen: 'MODE_VIEW' }])!;
    const how = navigation.push;
    return [
      this.room(id),
      this.room(id),
      { how, name: Screen.PROFILE_SCREEN, about: id, params: { userId: id, ...more } },
      {
        how,
        name: Screen.MAP_POST_DETAIL_SCREEN,
        about: id,
        params: this.random.pick([{ postId: id }, { postId: id, key: id }])!,
      },
      { how, name: Screen.CREATE_NEW_TASK_VERERIZI_SCREEN, about: id, params: { eventId: id, ...more } },
      { how, name: Screen.CREATE_EVENT_SCREEN, about: id + text, params: { groupIds: [id], content: text } },
    ];
  }

  private readonly room = (groupId: string): Way => ({
    how: navigation.navigate,
    name: Screen.CHAT,
    about: groupId,
    params: { groupId, key: groupId },
  });

  /** What the page in front leads to. */
  private inside(): Way[] {
    const how = navigation.navigate;
    const groupId = open().at(-1)!.params?.groupId;
    const date = this.random.pick(['Monday', 'Sunday'])!;
    // Differs at each step, so two pickers never count as the same page in `look`.
    const number = String(this.steps.length);
    const always = [
      this.room(this.random.pick(['1', '2', '3'])!),
      { how, name: Screen.CREATE_NEW_TASK_VERERIZI_SCREEN, about: date, params: { fromDate: date } },
      { how, name: Screen.PHOTO_PICKER, about: number, params: { callback() {} } },
    ];
    // Pages without a group, such as the main screen, offer only these three ways.
    if (!groupId) return always;
    const pages = [
      Screen.EVENT_LIST_SCREEN,
      Screen.CHAT_OPTION_SCREEN,
      Screen.MEMBER_LIST_SCREEN,
      Screen.CREATE_EVENT_SCREEN,
      Screen.CREATE_VOTE_SCREEN,
    ];
    const note = { how, name: Screen.CREATE_EXTEND_MESSAGE, about: groupId, params: { groupId, messageId: 5 } };
    return [
      ...always,
      this.room(groupId),
      note,
      ...pages.map(name => ({ how, name, about: groupId, params: { groupId } })),
    ];
  }

  private async follow({ how, name, about, params }: Way) {
    this.steps.push(`${name} ${about}`);
    const before = open();
    const last = before.at(-1)!;
    await go(() => how(name, params));
    const front = open().at(-1)!;
    expect(front.name).toBe(name);
    if (this.written.has(front.key))
      expect(this.abouts.get(front.key), 'a form is for one thing').toBe(`${name} ${about}`);
    // Recorded only after the check above, which would otherwise compare the new value with
    // itself.
    this.abouts.set(front.key, `${name} ${about}`);

    const wasOpen = before.some(page => isRoom(page) && page.params?.groupId === about);
    // From a room, or from a page of a chat that is open beneath, the way to the room needn't
    // leave the last page behind it. With main, chat 1 and its options open, going to chat 1 may
    // simply close the options, so the checks below don't apply.
    const leadsBack = isRoom(last) || (wasOpen && last.params?.groupId === about);
    if (name !== Screen.CHAT || leadsBack) return;
    expect(open().at(-2), '"Back" leads to what was in front').toEqual(last);
    if (before.some(isRoom)) expect(this.others().length, 'and then to the list').toBeLessThan(2);
  }

  /** The pages between the main screen and the one in front, but for those with something written, and pickers. */
  private others = () =>
    open()
      .slice(1, -1)
      .filter(({ key, name }) => !this.written.has(key) && name !== Screen.PHOTO_PICKER);

  private type() {
    const { key, name, params } = open().at(-1)!;
    // Only screens whose route name starts with "Create" count as forms, and a form is written in
    // once until it is settled.
    if (!name.startsWith('Create') || this.written.has(key)) return;
    this.written.set(key, { params, settle: typeInFront() });
  }

  /** From a form only after it has asked, or is saved. */
  private async goBack(agrees: boolean) {
    // A refusal leaves the stack as it is. Otherwise the form is settled and forgotten before the
    // page closes, or `look` would still expect to find it. On the main screen alone nothing can
    // close, so that check is skipped.
    const before = open();
    const form = this.written.get(before.at(-1)!.key);
    if (form && !agrees) return;
    form?.settle();
    this.written.delete(before.at(-1)!.key);
    await go(navigation.goBack);
    if (before.length > 1) expect(open(), 'one page closes').toEqual(before.slice(0, -1));
  }

  private look() {
    const pages = open();
    // `toBe` compares the parameters by reference, so a written form fails here if it is closed or
    // if another navigation replaces its parameters, even with equal ones.
    for (const [key, { params }] of this.written)
      expect(pages.find(page => page.key === key)?.params, 'what is written stays, for what it was').toBe(params);
    // Pages that were not reached through `follow`, like the main screen and the maintenance
    // notice, go by their name, so a second notice on the stack would count as a duplicate.
    const abouts = pages.map(({ key, name }) => this.abouts.get(key) ?? name);
    expect(abouts, 'no page stands twice').toEqual([...new Set(abouts)]);
    expect(pages.filter(isRoom).length, 'there is one room').toBeLessThan(2);
    expect(pages[0]!.name).toBe(Screen.MAIN);
  }

  async goHome() {
    this.steps.push('back to the main screen');
    // The number of presses is fixed beforehand, as each must close exactly one page: four open
    // pages take three.
    for (let presses = open().length - 1; presses > 0; presses -= 1) await this.goBack(true);
    expect(open()).toHaveLength(1);
  }
}

// The set belongs to the module, so its entries would outlive the test.
afterEach(() => openForms.clear());

test('whoever wanders loses nothing that they write, and finds the way back', async () => {
  // Callbacks among the parameters, as a picker has.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { unmount } = await openRootStack();
  for (const seed of seeds) {
    // The new walk's maps are empty although the stack stays mounted, which works only because the
    // previous walk went home.
    const walk = new Walk(seed);
    try {
      for (let i = 0; i < STEPS; i += 1) await walk.step();
      await walk.goHome();
    } catch (error) {
      throw new Error(`SEED=${seed}: ${walk.steps.join(', ')}`, { cause: error });
    }
  }
  await unmount();
});
