/*
 * Lets a member set, change, check and reset a PIN, kept in the person's row as a salt and a slow
 * hash. A first setup needs only that no PIN is there; a change or a check has to get through
 * requirePin. The forgotten one takes two calls: the password opens a code, and that code then
 * allows a new PIN. All ways of setting one end in storePin.
 */
import { randomBytes, scryptSync } from 'node:crypto';
import type { VerifyCodeAnswer } from '@/core/network/answers/account';
import { isSame } from '../kernel/accounts';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import type { Feature } from '../kernel/feature';
import { text, type Body } from '../kernel/reading';
import { badRequest, Code, forbidden, Refusal } from '../kernel/refusal';
import { digest, requirePassword } from './account';
import { requirePerson } from './people';

/** A few digits are soon tried through, so their hash is a slow one. */
export const slowHash = (pin: string, salt: string) => scryptSync(pin, salt, 32).toString('hex');

const triesOf = (call: Call) => `pin ${call.me}`;

/** Wrong tries at the old PIN don't count against the new one. */
function storePin(call: Call, pin: string) {
  call.tries.forget(triesOf(call));
  const salt = randomBytes(16).toString('hex');
  // The salt is hex and so has no colon, which lets requirePin split the column there. Equal PINs
  // get different hashes, as each has its own salt.
  call.db.run('UPDATE people SET pin = ? WHERE id = ?', `${salt}:${slowHash(pin, salt)}`, call.me);
  return { has_set_pincode: true };
}

export function requirePin(call: Call, value: unknown): void {
  const name = triesOf(call);
  // Comes before the slow hash, so that a call stopped here costs no scrypt run.
  call.tries.check(name);
  const [salt, hash] = requirePerson(call.db, call.me).pin?.split(':') ?? [];
  // A null column gives an empty list, so both parts are undefined. This refusal isn't counted as
  // a wrong try.
  if (!salt || !hash) throw new Refusal(Code.PRECONDITION_FAILED, 'pin_missing');
  if (!isSame(slowHash(digest(value), salt), hash)) {
    call.tries.failed(name);
    throw badRequest('pin_wrong');
  }
  call.tries.forget(name);
}

const hasPin = (call: Call) => requirePerson(call.db, call.me).pin !== null;

const pinRoutes: Routes = {
  'pincode/setup': forMembers((body, call) => {
    if (hasPin(call)) throw badRequest('pin_exists');
    return storePin(call, digest(body.pincode));
  }),
  'pincode/change': forMembers((body, call) => {
    requirePin(call, body.old_pincode);
    return storePin(call, digest(body.new_pincode));
  }),
  'pincode/validate': forMembers((body, call) => {
    requirePin(call, body.pincode);
    return { is_valid: true };
  }),
  'pincode/forgot': forMembers((body, call): VerifyCodeAnswer => {
    requirePassword(call, body.password);
    return { verify_code: call.codes.open('pin', { id: call.me }) };
  }),
  'pincode/forgot/validate': forMembers((body: Body, call) => {
    const code = text(body.verify_code);
    // Compared before the code is closed, so a call by another member leaves it open for its
    // owner.
    if (call.codes.resume<{ id: string }>('pin', code).id !== call.me) throw forbidden();
    call.codes.close(code);
    return storePin(call, digest(body.pincode));
  }),
};

export const pinFeature: Feature = { routes: { auth: pinRoutes } };
