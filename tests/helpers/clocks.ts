import { AsyncLocalStorage } from 'node:async_hooks';

/** How far the clock of the running code is ahead, in milliseconds. */
const ahead = new AsyncLocalStorage<number>();

const RealDate = globalThis.Date;
/** How much time `letTimePass` has let pass, in milliseconds. */
let passed = 0;
const now = () => RealDate.now() + passed + (ahead.getStore() ?? 0);
let isInstalled = false;

/** From now on, `Date` tells each client the time of its own clock. */
function install() {
  isInstalled = true;
  globalThis.Date = new Proxy(RealDate, {
    construct: (target, given) => Reflect.construct(target, given.length > 0 ? given : [now()]) as Date,
    get: (target, name) => (name === 'now' ? now : Reflect.get(target, name)),
  });
}

/** Runs code by a clock that is wrong, with everything that it starts. */
export function byClock<T>(millisecondsAhead: number, run: () => T): T {
  if (millisecondsAhead && !isInstalled) install();
  return ahead.run(millisecondsAhead, run);
}

/** Moves all clocks of the process, those of back-ends too. Timers stay, as on a computer that has slept. */
export function letTimePass(milliseconds: number) {
  if (!isInstalled) install();
  passed += milliseconds;
}

const utc = new AsyncLocalStorage<true>();
let knowsUtc = false;

/** From now on, code that is to run in UTC learns that offset. It is all that the back-end asks of its own zone. */
function installUtc() {
  knowsUtc = true;
  const ownOffset = RealDate.prototype.getTimezoneOffset;
  RealDate.prototype.getTimezoneOffset = function (this: Date) {
    return utc.getStore() ? 0 : ownOffset.call(this);
  };
}

/** Runs a back-end's code as on a computer in UTC, with everything that it starts. The devices keep the `TZ` of the test. */
export function inUtc<T>(run: () => T): T {
  if (!knowsUtc) installUtc();
  return utc.run(true, run);
}
