import type { Android } from './android';
import { Clock } from './clock';
import { Engine } from './engine';
import type { Faults } from './faults';

/** One run of the app, from its start until it is killed. Everything that a fake does in the app goes through here. */
export class AppProcess {
  readonly engine = new Engine();
  private readonly ending = new AbortController();
  private readonly cleanups = new Set<() => void>();
  private pendingCalls = 0;
  /** On a notification, until the app clears it. */
  newestTap: object | null = null;
  /** The system may end an app that it doesn't show from then on. */
  hasEndedTask = false;
  readonly clock = new Clock(this.killed, () => this.isBusy);

  constructor(
    readonly android: Android,
    readonly faults: Faults,
    /** The system also starts an app without showing it, for a push message. */
    public isShown: boolean,
  ) {}

  /** Aborts when the app is killed. */
  get killed() {
    return this.ending.signal;
  }

  /** Whether the app is waiting for the answer to a native call. */
  get isBusy() {
    return this.pendingCalls > 0;
  }

  /** Runs code of the app. What it throws would crash a real one. */
  enter(work: () => unknown) {
    if (this.killed.aborted) return;
    try {
      work();
    } catch (error) {
      this.faults.addError('Uncaught', error);
    }
  }

  /** Runs code of the app in a later task. Returns what cancels it. */
  later(work: () => unknown, delay = 0) {
    return this.clock.after(delay, () => this.enter(work));
  }

  /** Hands the outcome of native work to the app: never within the calling task, and not at all after a kill. */
  deliver<T>(work: Promise<T>): Promise<T> {
    const { adopt, global } = this.engine;
    this.pendingCalls += 1;
    return new global.Promise<T>((resolve, reject) => {
      const settle = (how: (outcome: any) => void) => (outcome: unknown) =>
        setImmediate(() => {
          this.pendingCalls -= 1;
          this.enter(() => how(adopt(outcome)));
        });
      work.then(settle(resolve), settle(reject));
    });
  }

  /** Sends an event of one of React Native's own modules. */
  emit(name: string, payload?: unknown) {
    const { adopt, global } = this.engine;
    this.enter(() => global.__rctDeviceEventEmitter.emit(name, adopt(payload)));
  }

  /** Sends an event of an Expo module. */
  emitFrom(module: string, name: string, payload?: unknown) {
    const { adopt, global } = this.engine;
    this.enter(() => global.expo.modules[module].emit(name, adopt(payload)));
  }

  onKill(cleanup: () => void) {
    this.cleanups.add(cleanup);
  }

  kill() {
    this.ending.abort();
    for (const cleanup of this.cleanups) cleanup();
    this.cleanups.clear();
    this.android.dialogs = [];
  }
}
