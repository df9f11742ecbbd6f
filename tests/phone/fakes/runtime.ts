/** What React Native's runtime gives to JavaScript: timers, the log, and the handler of uncaught errors. */
import type { Fake } from '../border';

const FRAME = 16;
/** The levels of `nativeLoggingHook` that fail a run. The app logs the errors that it swallows as warnings. */
const LOGGED: Record<number, string> = { 2: 'Logged warning', 3: 'Logged error' };

/** What the app logs of failed requests, which are no fault while the phone is offline. */
const UNREACHABLE = /Cannot (reach|connect to) the server|Unable to resolve host|\b(unanswered|offline)\b/;

type Callback = (...args: unknown[]) => void;

export const timers: Fake = app => {
  const running = new Map<number, () => void>();
  let lastId = 0;

  function start(callback: () => void, delay: unknown, repeats = false) {
    const id = ++lastId;
    const arm = () => running.set(id, app.later(ring, Math.max(Number(delay) || 0, 0)));
    function ring() {
      if (repeats) arm();
      else running.delete(id);
      callback();
    }
    arm();
    return id;
  }

  function cancel(id: number) {
    running.get(id)?.();
    running.delete(id);
  }

  return {
    globals: {
      setTimeout: (callback: Callback, delay: unknown, ...args: unknown[]) => start(() => callback(...args), delay),
      setInterval: (callback: Callback, delay: unknown, ...args: unknown[]) =>
        start(() => callback(...args), delay, true),
      requestAnimationFrame: (callback: Callback) => start(() => callback(app.clock.now()), FRAME),
      clearTimeout: cancel,
      clearInterval: cancel,
      cancelAnimationFrame: cancel,
      nativePerformanceNow: () => app.clock.now(),
    },
    turbo: {
      NativeMicrotasksCxx: { queueMicrotask: (callback: Callback) => queueMicrotask(() => app.enter(callback)) },
      NativeIdleCallbacksCxx: {
        requestIdleCallback: (callback: Callback) =>
          start(() => callback({ didTimeout: false, timeRemaining: () => FRAME }), 1),
        cancelIdleCallback: cancel,
      },
    },
  };
};

export const errorReports: Fake = ({ android, faults }) => ({
  globals: {
    nativeLoggingHook(text: string, level: number) {
      const isExpected = !android.isOnline && UNREACHABLE.test(text);
      if (LOGGED[level] && !isExpected) faults.add(`${LOGGED[level]}: ${text}`);
    },
    RN$Bridgeless: true,
    RN$registerCallableModule() {},
    RN$useAlwaysAvailableJSErrorHandling: true,
    RN$isRuntimeReady: () => true,
    RN$hasHandledFatalException: () => false,
    RN$inExceptionHandler: () => false,
    RN$notifyOfFatalException() {},
    /** Also gets what an error boundary has caught, and each `console.error`, which the log has reported already. */
    RN$handleException(error: Error, isFatal: boolean) {
      if (error?.name !== 'console.error') faults.addError(isFatal ? 'Uncaught' : 'Reported', error);
      return true;
    },
  },
  turbo: { ExceptionsManager: {} },
});
