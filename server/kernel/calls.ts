import type { Background } from './background';
import type { CallLog } from './callLog';
import type { ChangeClock } from './changeClock';
import type { Database } from './database';
import type { Live } from './live';
import type { Media } from './media';
import type { OneTimeCodes } from './oneTimeCodes';
import type { Body } from './reading';
import type { Repeats } from './repeats';
import type { Caller } from './sessions';
import type { Switches } from './switches';
import type { Tries } from './tries';

/** Everything that one running server has. Several can run in one process, so nothing lies in a module. */
export interface Backend {
  db: Database;
  clock: ChangeClock;
  live: Live;
  media: Media;
  codes: OneTimeCodes;
  /** Wrong passwords and PINs. */
  tries: Tries;
  /** Absent in the plain mode. */
  repeats?: Repeats;
  switches: Switches;
  log: CallLog;
  background: Background;
  /** Where this server answers, without a "/" at the end. In a call, the address at which the caller reaches it. */
  url: string;
  /** Does the work whole or not at all, and tells the others only when it is done. */
  write<T>(work: () => T): T;
}

export interface Call extends Backend {
  /** The caller's id; the empty text for a call without a sign-in. */
  me: string;
  caller: Caller | undefined;
  language: string;
  /** Without the service's base, or the name of a request over the socket. */
  path: string;
  /** Offset of the caller's clock from UTC, in hours. */
  timeZone: number;
  /** Build number of the calling app. */
  appVersion: number;
  token: string;
  /** As the caller names it, in a call over HTTP. */
  deviceId?: string;
  /** The same when a call over HTTP is repeated, if the caller can tell. */
  requestId?: string;
  /** Of a call over the socket. */
  socketId?: string;
  /** What the route's `prepare` has returned. */
  prepared?: unknown;
}

export interface Route {
  /**
   * Who may call: anybody, even with a sign-in whose time is over; a visitor without a sign-in, or anybody with a good
   * one; anybody with a good one, guests too; people with an account; someone who has forgotten the password and
   * proved who they are.
   */
  who: 'anyone' | 'visitor' | 'guest' | 'member' | 'reset';
  handle: (body: Body, call: Call) => unknown;
  /**
   * Awaited before `handle`, which runs in a transaction and can't wait. For a library that is slow to load, or a picture
   * to draw. HTTP only.
   */
  prepare?: (body: Body, call: Call) => Promise<unknown>;
}

export type Routes = Record<string, Route>;

const routeFor =
  (who: Route['who']) =>
  (handle: Route['handle']): Route => ({ who, handle });

export const forAnyone = routeFor('anyone');
export const forVisitors = routeFor('visitor');
export const forGuests = routeFor('guest');
export const forMembers = routeFor('member');
export const forReset = routeFor('reset');
