import type { Backend, Call, Route } from './calls';
import { Code, forbidden, Refusal, signInNeeded } from './refusal';
import { findCaller, findCallerOfSession } from './sessions';
import { say } from './texts';

export interface Question {
  path: string;
  token: string;
  language: string;
  appVersion: number;
  deviceId?: string;
  requestId?: string;
  timeZone: number;
  url?: string;
  socketId?: string;
  /** The sign-in that a socket has registered with. It holds through refreshes, which its token doesn't. */
  session?: string;
}

/** Who is calling, and with what. */
export function openCall(backend: Backend, { session, url = backend.url, ...question }: Question): Call {
  const caller = session ? findCallerOfSession(backend.db, session) : findCaller(backend, question.token);
  return { ...backend, ...question, url, caller, me: caller?.id ?? '' };
}

const MAINTENANCE = {
  title: 'We’ll be right back',
  sub_title: 'VemoChat is being looked after. Your messages are safe.',
  time_title: 'Back at',
  time: '06:00',
};

/** Special answers come before everything else, as they do when a real server is in trouble. */
export function checkSwitches(call: Call): void {
  const take = (name: Parameters<typeof call.switches.take>[0]) =>
    call.switches.take(name, call.path, call.me || undefined);
  const maintenance = take('maintenance');
  if (maintenance !== undefined) {
    throw new Refusal(Code.MAINTENANCE, 'maintenance', maintenance === true ? MAINTENANCE : maintenance);
  }
  const update = take('update_required');
  if (update !== undefined) {
    const notice = update === true ? `<p>${say('update_required', call.language)}</p>` : String(update);
    throw new Refusal(Code.REQUIRE_UPDATE, 'update_required', { required_update_message: notice });
  }
  const blocked = take('blocked');
  if (blocked !== undefined) {
    const isForEver = Number(blocked) === Code.BLOCKED_FOREVER;
    throw isForEver
      ? new Refusal(Code.BLOCKED_FOREVER, 'blocked_forever')
      : new Refusal(Code.BLOCKED_FOR_A_TIME, 'blocked_for_a_time');
  }
  const refused = take('refused');
  if (refused !== undefined) throw new Refusal(Number(refused), 'forbidden');
}

/** The server refuses what a person may not do; the app only hides it. */
export function checkRights(call: Call, route: Route): void {
  if (route.who === 'anyone') return;
  const isGood = call.caller?.isExpired === false;
  const isVisitor = call.token === '' && route.who === 'visitor';
  if (!isVisitor && (!isGood || call.switches.take('unauthorized', call.path, call.me) !== undefined))
    throw signInNeeded();
  const kind = call.caller?.kind;
  if (route.who === 'member' && kind === 'anonymous') throw forbidden('account_needed');
  if ((kind === 'reset') !== (route.who === 'reset') && !isVisitor) throw signInNeeded();
}
