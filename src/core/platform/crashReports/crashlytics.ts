import { TurboModuleRegistry, type TurboModule } from 'react-native';
import type { CrashReports } from './types';

/**
 * The native side of Firebase's library. Its JavaScript isn't used: it sends each uncaught error with its message, where
 * people's words, numbers and tokens may stand.
 */
interface Crashlytics extends TurboModule {
  /** The last lines are attached to each report. */
  log(line: string): void;
  recordErrorPromise(report: {
    message: string;
    isUnhandledRejection: boolean;
    frames: { fn: string; file: string }[];
  }): Promise<void>;
}

/** A line of a stack trace, such as "at openChat (address at index.android.bundle:1:2345)". */
const FRAME = /^\s+at (?:(.+) \()?(?:address at )?(\S+:\d+:\d+)\)?$/;

/** Only what comes from the code: the kind of error, and the way to it. */
function withoutMessage(thrown: unknown) {
  const bare = new Error();
  bare.stack = '';
  if (!(thrown instanceof Error)) return bare;
  const { name, message, stack = '' } = thrown;
  bare.name = name;
  bare.stack = stack
    .replace(message, '')
    .split('\n')
    .filter(line => FRAME.test(line))
    .join('\n');
  return bare;
}

function toReport(thrown: unknown, where?: string) {
  const { name, stack = '' } = withoutMessage(thrown);
  const frames = stack.split('\n').flatMap(line => {
    const [, fn = '', file] = FRAME.exec(line) ?? [];
    return file ? { fn, file } : [];
  });
  return { message: where ? `${name}, ${where}` : name, isUnhandledRejection: false, frames };
}

export function crashlytics(): CrashReports {
  const native = TurboModuleRegistry.getEnforcing<Crashlytics>('NativeRNFBTurboCrashlytics');
  const report = (error: unknown, where?: string) =>
    void native.recordErrorPromise(toReport(error, where)).catch(() => {});

  // An uncaught error ends the app, and the service then reports what React Native was told.
  const endApp = ErrorUtils.getGlobalHandler();
  if (!__DEV__) {
    ErrorUtils.setGlobalHandler((error, isFatal) => {
      report(error, 'uncaught');
      endApp(withoutMessage(error), isFatal);
    });
  }

  let route = '';
  return {
    available: true,
    report,
    setRoute(name) {
      if (name !== route) native.log(name);
      route = name;
    },
  };
}
