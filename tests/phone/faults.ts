import { Session, type Debugger, type InspectorNotification } from 'node:inspector';
import { inspect } from 'node:util';
import type { Bundle, Frame } from './bundle';

const FRAMES_SHOWN = 6;

/** What the engine throws for a mistake in the code. */
const MISTAKES = new Set(['TypeError', 'ReferenceError', 'RangeError']);

const isOurs = ({ file }: Frame) => file.startsWith('src/');

/** Whether an error is a fault even if it is caught. A device service's expected failures have classes of their own. */
function isNeverExpected(className: string, message: string, origin: Frame) {
  if (!isOurs(origin)) return /is not (a function|a constructor|defined)/.test(message);
  return MISTAKES.has(className) || (className === 'Error' && origin.file.startsWith('src/core/platform/'));
}

/** Collects what goes wrong on a phone, each with the place in the source where it happened. */
export class Faults {
  private readonly found = new Map<string, string>();
  private readonly inspector = new Session();

  constructor(private readonly bundle: Bundle) {
    process.on('unhandledRejection', this.onRejection);
    // Only a debugger sees the exceptions that the app catches.
    this.inspector.connect();
    this.inspector.on('Debugger.paused', this.onThrow);
    this.inspector.post('Debugger.enable');
    this.inspector.post('Debugger.setPauseOnExceptions', { state: 'all' });
  }

  /** Without a stack trace, the fault happened in the code that is calling. */
  add(what: string, stack = currentStack()) {
    const frames = this.bundle.framesOf(stack);
    const telling = frames.filter((frame, index) => index === 0 || isOurs(frame)).slice(0, FRAMES_SHOWN);
    const where = telling.map(({ file, line }) => `\n    at ${file}:${line}`).join('');
    if (!this.found.has(what)) this.found.set(what, what + where);
  }

  addError(kind: string, error: unknown) {
    const { name = 'Error', message, stack } = Object(error) as Partial<Error>;
    this.add(`${kind}: ${message === undefined ? inspect(error) : `${name}: ${message}`}`, stack ?? '');
  }

  /** Throws what has gone wrong since the last check. */
  check() {
    if (this.found.size === 0) return;
    const all = [...this.found.values()];
    this.found.clear();
    // The test runner would take the lines that start with "at" for this error's own stack trace.
    throw new Error(`On the phone:\n${all.join('\n').replaceAll('\n    at ', '\n    in ')}`);
  }

  close() {
    process.off('unhandledRejection', this.onRejection);
    this.inspector.disconnect();
  }

  private readonly onRejection = (reason: unknown) => this.addError('Unhandled rejection', reason);

  private readonly onThrow = ({ params }: InspectorNotification<Debugger.PausedEventDataType>) => {
    const { className = '', description = '' } = (params.data ?? {}) as { className?: string; description?: string };
    const [message = '', innermost = ''] = description.split(/\n(?=\s+at .*:\d+:\d+\)?$)/m);
    // An error that Node or a fake has made stands for one of the system, which the app may well expect.
    const [origin] = this.bundle.framesOf(innermost);
    // To describe where an error happened, React calls the components around it without props, and expects them to throw.
    const isProbe = description.includes('DetermineComponentFrameRoot');
    if (origin && !isProbe && isNeverExpected(className, message, origin)) this.add(`Thrown: ${message}`, description);
    this.inspector.post('Debugger.resume');
  };
}

function currentStack() {
  const limit = Error.stackTraceLimit;
  Error.stackTraceLimit = 50;
  const { stack = '' } = new Error();
  Error.stackTraceLimit = limit;
  return stack;
}
