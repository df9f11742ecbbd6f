import { randomUUID } from 'node:crypto';
import type { SignInAnswer, TokenRefreshAnswer } from '@/core/network/answers/account';
import { randomToken, sha256 } from './accounts';
import type { Backend } from './calls';
import { serverTime } from './changeClock';
import type { Database } from './database';
import { signInNeeded } from './refusal';

/** "reset" is the sign-in of someone who has forgotten the password: good for choosing a new one, and for nothing else. */
export type SessionKind = 'normal' | 'anonymous' | 'reset';

export interface Caller {
  id: string;
  kind: SessionKind;
  session: string;
  /** Its time is over; it can be refreshed. */
  isExpired: boolean;
}

const ACCESS_LASTS = 60 * 60 * 1000;
/** How long a call may be on its way. */
const CALL_LASTS = 60 * 1000;

interface SessionRow {
  id: string;
  person_id: string;
  kind: SessionKind;
  device_id: string;
  access: string;
  access_until: number;
  previous_refresh: string | null;
}

/** Tokens are random and only their hashes are kept. */
const newTokens = () => {
  const [token, refreshToken] = [randomToken(), randomToken()];
  const until = Date.now() + ACCESS_LASTS;
  return {
    answer: { token, refresh_token: refreshToken, expired_at: serverTime(until) },
    columns: { access: sha256(token), refresh: sha256(refreshToken), access_until: until },
  };
};

export function startSession(
  db: Database,
  personId: string,
  kind: SessionKind,
  device: { id: string; name: string },
): SignInAnswer {
  const { answer, columns } = newTokens();
  db.put('sessions', {
    id: randomUUID(),
    person_id: personId,
    kind,
    device_id: device.id,
    device_name: device.name,
    created_at: Date.now(),
    ...columns,
  });
  const salt = db.one<{ salt: string }>('SELECT salt FROM people WHERE id = ?', personId)?.salt;
  return { ...answer, uid: personId, salt };
}

const callerOf = ({ person_id, kind, id, access_until }: SessionRow): Caller => ({
  id: person_id,
  kind,
  session: id,
  isExpired: access_until <= Date.now(),
});

/**
 * A token that a refresh has replaced counts as expired, not as unknown: the answer with the new one may have been
 * lost, and the general data must not tell that device that its sign-in is over.
 */
function findFormerCaller(db: Database, token: string): Caller | undefined {
  const row = db.one<SessionRow>(
    'SELECT * FROM sessions WHERE id = (SELECT session_id FROM replaced_tokens WHERE access = ?)',
    sha256(token),
  );
  return row && { ...callerOf(row), isExpired: true };
}

export function findCaller({ db, background }: Backend, token: string): Caller | undefined {
  if (!token) return undefined;
  const row = db.one<SessionRow>('SELECT * FROM sessions WHERE access = ?', sha256(token));
  if (!row) return findFormerCaller(db, token);
  // The device has the new pair, so the old one has done its service.
  if (row.previous_refresh) background.attempt('forgetFormerPair', () => forgetFormerPair(db, row.id));
  return callerOf(row);
}

const forgetFormerPair = (db: Database, session: string): void =>
  db.transaction(() => {
    db.run('UPDATE sessions SET previous_refresh = NULL WHERE id = ?', session);
    db.run('DELETE FROM replaced_tokens WHERE session_id = ? AND replaced_at < ?', session, Date.now() - CALL_LASTS);
  });

/** For a connection that has shown its token before. Nobody, once that sign-in has ended. */
export function findCallerOfSession(db: Database, session: string): Caller | undefined {
  const row = db.one<SessionRow>('SELECT * FROM sessions WHERE id = ?', session);
  return row && callerOf(row);
}

const findByRefreshToken = (db: Database, refreshToken: string): SessionRow | undefined => {
  const given = sha256(refreshToken);
  return db.one<SessionRow>('SELECT * FROM sessions WHERE refresh = ? OR previous_refresh = ?', given, given);
};

export const ownerOfRefreshToken = (db: Database, refreshToken: string): string | undefined =>
  findByRefreshToken(db, refreshToken)?.person_id;

/**
 * The refresh token that was handed in stays good until the new pair is used: if the answer gets lost on the way,
 * the device asks again with the old one.
 */
export function refreshSession(db: Database, refreshToken: string): TokenRefreshAnswer {
  const row = findByRefreshToken(db, refreshToken);
  if (!row) throw signInNeeded();
  db.put('replaced_tokens', { access: row.access, session_id: row.id, replaced_at: Date.now() });
  const { answer, columns } = newTokens();
  db.run(
    'UPDATE sessions SET access = ?, refresh = ?, access_until = ?, previous_refresh = ? WHERE id = ?',
    columns.access,
    columns.refresh,
    columns.access_until,
    sha256(refreshToken),
    row.id,
  );
  return answer;
}

export const endSession = (db: Database, session: string): void => {
  // Anybody can name any device when signing in, so the device alone says nothing about whose entry it is.
  db.run(
    'DELETE FROM push_devices WHERE (device_id, person_id) IN (SELECT device_id, person_id FROM sessions WHERE id = ?)',
    session,
  );
  db.run('DELETE FROM sessions WHERE id = ?', session);
};

/** As if their time were over: the next call of each device is answered 401. */
export const expireSessions = (db: Database, personId?: string): void => {
  db.run('UPDATE sessions SET access_until = 0 WHERE person_id = ? OR ? IS NULL', personId, personId);
};

export const endSessionsOf = (db: Database, personId: string): void => {
  db.run('DELETE FROM push_devices WHERE person_id = ?', personId);
  db.run('DELETE FROM sessions WHERE person_id = ?', personId);
};

export const sessionTables = `
CREATE TABLE IF NOT EXISTS sessions (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  kind TEXT NOT NULL,
  device_id TEXT NOT NULL,
  device_name TEXT NOT NULL,
  access TEXT NOT NULL UNIQUE,
  access_until INTEGER NOT NULL,
  refresh TEXT NOT NULL UNIQUE,
  previous_refresh TEXT,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS sessions_by_person ON sessions (person_id);
CREATE INDEX IF NOT EXISTS sessions_by_previous ON sessions (previous_refresh);

CREATE TABLE IF NOT EXISTS replaced_tokens (
  access TEXT PRIMARY KEY,
  session_id TEXT NOT NULL REFERENCES sessions (id) ON DELETE CASCADE,
  replaced_at INTEGER NOT NULL
);
`;
