/*
 * Lets members choose the shop shown for themselves or for a chat they own, and takes points for
 * an outside link. Both kinds of owner share one table and one path: readChoice checks the
 * request, save charges and stores, and settingOf reads the row again for the answer. For a chat,
 * ownership is checked first, and the chat is touched and announced once the row is stored. Paid
 * days end by the clock without any write to the row, so a repeated job tells the chats concerned.
 */
import type { AdvertOwner, BusinessesAnswer, ShoppingMallSetting } from '@/core/network/answers/shoppingMall';
import { toWebAddress } from '@/features/shoppingMall/functions/shopLinks';
import { TransactionType } from '@/features/wallet/constants/walletTypes';
import { forMembers, type Backend, type Call, type Routes } from '../kernel/calls';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer } from '../kernel/plain';
import { optionalText, text, type Body } from '../kernel/reading';
import { badRequest, forbidden } from '../kernel/refusal';
import { announceGroup, requireChat, touchGroup } from './chats';
import {
  advertsOf,
  businessesOf,
  findShoppingMall,
  LINK_FEE,
  shoppingMallTables,
  type ShoppingMallRow,
} from './shoppingMallAdverts';
import { takePoints } from './wallet';

const DAY = 24 * 60 * 60 * 1000;

/**
 * Without a row, or with nothing ever paid, the date is null and the days are 0, as the negative
 * difference is raised to 0. With 36 hours left, 1.5 is rounded up to 2 days.
 */
function ownerOf(id: string, row: ShoppingMallRow | undefined): AdvertOwner {
  const paidUntil = row?.paid_until ?? 0;
  return {
    id,
    visible_shopping_mall: row?.is_visible ? 'VISIBLE' : 'NOT_VISIBLE',
    visible_shopping_expired_at: paidUntil ? new Date(paidUntil).toISOString() : null,
    // The last day counts until it is over.
    visible_shopping_remaining_duration: Math.max(Math.ceil((paidUntil - Date.now()) / DAY), 0),
  };
}

function settingOf({ db }: Call, kind: 'user' | 'group', ownerId: string): ShoppingMallSetting {
  const row = findShoppingMall(db, ownerId);
  return { [kind]: ownerOf(ownerId, row), shopping_malls: advertsOf(db, row) };
}

/** What the request chooses. Others will open it, so only a web page or a business of the caller's own will do. */
function readChoice(body: Body, { db, me }: Call): Pick<ShoppingMallRow, 'type'> & Partial<ShoppingMallRow> {
  const [type, value] = [text(body.type), optionalText(body.value, 1000)];
  if (type === 'LINK') {
    // A link is required, unlike a business: an empty value, or one that toWebAddress makes
    // nothing of, is refused.
    const link = value && toWebAddress(value);
    if (!link) throw badRequest();
    return { type, link };
  }
  if (type !== 'TOVIK_BUSINESS') throw badRequest();
  // An empty value passes and is stored as null, so this kind can be chosen without naming a
  // business.
  if (value && !businessesOf(db, me).some(({ id }) => id === value)) throw forbidden();
  return { type, business_id: value || null };
}

/** A link that is shown is paid for 30 days, and nothing more is taken until they are over. */
function save(body: Body, call: Call, owner_id: string): void {
  // Comes before the payment, so that a refused choice costs nothing.
  const choice = readChoice(body, call);
  const is_visible = text(body.visible_shopping_mall) === 'VISIBLE';
  let paid_until = findShoppingMall(call.db, owner_id)?.paid_until ?? 0;
  // The paid days are kept when the shop is hidden, its link changed or a business chosen instead.
  // Paid on day 0, hidden on day 5 and shown again on day 20, a link costs nothing more; shown
  // anew on day 31, it costs the fee again.
  if (is_visible && choice.type === 'LINK' && paid_until <= Date.now()) {
    // The caller pays, for a chat's shop too. If this throws, the row below isn't written.
    takePoints(call.db, call.me, LINK_FEE, TransactionType.SHOPPING_MALL);
    paid_until = Date.now() + 30 * DAY;
  }
  call.db.put('shopping_malls', { owner_id, is_visible, paid_until, ...choice }, 'owner_id');
}

/**
 * Reading a chat's setting goes through here as well, so other members get neither the setting nor
 * a change to it.
 */
function requireOwnGroup(body: Body, call: Call): string {
  const { group, member } = requireChat(call, text(body.group_id));
  if (member.role !== 'OWNER') throw forbidden('chat_owner_only');
  return group.id;
}

function saveForGroup(body: Body, call: Call): ShoppingMallSetting {
  const groupId = requireOwnGroup(body, call);
  save(body, call, groupId);
  touchGroup(call, groupId);
  announceGroup(call, groupId, 'GROUP_UPDATED');
  return settingOf(call, 'group', groupId);
}

const profileRoutes: Routes = {
  'account/get-shopping-mall': forMembers((_, call) => settingOf(call, 'user', call.me)),
  'account/create-shopping-mall': forMembers((body, call) => {
    save(body, call, call.me);
    return settingOf(call, 'user', call.me);
  }),
  'account/get-businesses': forMembers((_, call): BusinessesAnswer => ({ businesses: businessesOf(call.db, call.me) })),
};

const groupRoutes: Routes = {
  'group/get-shopping-mall': forMembers((body, call) => settingOf(call, 'group', requireOwnGroup(body, call))),
  'group/create-shopping-mall': forMembers(saveForGroup),
};

/** Tells chats whose shop is paid for no longer. Their members would otherwise see its button until the next change. */
export function endPaidDays(backend: Backend): void {
  // The join leaves out people's own shops, whose owner_id is no chat's id. A chat that has
  // changed since its paid days ended is passed over: with an end at 12:00 and a change at 12:05,
  // there is nothing left to tell.
  const over = backend.db.all<{ id: string }>(
    `SELECT id FROM groups JOIN shopping_malls ON owner_id = id
      WHERE is_visible = 1 AND type = 'LINK' AND paid_until <= ? AND changed <= paid_until`,
    Date.now(),
  );
  for (const { id } of over) {
    backend.write(() => {
      touchGroup(backend, id);
      announceGroup(backend, id, 'GROUP_UPDATED');
    });
  }
}

export const shoppingMallFeature: Feature = {
  tables: shoppingMallTables,
  routes: { social: profileRoutes, chat: groupRoutes },
  plain: { calls: { 'account/create-shopping-mall': arbitraryAnswer } },
  jobs: [{ every: 60_000, run: endPaidDays }],
};
