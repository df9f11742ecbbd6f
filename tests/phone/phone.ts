import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { Android, APPLICATION_ID, type Device } from './android';
import { AppProcess } from './appProcess';
import { installBorder } from './border';
import { loadBundle } from './bundle';
import { MOMENT } from './clock';
import { fakes } from './fakes/fakes';
import { receiveInBackground, receivePush, type Push } from './fakes/firebase';
import { tellOfTap } from './fakes/notifications';
import { Faults } from './faults';
import { isButton, isField, matches, nameOf, visibleViews, wordsOf, type Name } from './screen';
import { ViewTree, type View } from './views';

/** In milliseconds. It only ends a wait that would never end. */
const PATIENCE = 60_000;
const LOOK_EVERY = 10;

type Share = { text: string } | { name: string; type: string; content: string };

/**
 * A phone without a screen, with the production Android bundle freshly installed and started. Every method waits until
 * it can do its work, and throws as soon as anything has gone wrong in the app (see `Faults`).
 */
export class Phone {
  readonly android: Android;
  private readonly bundle = loadBundle();
  private readonly faults = new Faults(this.bundle);
  private app!: AppProcess;
  tree!: ViewTree;
  private edits = 0;

  constructor(backEnd: string, { hasServices = false, device }: { hasServices?: boolean; device?: Device } = {}) {
    this.android = new Android(backEnd, hasServices, device);
    this.start();
  }

  /** Every text and label on the screen right now. */
  get words(): string[] {
    return wordsOf(visibleViews(this.tree.top));
  }

  shows(name: Name) {
    return this.words.some(text => matches(text, name));
  }

  async see(name: Name) {
    await this.until(`to see ${name}`, () => this.shows(name));
  }

  /** What only the loading overlay covers has not gone. */
  async seeNo(name: Name) {
    const isCovered = () => visibleViews(this.tree.top).some(({ props }) => props.accessibilityState?.busy);
    await this.until(`for ${name} to go`, () => !this.shows(name) && !isCovered());
  }

  press(name: Name) {
    return this.touch(name);
  }

  /** A long press. */
  hold(name: Name) {
    return this.touch(name, () => this.waitAMoment());
  }

  /** A long press, after which the finger moves down by this many points. */
  dragDown(name: Name, points: number) {
    return this.touch(name, () => this.waitAMoment(), points);
  }

