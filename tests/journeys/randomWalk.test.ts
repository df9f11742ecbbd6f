import type { Page } from '@playwright/test';
import type { OpenAnything } from '@/app/devGallery/openAnything';
import { mainTabs, ScreenConstant } from '@/core/navigation/screenConstant';
import { demoPassword } from '@server/seed/demo';
import { demoPeople } from '@server/seed/people';
import { Random } from '../sim/random';
import { goOffline } from './app';
import { workshopSite } from './buildApp';
import { testPicture } from './pictures';
import { hasWorkshop, hearFaults, pressBack } from './places';
import { test } from './workshop';

declare const openAnything: OpenAnything;

/**
 * Somebody presses, types and goes back without a plan, while the connection comes and goes. Nothing may fail, hold them
 * up for ever or leave them without a way back. `SEED=7 STEPS=2000 npx playwright test randomWalk` takes another walk.
 * The seed fixes the choices but not the timing, so a failure may need a few runs to return.
 */
const { SEED, STEPS = 500 } = process.env;
const seeds = SEED ? SEED.split(',').map(Number) : [1, 2, 3, 4];
const STEPS_SHOWN = 30;

/** On the page's clock, like the next. The app ignores a press that follows another too soon. */
const MOMENT = 400;
const LONG = 60_000;
/** More presses than anything takes that the back button closes before the screen: a search, a selection, a panel. */
const BACKS = 6;

const kinds = { press: 68, hold: 5, type: 10, back: 9, scroll: 5, line: 3 };
const texts = [
  'Oranges',
  '안녕하세요',
  'Đi chợ',
  '42',
  '0491570006',
  '👩‍👩‍👧‍👦 👍🏽',
  ' ',
  'b'.repeat(400),
  '2026-02-30',
  '@emma #x <b>',
];

/** More steps in one dialog than it takes to press all that it has. */
const STUCK = 60;

/** What is in front, and all that a finger can reach there. Nothing while the page loads, or once the app has been left. */
function lookAround() {
  if (!('openAnything' in globalThis)) return undefined;
  const roles = ['button', 'tab', 'link', 'checkbox', 'radio', 'switch', 'menuitem', 'option'];
  const kinds = ['button', 'a[href]', 'input', 'textarea', '[tabindex="0"]', ...roles.map(role => `[role=${role}]`)];
  const targets = [...document.querySelectorAll<HTMLElement>(kinds.join())].flatMap(element => {
    const box = element.getBoundingClientRect();
    const x = (Math.max(box.left, 0) + Math.min(box.right, innerWidth)) / 2;
    const y = (Math.max(box.top, 0) + Math.min(box.bottom, innerHeight)) / 2;
    if (element.matches('[aria-disabled=true], :disabled')) return [];
    if (!element.contains(document.elementFromPoint(x, y))) return [];
    const words = element.ariaLabel ?? element.getAttribute('placeholder') ?? element.innerText;
    return { name: words.replace(/\s+/g, ' ').slice(0, 40), isField: element.matches('input, textarea'), x, y };
  });
  const isGuest = !localStorage.getItem('vemochat/Secrets/DARO_TOKEN');
  return { ...openAnything.open(), isGuest, targets };
}

type Sight = NonNullable<ReturnType<typeof lookAround>>;
type Target = Sight['targets'][number];

const placeOf = ({ route, modals }: Pick<Sight, 'route' | 'modals'>) => [route, ...modals].join(' + ');

/** From 0 up to 1; the same for the same words. */
const draw = (...words: unknown[]) =>
  new Random([...words.join()].reduce((sum, letter) => (Math.imul(sum, 31) + letter.codePointAt(0)!) | 0, 7)).next();

class Walk {
  /** What has been done, with the place where. */
  readonly steps: string[] = [];
  private readonly random: Random;
  private readonly presses = new Map<string, number>();
  private signIns = 0;
  private place = '';
  /** The number of steps that had been done when the person came to `place`. */
  private arrival = 0;
  private goOnline?: () => Promise<void>;

  constructor(
    private readonly page: Page,
    private readonly url: string,
    private readonly seed: number,
  ) {
    this.random = new Random(seed);
  }

  async step() {
    const sight = await this.look();
    const { isGuest, targets } = sight;
    if (placeOf(sight) !== this.place) this.arrival = this.steps.length;
    this.place = placeOf(sight);
    const kind = this.random.weighted(kinds);
    if (isGuest && this.random.below(15) === 0) await this.signIn();
    else if (kind === 'line') await this.changeLine();
    else if (kind === 'scroll') await this.scroll();
    else if (kind === 'back' || targets.length === 0) await this.goBack(sight);
    else await this.press(kind, targets);
    await this.rest();
  }

  private async look(): Promise<Sight> {
    const sight = await this.page.evaluate(lookAround);
    if (sight) return sight;
    await this.page.waitForFunction(() => 'openAnything' in globalThis || location.protocol === 'about:');
    // Going back from a main tab, pressed twice, leaves the app.
    if (!this.page.url().startsWith(this.url)) {
      await this.page.goto(this.url);
      await hasWorkshop(this.page);
    }
    return this.look();
  }

  private note(step: string) {
    this.steps.push(`${this.place}: ${step}`);
  }

