/*
 * Handles sign-in, registration, password recovery, changes of number or address, and account
 * deletion for the auth routes. Longer flows take two steps: the first opens a handle in
 * call.codes that carries what was agreed, and the second resumes it, spends a proof and then
 * changes the people table. Sessions are the other shared state: a flow ends by starting one,
 * raising one from reset to normal, or ending the others of the same person. Deletion only sets a
 * date, which a sign-in clears. Due accounts are removed at start, by a repeating job and before
 * each lookup by number or address.
 */
import type {
  DeletionAnswer,
  DeletionCheckAnswer,
  SaltedStepAnswer,
  SignInAnswer,
  VerifyCodeAnswer,
} from '@/core/network/answers/account';
import {
  countryOfPhone,
  isEmail,
  isPhone,
  isSame,
  loginProof,
  normalTarget,
  phoneDigits,
  sha256,
} from '../kernel/accounts';
import { forAnyone, forMembers, forReset, type Backend, type Call, type Routes } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import type { Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { withoutField, type PlainCall, type PlainRules } from '../kernel/plain';
import { number, optionalText, text, type Body } from '../kernel/reading';
import { badRequest, Code, forbidden, notFound, Refusal } from '../kernel/refusal';
import { endSession, ownerOfRefreshToken, refreshSession, startSession } from '../kernel/sessions';
import { Purpose, sendCode, spendCodeProof, spendPhoneSignIn, verifyCode, type SpendProof } from './accountCodes';
import { addPerson, newSalt } from './newPerson';
import { requirePerson, type Person } from './people';
import { finishOlderDeletions, removePerson } from './removedPeople';

const DELETION_DAYS = 30;
const DAY = 24 * 60 * 60 * 1000;
/**
 * Counted from the created_at of the reset session: one begun at 12:00 can set a password until
 * just before 12:30.
 */
const RESET_LASTS = 30 * 60 * 1000;

/**
 * Shared by the steps that find their flow gone or no longer true; the person has to begin again
 * from the first step.
 */
const flowExpired = () => new Refusal(Code.CODE_EXPIRED, 'flow_expired');

/**
 * Both fields fall back to an empty string, so callers can use the result in keys and rows without
 * checking it.
 */
const deviceOf = (body: Body) => ({
  id: optionalText(body.device_id) ?? '',
  name: optionalText(body.device_name) ?? '',
});

/** Passwords and PINs arrive as digests. */
export function digest(value: unknown): string {
  const found = text(value);
  // Takes lower-case hex only, from 32 to 128 digits: a SHA-256 digest in hex has 64 and passes,
  // while the same digest in capitals is refused. A password sent as typed normally fails here,
  // before it can be stored.
  if (!/^[0-9a-f]{32,128}$/.test(found)) throw badRequest();
  return found;
}

/** Deletions that nobody has taken back by signing in. */
function finishDeletions(backend: Backend): void {
  // Accounts without a deletion date stay out of this, because NULL <= ? is not true in SQL.
  const due = backend.db.all<{ id: string }>('SELECT id FROM people WHERE delete_at <= ?', Date.now());
  for (const { id } of due) removePerson(backend, id);
}

/** Nobody may sign in for months, while others wait for somebody who runs their chats. */
const finishDueDeletions = (backend: Backend) => backend.write(() => finishDeletions(backend));

/** The account with this number or e-mail address. */
function findByTarget(backend: Backend, target: string): Person | undefined {
  // Due accounts go first, so that one whose days have run out can't be found any more and its
  // number is free for a new registration.
  finishDeletions(backend);
  // An @ decides the column, so the name put into the SQL is one of two literals; the target
  // itself is bound as a parameter.
  const column = target.includes('@') ? 'email' : 'phone';
  return backend.db.one<Person>(`SELECT * FROM people WHERE ${column} = ?`, normalTarget(target));
}

/**
 * For steps that can't go on without an account. Registration calls findByTarget itself, because
 * there a missing account is the good case.
 */
function requireAccount(backend: Backend, target: string): Person {
  const person = findByTarget(backend, target);
  if (!person) throw notFound('account_unknown');
  return person;
}

/** The caller's own password, in the form in which devices send it. */
export function requirePassword(call: Call, password: unknown): Person {
  // The check comes before the comparison, so a caller who has used up the tries is stopped even
  // with the right password. Each miss is counted under the person's id, and a hit clears the
  // count.
  call.tries.check(call.me);
  const person = requirePerson(call.db, call.me);
  // The column holds the SHA-256 of the digest that the device sends, so the incoming digest is
  // hashed once more before it is compared. An account without a password, such as a guest, fails
  // like a wrong one.
  if (!person.password || !isSame(sha256(digest(password)), person.password)) {
    call.tries.failed(call.me);
    throw badRequest('password_wrong');
  }
  call.tries.forget(call.me);
  return person;
}

/**
 * First step of the sign-in: gives the salt with which the device can rebuild its digest, and a
 * challenge for its proof. The challenge is kept under person and device together, and
 * validateLogin must build exactly the same key to find it.
 */
function login(body: Body, call: Call): SaltedStepAnswer {
  const person = requireAccount(call, text(body.account));
  return { salt: person.salt, verify_code: call.codes.challenge(`${person.id} ${deviceOf(body).id}`) };
}

/**
 * Second step of the sign-in. The device sends no digest but a proof made from it and the
 * challenge, which is compared with the proof worked out from the stored password.
 */
function validateLogin(body: Body, call: Call): SignInAnswer {
  const person = requireAccount(call, text(body.account));
  const device = deviceOf(body);
  // Counted under the same id as in requirePassword, so misses here and misses there add up.
  call.tries.check(person.id);
  const challenge = call.codes.challenged(`${person.id} ${device.id}`);
  // Without a challenge for this person on this device there is nothing to compare with, so login
  // has to be called again. This doesn't count as a failed try.
  if (!challenge) throw flowExpired();
  if (!person.password || !isSame(loginProof(person.password, challenge), text(body.password))) {
    call.tries.failed(person.id);
    throw badRequest('password_wrong');
  }
  call.tries.forget(person.id);
  // Coming back within the days of grace takes a deletion back.
  call.db.run('UPDATE people SET delete_at = NULL WHERE id = ?', person.id);
  return startSession(call.db, person.id, 'normal', device);
}

/** A device that comes back as a guest is the same guest. */
export function signInGuest(body: Body, call: Call): SignInAnswer {
  const device = deviceOf(body);
  // A device that sends no id is kept out of this lookup and gets a new guest each time; otherwise
  // all such devices would share one guest.
  const known = call.db.one<{ person_id: string }>(
    `SELECT person_id FROM sessions WHERE kind = 'anonymous' AND device_id = ? AND device_id <> ''`,
    device.id,
  );
  const id = known?.person_id ?? addPerson(call.db, { acc_type: 'anonymous', country: call.language });
  return startSession(call.db, id, 'anonymous', device);
}

/**
 * What the first step of a registration fixes for the second: the number as bare digits, and the
 * salt that the device has used for its digest.
 */
interface Registration {
  account: string;
  salt: string;
}

/**
 * Nothing is written to people yet. Number and salt wait under the handle, so a registration that
 * is given up leaves no account behind.
 */
function register(body: Body, call: Call): SaltedStepAnswer {
  const account = phoneDigits(text(body.account));
  if (!isPhone(account)) throw badRequest('phone_invalid');
  if (findByTarget(call, account)) throw badRequest('account_exists');
  const salt = newSalt();
  return { salt, verify_code: call.codes.open<Registration>('register', { account, salt }) };
}

/**
 * Takes the way of proving the number as an argument, so the two pairs of register routes share
 * everything else.
 */
const validateRegistration =
  (spendProof: SpendProof) =>
  (body: Body, call: Call): SignInAnswer => {
    const handle = text(body.verify_code);
    const { account, salt } = call.codes.resume<Registration>('register', handle);
    // Read before the proof is spent, so a missing name or a malformed digest doesn't cost the
    // person the token.
    const [name, password] = [text(body.name), digest(body.password)];
    // The number sent now must be the one from the first step, because the salt and the check
    // there belong to it.
    if (phoneDigits(text(body.account)) !== account) throw badRequest();
    // Asked again, since somebody else may have registered the number between the two steps.
    if (findByTarget(call, account)) throw badRequest('account_exists');
    spendProof(call, text(body.token), account, Purpose.REGISTER);
    const id = addPerson(call.db, {
      phone: account,
      name,
      salt,
      password: sha256(password),
      country: countryOfPhone(account) ?? call.language,
      target_language: call.language,
      referred_by: findReferrer(call.db, optionalText(body.refer_code), optionalText(body.refer_user_id)),
    });
    // Closed last: a refusal further up leaves the handle open, and the person can try again
    // without a new salt.
    call.codes.close(handle);
    return startSession(call.db, id, 'normal', deviceOf(body));
  };

/** Guests and accounts that have gone invite nobody. */
export const findReferrer = (db: Database, code = '', userId = ''): string | null =>
  db.one<{ id: string }>(
    'SELECT id FROM people WHERE phone IS NOT NULL AND (refer_code = ? OR id = ?)',
    code.toUpperCase(),
    userId,
  )?.id ?? null;

/** The account that a flow is about, and where its code goes. */
interface TargetFlow {
  /**
   * The person whose account is to change. The target alone won't do, as a number can pass to
   * another account between the steps.
   */
  id: string;
  /**
   * Kept as it was typed when a password is forgotten, and already brought into normal form for a
   * change of number or address. findByTarget accepts both.
   */
  target: string;
}

function forgotPassword(body: Body, call: Call): VerifyCodeAnswer {
  const target = text(body.target ?? body.account);
  const person = findByTarget(call, target);
  // Capitals make no difference: "ANNA" matches a stored "Anna". An unknown account and a wrong
  // name get the same refusal, so the answer doesn't tell which of them it was.
  const isTheirName = person?.name.trim().toLowerCase() === text(body.name).toLowerCase();
  if (!person || !isTheirName) throw notFound('account_and_name_unknown');
  return { verify_code: call.codes.open<TargetFlow>('forgot', { id: person.id, target }) };
}

/** Answers a sign-in that can do one thing only, until a new password is set: setting it. */
function validateForgotPassword(body: Body, call: Call): SignInAnswer {
  const handle = text(body.verify_code);
  const { id, target } = call.codes.resume<TargetFlow>('forgot', handle);
  // The account may have left this number meanwhile, because it was lost.
  if (findByTarget(call, target)?.id !== id) throw flowExpired();
  spendCodeProof(call, text(body.token), target, Purpose.FORGOT_PASSWORD);
  call.codes.close(handle);
  return startSession(call.db, id, 'reset', deviceOf(body));
}

/** The same for a number that the phone sign-in service has proved. */
function validateForgotPasswordByPhone(body: Body, call: Call): SignInAnswer {
  const account = text(body.account);
  const { id } = requireAccount(call, account);
  spendPhoneSignIn(call, text(body.token), account, Purpose.FORGOT_PASSWORD);
  return startSession(call.db, id, 'reset', deviceOf(body));
}

/** Whoever got in with the old password is out afterwards. */
function endOtherSessions(call: Call): void {
  // The calling session is left out, so the person stays signed in on the device in hand.
  const others = call.db.all<{ id: string }>(
    'SELECT id FROM sessions WHERE person_id = ? AND id <> ?',
    call.me,
    call.caller?.session,
  );
  for (const { id } of others) {
    endSession(call.db, id);
    // Ending the session changes the database; this turns to the live side for the same session
    // id. A new way of ending sessions needs both.
    call.live.dismiss(id);
  }
}

/**
 * Finishes a reset: stores the password, turns the reset session into a normal one and ends the
 * others. It also clears a deletion date, as a sign-in does, and forgets earlier misses, so the
 * new password starts with a fresh count.
 */
function setUpPassword(body: Body, call: Call) {
  const session = call.caller?.session;
  // A sign-in can be refreshed for ever, and a reset that was given up must not stay a way in.
  if (!call.db.one('SELECT 1 FROM sessions WHERE id = ? AND created_at > ?', session, Date.now() - RESET_LASTS)) {
    throw flowExpired();
  }
  // The digest is checked while the arguments are built, so a malformed one throws before anything
  // has changed.
  call.db.run('UPDATE people SET password = ?, delete_at = NULL WHERE id = ?', sha256(digest(body.password)), call.me);
  call.db.run(`UPDATE sessions SET kind = 'normal' WHERE id = ?`, session);
  endOtherSessions(call);
  call.tries.forget(call.me);
  return { is_changed: true };
}

function changePassword(body: Body, call: Call) {
  // The old password has to be proved even though the caller is signed in; a wrong one counts as a
  // failed try.
  requirePassword(call, body.password);
  call.db.run('UPDATE people SET password = ? WHERE id = ?', sha256(digest(body.new_password)), call.me);
  endOtherSessions(call);
  return { is_changed: true };
}

function requestPhoneChange(body: Body, call: Call): VerifyCodeAnswer {
  const phone = phoneDigits(text(body.phone));
  if (!isPhone(phone)) throw badRequest('phone_invalid');
  // The password is checked first and the person's row comes back from that check, so a caller
  // with a wrong password doesn't learn whether the number is the present one.
  if (requirePassword(call, body.password).phone === phone) throw badRequest('phone_same');
  return { verify_code: call.codes.open<TargetFlow>('phone', { id: call.me, target: phone }) };
}

function requestEmailChange(body: Body, call: Call): VerifyCodeAnswer {
  const email = normalTarget(optionalText(body.email) ?? '');
  if (!isEmail(email)) throw badRequest('email_invalid');
  requirePassword(call, body.password);
  const owner = findByTarget(call, email);
  // One's own present address passes here; only an address on another account is refused.
  // confirmChange asks again, because that can change before the code comes back.
  if (owner && owner.id !== call.me) throw badRequest('email_taken');
  return { verify_code: call.codes.open<TargetFlow>('email', { id: call.me, target: email }) };
}

/**
 * The keys do triple work in confirmChange: they name the kind of flow to resume, the column to
 * write and the field of the answer. They must match the kinds that the request steps open.
 */
const changes = { phone: Purpose.CHANGE_PHONE, email: Purpose.CHANGE_EMAIL };

/** A number that has an account already takes that account with it, as the app has told the person; an address never. */
const confirmChange = (column: keyof typeof changes, spendProof: SpendProof) => (body: Body, call: Call) => {
  const code = text(body.verify_code ?? body.code);
  const { id, target } = call.codes.resume<TargetFlow>(column, code);
  // The handle belongs to whoever opened it, so another signed-in person can't use it to move the
  // target to their own account.
  if (id !== call.me) throw forbidden();
  // Must stay ahead of the removal below: only a caller who has proved the number may end the
  // account that holds it.
  spendProof(call, text(body.token), target, changes[column]);
  const former = findByTarget(call, target);
  // The former holder has to go before the update, since phone and email are UNIQUE and two rows
  // can't share a value.
  if (former && former.id !== id) {
    if (column === 'email') throw badRequest('email_taken');
    removePerson(call, former.id);
    call.live.dismissAll(former.id);
  }
  call.db.update('people', { [column]: target, updated_at: Date.now() }, 'id = ?', id);
  call.codes.close(code);
  return { [column]: target };
};

/** Nothing holds an account here: the folders and shops that it owns are handed on or end with it. */
const checkDeletion = (): DeletionCheckAnswer => ({
  have_active_kiosk_groups: false,
  have_waiting_bookings: false,
  have_user_businesses: false,
});

/** The calling device signs out by itself; the others lose their sign-in here. */
function deleteAccount(body: Body, call: Call): DeletionAnswer {
  const code = text(body.code);
  // The handle comes from password/validate, which opens the kind "action 6" when the app sends
  // action 6. One opened for another action has another kind and doesn't fit here.
  if (call.codes.resume<{ id: string }>(`action ${Purpose.DELETE_ACCOUNT}`, code).id !== call.me) throw forbidden();
  // Thirty days from now in milliseconds. Until then the account stays in place, and validateLogin
  // or setUpPassword can clear the date.
  const at = Date.now() + DELETION_DAYS * DAY;
  call.db.run('UPDATE people SET delete_at = ? WHERE id = ?', at, call.me);
  endOtherSessions(call);
  call.codes.close(code);
  return { execute_at: serverTime(at), delete_execute_days: DELETION_DAYS };
}

/** Comes after the sign-out, so without a token: only for accounts that are on their way out. */
function addDeletionReason(body: Body, call: Call) {
  const id = text(body.uid);
  if (!call.db.one('SELECT 1 FROM people WHERE id = ? AND delete_at IS NOT NULL', id)) throw notFound('person_unknown');
  const reason = { reason_type: text(body.reason_type), reason: optionalText(body.reason, 2000) ?? '' };
  call.db.put('deletion_reasons', { person_id: id, ...reason }, 'person_id');
  return { is_saved: true };
}

/**
 * Several steps have two names that differ only in the proof they take: register/validate expects
 * a token of the phone sign-in service, register-account/validate one from verify-otp.
 */
const accountRoutes: Routes = {
  login: forAnyone(login),
  'login/validate': forAnyone(validateLogin),
  'login/anonymous': forAnyone(signInGuest),
  'login-with-tovik': forAnyone(() => {
    throw badRequest('sibling_app_unknown');
  }),
  /** Never fails for want of a sign-in: the device has left already. */
  logout: forAnyone((_, call) => {
    // A caller without a session gets the same answer as one who has just been signed out.
    if (!call.caller) return { is_signed_out: true };
    // Only the entry of this device and this person goes, so the person's other devices keep
    // theirs.
    call.db.run('DELETE FROM push_devices WHERE device_id = ? AND person_id = ?', call.deviceId ?? '', call.me);
    endSession(call.db, call.caller.session);
    call.live.dismiss(call.caller.session);
    return { is_signed_out: true };
  }),
  'token/refresh': forAnyone((_, call) => {
    const ending = call.switches.take('expired_sign_in', 'token/refresh', ownerOfRefreshToken(call.db, call.token));
    // A taken switch replaces the usual result: "missing" answers without refreshing, and "bad"
    // hands refreshSession an empty token in place of the caller's.
    if (ending === 'missing') return { is_refreshed: false };
    return refreshSession(call.db, ending === 'bad' ? '' : call.token);
  }),

  register: forAnyone(register),
  'register/validate': forAnyone(validateRegistration(spendPhoneSignIn)),
  'register-account': forAnyone(register),
  'register-account/validate': forAnyone(validateRegistration(spendCodeProof)),

  'send-otp': forAnyone(sendCode),
  'verify-otp': forAnyone(verifyCode),
  'failed-otp': forAnyone(() => ({ is_noted: true })),

  'forgot-password': forAnyone(forgotPassword),
  'forgot-password/validate': forAnyone(validateForgotPasswordByPhone),
  'password/forgot': forAnyone(forgotPassword),
  'password/forgot/validate': forAnyone(validateForgotPassword),
  'password/setup': forReset(setUpPassword),
  'password/change': forMembers(changePassword),
  'password/validate': forMembers((body, call): VerifyCodeAnswer => {
    requirePassword(call, body.password);
    // The action becomes part of the handle's kind, so a password check made for one purpose can't
    // be spent on another.
    return { verify_code: call.codes.open(`action ${number(body.action)}`, { id: call.me }) };
  }),

  'change-phone/request': forMembers(requestPhoneChange),
  'change-phone/validate': forMembers(confirmChange('phone', spendPhoneSignIn)),
  'change-phone-number/request': forMembers(requestPhoneChange),
  'change-phone-number/validate': forMembers(confirmChange('phone', spendCodeProof)),
  'change-email': forMembers(requestEmailChange),
  'change-email/validate': forMembers(confirmChange('email', spendCodeProof)),

  'account/check-can-delete-account': forMembers(checkDeletion),
  'account/delete': forMembers(deleteAccount),
  'account/add-delete-reason': forAnyone(addDeletionReason),
};

/**
 * Phone and email are UNIQUE but may be NULL. SQLite counts NULLs as different from each other, so
 * any number of guests can exist without either.
 */
const tables = `
CREATE TABLE IF NOT EXISTS people (
  id TEXT PRIMARY KEY,
  phone TEXT UNIQUE,
  email TEXT UNIQUE,
  acc_type TEXT NOT NULL DEFAULT 'normal',
  name TEXT NOT NULL DEFAULT '',
  avatar TEXT NOT NULL DEFAULT '',
  country TEXT NOT NULL DEFAULT 'en',
  target_language TEXT NOT NULL DEFAULT '',
  gender INTEGER NOT NULL DEFAULT 0,
  birthday TEXT,
  status TEXT NOT NULL DEFAULT '',
  address TEXT,
  settings TEXT NOT NULL DEFAULT '{}',
  planner_settings TEXT NOT NULL DEFAULT '{}',
  salt TEXT NOT NULL,
  password TEXT,
  pin TEXT,
  refer_code TEXT NOT NULL UNIQUE,
  referred_by TEXT,
  need_clear_data INTEGER NOT NULL DEFAULT 0,
  latitude REAL,
  longitude REAL,
  created_at INTEGER NOT NULL,
  updated_at INTEGER NOT NULL,
  delete_at INTEGER
);

CREATE TABLE IF NOT EXISTS deletion_reasons (
  person_id TEXT PRIMARY KEY,
  reason_type TEXT NOT NULL,
  reason TEXT NOT NULL
);
`;

/** The first step has named it. */
const withoutSalt: PlainCall = { answer: withoutField('salt') };

/**
 * Drops the salt from the answers of the second steps, for callers under the plain rules.
 */
const plain: PlainRules = {
  calls: {
    'login/validate': withoutSalt,
    'register/validate': withoutSalt,
    'register-account/validate': withoutSalt,
  },
};

export const accountFeature: Feature = {
  tables,
  routes: { auth: accountRoutes },
  plain,
  start(backend) {
    // Older deletions are finished before the due ones are looked for, each in a write of its own.
    backend.write(() => finishOlderDeletions(backend));
    finishDueDeletions(backend);
  },
  jobs: [{ every: 60_000, run: finishDueDeletions }],
};
