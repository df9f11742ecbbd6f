import type { StampModel, StampRewardModel, StampsAnswer } from '@/core/network/answers/stamps';
import { RoleType } from '@/features/shops/business/constants/roles';
import { StampStatus } from '@/features/shops/business/constants/stamps';
import { forMembers, type Call, type Routes } from '../../kernel/calls';
import { serverTime } from '../../kernel/changeClock';
import { fromJson, type Database } from '../../kernel/database';
import { flag, ids, number, optionalText, page, records, text, type Body } from '../../kernel/reading';
import { badRequest, Code, Refusal } from '../../kernel/refusal';
import { peopleById, requirePerson, userRecord } from '../people';
import { changeShop, publicShop } from './profiles';
import {
  addRecord,
  amount,
  changeRecord,
  findShop,
  readFields,
  readPart,
  recordsOf,
  removeRecord,
  requireOwnRecord,
  requireShop,
  requireStaff,
  webLink,
  type Readers,
  type ShopRecord,
} from './store';

const MOST_CELLS = 10;

const rewardReaders: Readers = { tick_index: number, discount_percent: amount, maximum_discount_amount: amount };

const readers: Readers = {
  name: value => text(value, 254),
  is_active: flag,
  dynamic_link: webLink,
  max_tick: value => Math.min(Math.max(Math.trunc(number(value)), 1), MOST_CELLS),
  rewards: value => records(value, MOST_CELLS).map(reward => readPart(reward, rewardReaders)),
};

const DAY = 24 * 3_600_000;

function statusOf({ start_date, end_date }: Body): string {
  const now = Date.now();
  if (typeof start_date === 'string' && Date.parse(start_date) > now) return StampStatus.PENDING;
  // The last day counts.
  const isOver = typeof end_date === 'string' && end_date !== '' && Date.parse(end_date) + DAY <= now;
  return isOver ? StampStatus.EXPIRED : StampStatus.ACTIVE;
}

const ticksOf = (db: Database, stampId: string, uid: string) =>
  db.one<{ ticks: number }>('SELECT ticks FROM stamp_ticks WHERE stamp_id = ? AND person_id = ?', stampId, uid)
    ?.ticks ?? 0;

const givenTo = (db: Database, stampId: string, uid: string) =>
  new Set(
    db
      .all<{ reward_id: string }>(
        'SELECT reward_id FROM given_rewards WHERE stamp_id = ? AND person_id = ?',
        stampId,
        uid,
      )
      .map(({ reward_id }) => reward_id),
  );

const shownReward = (reward: StampRewardModel, is_exchanged_reward = false): StampRewardModel => ({
  ...reward,
  is_exchanged_reward,
});

/** With a customer, it is that customer's card. */
function stampRecord(call: Call, record: ShopRecord, uid?: string): StampModel {
  const { db } = call;
  const given = uid ? givenTo(db, record.id, uid) : undefined;
  const rewards = (record.fields.rewards as StampRewardModel[] | undefined) ?? [];
  const { avatar, name } = publicShop(requireShop(db, record.shop_id));
  return {
    is_active: true,
    ...record.fields,
    id: record.id,
    business_id: record.shop_id,
    status: statusOf(record.fields),
    rewards: rewards.map(reward => shownReward(reward, given?.has(String(reward.id)))),
    business: { avatar, name },
    ...(uid && { uid, current_user_stamp_tick: ticksOf(db, record.id, uid) }),
  };
}

const rewardSettings = (call: Call, shopId: string) =>
  fromJson<{ reward_settings?: Body }>(requireShop(call.db, shopId).fields, {}).reward_settings ?? {};

function list(body: Body, call: Call): StampsAnswer {
  const { limit, offset } = page(body);
  const { id } = requireStaff(call, body.business_id);
  const stamps = recordsOf(call.db, 'stamp', id).slice(offset, offset + limit);
  return { stamps: stamps.map(record => stampRecord(call, record)), reward_settings: rewardSettings(call, id) };
}

/** The next cell of the shop's active card, when the customer has bought something. */
export function tick(call: Call, shopId: string, uid: string): void {
  const card = recordsOf(call.db, 'stamp', shopId).find(
    ({ fields }) => fields.is_active !== false && statusOf(fields) === StampStatus.ACTIVE,
  );
  if (!card) return;
  const ticks = Math.min(ticksOf(call.db, card.id, uid) + 1, Number(card.fields.max_tick ?? MOST_CELLS));
  call.db.put('stamp_ticks', { stamp_id: card.id, person_id: uid, ticks, at: Date.now() }, 'stamp_id, person_id');
}