  private async touch(name: Name, whileDown?: () => Promise<void>, movesBy = 0) {
    // The app ignores a press that follows another within a second at most.
    await this.waitAMoment();
    const button = await this.find('button', isButton, name);
    const touch = { identifier: 0, target: button.tag, pageX: 1, pageY: 1, locationX: 1, locationY: 1, timestamp: 0 };
    this.tree.fire(button, 'topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
    if (whileDown) await whileDown();
    if (movesBy) {
      touch.pageY += movesBy;
      this.tree.fire(button, 'topTouchMove', { ...touch, touches: [touch], changedTouches: [touch] });
    }
    this.tree.fire(button, 'topTouchEnd', { ...touch, touches: [], changedTouches: [touch] });
    await this.nextTask();
  }

  /** Replaces what a field holds. */
  async type(name: Name, text: string) {
    const field = await this.find('field', isField, name);
    this.tree.fire(field, 'topFocus');
    this.tree.fire(field, 'topChange', { text, eventCount: ++this.edits });
    await this.nextTask();
  }

  /** The back key. An open modal gets it in place of the app. */
  async back() {
    const [outermost] = visibleViews(this.tree.top);
    if (outermost?.name === 'RCTModalHostView') this.tree.fire(outermost, 'topRequestClose');
    else this.app.emit('hardwareBackPress');
    await this.nextTask();
  }

  /** Presses a button of the system's dialog. That of a permission has its name for a text, such as "CAMERA". */
  async answer(text: Name, button: string) {
    const { dialogs } = this.android;
    await this.until(`for the system to ask ${text}`, () => dialogs[0] && matches(dialogs[0].text, text));
    const press = dialogs.shift()?.buttons[button];
    if (!press) throw new Error(`The system's dialog ${text} has no button "${button}"`);
    press();
  }

  /** A push message arrives while the app is in front. */
  push(message: Push) {
    receivePush(this.app, message);
  }

  /** A push message arrives while the app is closed. It stays closed to the person. */
  async pushWhileClosed(message: Push) {
    this.app.kill();
    this.start(app => receiveInBackground(app, message));
    await this.until('for the app to have dealt with the push', () => this.app.hasEndedTask);
  }

  /** Opens the app if it is closed. */
  async tapNotification(title: Name) {
    const shown = await this.until(`for the notification ${title}`, () =>
      [...this.android.notifications.values()].find(({ content }) => matches(content.title ?? '', title)),
    );
    this.android.notifications.delete(shown.identifier);
    tellOfTap(this.app, shown);
    if (!this.app.isShown) this.show();
  }

  /** Another app shares a text or a file with the running app. */
  share(share: Share) {
    if ('text' in share) this.android.shared = [{ value: share.text, shareType: 'text', mimeType: 'text/plain' }];
    else {
      const value = `content://other.app/${encodeURIComponent(share.name)}`;
      mkdirSync(dirname(this.android.pathOf(value)), { recursive: true });
      writeFileSync(this.android.pathOf(value), share.content);
      // For "text/plain" the library looks only for a text, and so finds nothing in a shared file.
      this.android.shared = share.type === 'text/plain' ? [] : [{ value, shareType: 'file', mimeType: share.type }];
    }
    this.openLink(`${APPLICATION_ID}://expo-sharing`);
  }

  /** Another app opens a link in the running app. */
  openLink(url: string) {
    this.app.emit('url', { url });
  }

  /** Kills the app without warning, and starts it again. */
  restart(whileClosed = () => {}) {
    this.app.kill();
    whileClosed();
    this.start();
  }

  /** The exports of a source file inside the running app, for what no finger can do. */
  require<Exports>(file: string): Exports {
    return this.app.engine.global.__r(this.bundle.moduleId(file));
  }

  /** Runs code inside the app, as if it stood in this file. */
  evaluate(code: string, file: string) {
    return this.app.engine.evaluate(code, file);
  }

  /** Copies data of the test for a function of the app. */
  adopt<T>(value: T): T {
    return this.app.engine.adopt(value);
  }

  /** Lets a second pass for the app, in much less real time. Every timer that was due within it has run afterwards. */
  async waitAMoment() {
    let hasPassed = false;
    this.app.later(() => (hasPassed = true), MOMENT);
    this.app.clock.skipMoment();
    await this.until('for a moment to pass', () => hasPassed);
  }

  /** Waits until the app has the answers to all its requests and native calls, and has made no new ones. */
  async settle() {
    let quietLooks = 0;
    await this.until('for native calls to end', () => (quietLooks = this.app.isBusy ? 0 : quietLooks + 1) > 2);
  }

  /** Waits for `look` to return something. `what` completes "Waited in vain ...". */
  async until<T>(what: string, look: () => T): Promise<NonNullable<T>> {
    for (let waited = 0; waited < PATIENCE; waited += LOOK_EVERY) {
      this.faults.check();
      const found = look();
      if (found) return found;
      await sleep(LOOK_EVERY);
    }
    const dialogs = this.android.dialogs.map(({ text }) => `\nThe system asks: ${text}`).join('');
    throw new Error(`Waited in vain ${what}. The screen shows: ${this.words.join(' | ')}${dialogs}`);
  }

  /** Throws what has gone wrong since the last step. */
  async close() {
    this.app.kill();
    // Node reports an unhandled rejection only at the end of a task.
    await sleep(0);
    this.faults.close();
    this.android.wipe();
    this.faults.check();
  }

  /** Shows the app, unless it is started only to do `task`. */
  private start(task?: (app: AppProcess) => void) {
    const app = new AppProcess(this.android, this.faults, !task);
    const parts = fakes.map(fake => fake(app));
    this.app = app;
    this.tree = new ViewTree(app, installBorder(app, parts));
    app.enter(() => {
      app.engine.run(this.bundle.script);
      if (task) task(app);
      else this.show();
    });
  }

  private show() {
    const { engine } = this.app;
    if (!this.app.isShown) this.app.emit('appStateDidChange', { app_state: 'active' });
    this.app.isShown = true;
    const parameters = this.adopt({ rootTag: 1, initialProps: {}, fabric: true });
    this.app.enter(() => engine.global.RN$AppRegistry.runApplication('main', parameters));
  }

  /** Of several with this name, the one on top. A system dialog takes all touches. */
  private find(kind: string, isOfKind: (view: View) => boolean, name: Name) {
    return this.until(`for the ${kind} ${name}`, () => {
      if (this.android.dialogs.length > 0) return undefined;
      return visibleViews(this.tree.top).findLast(view => isOfKind(view) && matches(nameOf(view), name));
    });
  }

  private async nextTask() {
    await sleep(0);
    this.faults.check();
  }
}