  private async press(kind: 'press' | 'hold' | 'type', targets: Target[]) {
    const fields = targets.filter(({ isField }) => isField);
    const { name, x, y, isField } = this.choose(kind === 'type' && fields.length > 0 ? fields : targets);
    const text = isField ? this.random.pick(texts)! : '';
    this.note(
      isField ? `type "${text.slice(0, 20)}" into "${name}"` : `${kind === 'hold' ? 'hold' : 'press'} "${name}"`,
    );
    await this.page.mouse.click(x, y, { button: kind === 'hold' ? 'right' : 'left' });
    if (!isField) return;
    await this.page.keyboard.press('ControlOrMeta+A');
    await this.page.keyboard.insertText(text);
  }

  /** The more often something was pressed, the less likely it is. Whatever else is there makes no difference to it. */
  private choose(targets: Target[]) {
    const chances = targets.map(
      ({ name }) => draw(this.seed, this.steps.length, name) ** (1 + (this.presses.get(name) ?? 0)),
    );
    const chosen = targets[chances.indexOf(Math.max(...chances))]!;
    this.presses.set(chosen.name, (this.presses.get(chosen.name) ?? 0) + 1);
    return chosen;
  }

  private async scroll() {
    this.note('scroll');
    await this.page.mouse.move(195, 500);
    await this.page.mouse.wheel(0, this.random.pick([500, -500])!);
  }

  private async changeLine() {
    this.note(this.goOnline ? 'online' : 'offline');
    if (!this.goOnline) this.goOnline = await goOffline(this.page, workshopSite);
    else {
      await this.goOnline();
      this.goOnline = undefined;
    }
  }

  private async goBack({ targets, ...before }: Sight) {
    this.note('back');
    const canPressOthers = targets.length > 0;
    for (let i = 0; i < BACKS; i += 1) {
      await pressBack(this.page);
      if (!this.page.url().startsWith(this.url)) return;
      // A loading dialog holds the button up, and may have opened only now.
      await this.rest();
      const { depth, route, modals } = await this.page.evaluate(() => openAnything.open());
      if (depth !== before.depth || route !== before.route || modals.join() !== before.modals.join()) return;
      // A dialog may insist on an answer, and a main tab asks for a second press.
      const isInsisting = modals.length > 0 && this.steps.length - this.arrival < STUCK;
      if (canPressOthers && (isInsisting || (modals.length === 0 && isGround(route)))) return;
    }
    throw new Error('There is no way back.');
  }

  private async signIn() {
    if (this.goOnline) await this.changeLine();
    const person = demoPeople[this.signIns % demoPeople.length]!;
    this.signIns += 1;
    this.note(`sign in as ${person.key}`);
    await this.page.evaluate(login => openAnything.route(login, {}), ScreenConstant.LOGIN);
    await this.rest();
    await this.page.locator('input[type=password]').last().fill(demoPassword);
    await this.page.locator('input[autocomplete=username]').last().fill(`+${person.phone}`);
    await this.page.locator('input[type=password]').last().press('Enter');
  }

  private async rest() {
    const isFree = () => !document.querySelector('[aria-busy=true]');
    // Jumps over the frames between: drawing them all would take a third of the walk's time.
    await this.page.clock.fastForward(MOMENT);
    if (await this.page.evaluate(isFree)) return;
    const isSoonFree = await this.page.waitForFunction(isFree, undefined, { timeout: 1000 }).catch(() => undefined);
    if (isSoonFree) return;
    await this.page.clock.fastForward(LONG);
    await this.page.waitForFunction(isFree, undefined, { timeout: LONG }).catch(() => {
      throw new Error('A loading dialog stays.');
    });
  }
}

const ground = new Set<string>([...mainTabs, ScreenConstant.MAIN]);
const isGround = (route = '') => ground.has(route);

/** The app may load the page anew at any time, as after a change of the person. What a timer of the app throws comes so too. */
const isReload = (error: unknown) =>
  /Execution context was destroyed|Cannot find context with|interrupted (by|the eval)|attempting a navigation|ERR_ABORTED/.test(
    String(error),
  );

// A walk has no end of its own: only a step can hang, and that has.
test.setTimeout(1_800_000);
for (const seed of seeds) {
  test(`random walk ${seed} finds a way on from everywhere`, async ({ openAppAs, server }) => {
    const page = await openAppAs('emma', { permissions: ['geolocation', 'notifications'] });
    const device = page.context();
    await device.setGeolocation({ latitude: -37.766, longitude: 144.961 });
    device.on('page', other => void other.close());
    const picture = await testPicture();
    page.on('filechooser', chooser => void chooser.setFiles(picture).catch(() => {}));
    const faults: string[] = [];
    hearFaults(page, fault => faults.push(fault));
    await page.clock.install();
    await page.reload();

    /** The clock runs in all pages, also in one that a link has just opened and that is being closed. */
    const isOfOtherPage = (error: unknown) => !page.isClosed() && /browser has been closed/.test(String(error));

    const walk = new Walk(page, server.url, seed);
    for (let i = 0; i < Number(STEPS) && faults.length === 0; i += 1) {
      await walk.step().catch(error => isReload(error) || isOfOtherPage(error) || faults.push(String(error)));
    }
    const way = walk.steps.slice(-STEPS_SHOWN).join('\n');
    if (faults.length > 0)
      throw new Error(`${faults.join('\n')}\n\nSEED=${seed} after ${walk.steps.length} steps:\n${way}`);
  });
}