/** A reward is handed out once, and only for a cell that the customer has reached. */
function giveReward(body: Body, call: Call): StampModel {
  const record = requireOwnRecord(call, 'stamp', body.stamp_id, RoleType.STAFF);
  const uid = requirePerson(call.db, text(body.uid)).id;
  const [reached, given] = [ticksOf(call.db, record.id, uid), givenTo(call.db, record.id, uid)];
  const rewards = (record.fields.rewards as StampRewardModel[] | undefined) ?? [];
  for (const id of ids(body.reward_ids, MOST_CELLS)) {
    const reward = rewards.find(known => known.id === id);
    if (!reward || Number(reward.tick_index) > reached) throw badRequest();
    if (given.has(id)) throw new Refusal(Code.CONFLICT, 'reward_given');
    call.db.put('given_rewards', { stamp_id: record.id, reward_id: id, person_id: uid, at: Date.now() });
  }
  return stampRecord(call, record, uid);
}

/** Who has been given what, newest first. */
function histories(body: Body, call: Call) {
  const { limit, offset } = page(body);
  const { id: shopId } = requireStaff(call, body.business_id);
  const rows = call.db.all<{ stamp_id: string; person_id: string; ticks: number; at: number }>(
    `SELECT stamp_ticks.* FROM stamp_ticks JOIN shop_records ON id = stamp_id
      WHERE shop_id = ? ORDER BY at DESC LIMIT ? OFFSET ?`,
    shopId,
    limit,
    offset,
  );
  const people = peopleById(
    call.db,
    rows.map(({ person_id }) => person_id),
  );
  return {
    histories: rows.map(({ stamp_id, person_id, ticks, at }) => ({
      stamp_id,
      user: people.has(person_id) ? userRecord(people.get(person_id)!) : null,
      current_user_stamp_tick: ticks,
      updated_at: serverTime(at),
    })),
  };
}

export const stampRoutes: Routes = {
  'owner/stamp/list': forMembers(list),
  'owner/stamp/create': forMembers((body, call) => {
    const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
    return stampRecord(call, addRecord(call.db, 'stamp', shop.id, readFields(body, readers, 'status')));
  }),
  'owner/stamp/update': forMembers((body, call) => {
    const record = requireOwnRecord(call, 'stamp', body.stamp_id);
    return stampRecord(call, changeRecord(call.db, record, readFields(body, readers, 'stamp_id', 'status')));
  }),
  'owner/stamp/update-status': forMembers((body, call) => {
    const record = requireOwnRecord(call, 'stamp', body.stamp_id);
    return stampRecord(call, changeRecord(call.db, record, { is_active: flag(body.is_active) }));
  }),
  'owner/stamp/detail': forMembers((body, call) =>
    stampRecord(
      call,
      requireOwnRecord(call, 'stamp', body.stamp_id, RoleType.STAFF),
      optionalText(body.uid) || undefined,
    ),
  ),
  'owner/stamp/delete': forMembers((body, call) => {
    const record = requireOwnRecord(call, 'stamp', body.stamp_id);
    removeRecord(call.db, record);
    return { id: record.id };
  }),
  'owner/stamp/reward-stamp-list': forMembers((body, call) => ({
    stamps: list(body, call).stamps?.filter(({ rewards }) => (rewards?.length ?? 0) > 0),
  })),
  'owner/stamp/user-stamp-histories': forMembers(histories),
  'owner/setting/reward-setting': forMembers((body, call) => {
    const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
    const reward_settings = { ...rewardSettings(call, shop.id), ...readFields(body) };
    changeShop(call, shop, { reward_settings });
    return reward_settings;
  }),
  'owner/reward/reward-for-stamp': forMembers(giveReward),
};

/** Where a customer collects stamps. Under the profile service. */
export const ownStampRoutes: Routes = {
  'stamp/stamp-tick-businesses': forMembers((body, call) => {
    const { limit, offset } = page(body);
    const shops = call.db.all<{ shop_id: string }>(
      `SELECT shop_id FROM stamp_ticks JOIN shop_records ON id = stamp_id WHERE person_id = ?
        GROUP BY shop_id ORDER BY max(at) DESC LIMIT ? OFFSET ?`,
      call.me,
      limit,
      offset,
    );
    return { businesses: shops.flatMap(({ shop_id }) => findShop(call.db, shop_id) ?? []).map(publicShop) };
  }),
  'stamp/business-stamp-history': forMembers((body, call) => {
    const { limit, offset } = page(body);
    const { id } = requireShop(call.db, body.business_id);
    const stamps = recordsOf(call.db, 'stamp', id)
      .map(record => stampRecord(call, record, call.me))
      .filter(({ current_user_stamp_tick }) => Number(current_user_stamp_tick) > 0);
    return { stamps: stamps.slice(offset, offset + limit) };
  }),
};

export const stampTables = `
CREATE TABLE IF NOT EXISTS stamp_ticks (
  stamp_id TEXT NOT NULL,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  ticks INTEGER NOT NULL,
  at INTEGER NOT NULL,
  PRIMARY KEY (stamp_id, person_id)
);
CREATE TABLE IF NOT EXISTS given_rewards (
  stamp_id TEXT NOT NULL,
  reward_id TEXT NOT NULL,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  at INTEGER NOT NULL,
  PRIMARY KEY (stamp_id, reward_id, person_id)
);
`;
