import { createHash, randomBytes } from 'node:crypto';
import { RoleType } from '@/features/shops/business/constants/roles';
import { isSame } from '../../kernel/accounts';
import { forMembers, type Call, type Routes } from '../../kernel/calls';
import { text, type Body } from '../../kernel/reading';
import { badRequest } from '../../kernel/refusal';
import { slowHash } from '../pin';
import { requireStaff, type ShopRow } from './store';

export const tabletPinTables = `
  CREATE TABLE IF NOT EXISTS tablet_pins (shop_id TEXT PRIMARY KEY, pin TEXT NOT NULL);
`;

/** Until the shop has chosen its own, its tablets open with four zeros. */
const FIRST_PIN = createHash('md5').update('0000').digest('hex');

/** Digests of four digits, without a salt. */
function digest(value: unknown): string {
  const given = text(value);
  if (!/^[0-9a-f]{32}$/.test(given)) throw badRequest();
  return given;
}

function isRight({ db }: Call, { id }: ShopRow, pin: string): boolean {
  const stored = db.one<{ pin: string }>('SELECT pin FROM tablet_pins WHERE shop_id = ?', id)?.pin;
  if (!stored) return isSame(pin, FIRST_PIN);
  const [salt = '', hash = ''] = stored.split(':');
  return isSame(slowHash(pin, salt), hash);
}

function requireTabletPin(call: Call, body: Body, value: unknown): ShopRow {
  const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
  const tries = `tablet pin ${shop.id}`;
  call.tries.check(tries);
  if (!isRight(call, shop, digest(value))) {
    call.tries.failed(tries);
    throw badRequest('pin_wrong');
  }
  call.tries.forget(tries);
  return shop;
}

export const tabletPinRoutes: Routes = {
  'owner/profile/validate-pincode': forMembers((body, call) => {
    requireTabletPin(call, body, body.pincode);
    return { is_valid: true };
  }),
  'owner/profile/change-pincode': forMembers((body, call) => {
    const { id } = requireTabletPin(call, body, body.old_pincode);
    const salt = randomBytes(16).toString('hex');
    call.db.put('tablet_pins', { shop_id: id, pin: `${salt}:${slowHash(digest(body.new_pincode), salt)}` }, 'shop_id');
    return { is_changed: true };
  }),
};
