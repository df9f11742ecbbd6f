import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { OtpSentAnswer, SaltedStepAnswer } from './answers/account';
import { AddressAnswer } from './answers/addresses';
import { AlbumAnswer, AlbumRecord, NewAlbumMediaAnswer } from './answers/albums';
import { SettlementAccount } from './answers/bankAccounts';
import { FolderRecord } from './answers/folders';
import { GroupListAnswer, GroupRecord } from './answers/groups';
import { MapEvent, MapPostLikeAnswer } from './answers/map';
import { MessageListAnswer, MessageRecord } from './answers/messages';
import { NotificationBadgeAnswer, NotificationListAnswer, NotificationRecord } from './answers/notifications';
import { FoundHoliday } from './answers/planner';
import { PostRecord } from './answers/posts';
import { BusinessEventModel } from './answers/products';
import { ProfileRecord } from './answers/profiles';
import { ReviewModel } from './answers/reviews';
import { VoucherModel } from './answers/vouchers';
import {
  decode,
  flag,
  hasGaps,
  id,
  label,
  list,
  localTime,
  mark,
  number,
  record,
  serial,
  text,
  time,
  token,
  tryDecode,
  version,
  type Shape,
} from './shapes';

beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => {}));

test.each<[string, Shape, unknown, unknown]>([
  ['an id as a number', id, 15, '15'],
  ['an empty id', id, '', undefined],
  ['an id that finds something in every object', id, 'constructor', undefined],
  ['a number as text', number, '1.5', 1.5],
  ['blanks are not the number 0', number, ' ', undefined],
  ['the number of a scheduled message', serial, -3, -3],
  ['half a message number', serial, 1.5, undefined],
  ['a flag as a number', flag, 0, false],
  ['a flag as text', flag, 'True', true],
  ['a time in seconds', time, 1_714_564_800, '2024-05-01T12:00:00.000Z'],
  ['a time in milliseconds', time, 1_714_564_800_000, '2024-05-01T12:00:00.000Z'],
  ['0 for no time', time, 0, null],
  ['an instant without a zone is in UTC', time, '2024-05-01 12:00', '2024-05-01T12:00Z'],
  ['so are its microseconds', time, '2024-05-01 12:00:00.123456', '2024-05-01T12:00:00.123456Z'],
  ['an instant of another zone', time, '2024-05-01T12:00:00+09:00', '2024-05-01T12:00:00+09:00'],
  ['a day is no instant', time, '2024-05-01', '2024-05-01'],
  ['a time on the clocks of a place', localTime, '2024-05-01 12:00', '2024-05-01 12:00'],
  ['a mark as a number', mark, 1_714_564_800_000, 1_714_564_800_000],
  ['a mark goes back as it came', mark, '2024-05-01 12:00:00.123456', '2024-05-01 12:00:00.123456'],
  ['a version in seconds keeps its unit', version, 1_714_564_800, 1_714_564_800],
  ['a version as a date', version, '2024-05-01T12:00:00Z', 1_714_564_800_000],
  ['a long name is not cut inside an emoji', label, `${'a'.repeat(999)}😀`, 'a'.repeat(999)],
  ['a long message stays whole', text, 'a'.repeat(200_000), 'a'.repeat(200_000)],
  ['a token that no header can carry', token, 'one\ntwo', undefined],
])('forms: %s', (_, shape, sent, decoded) => {
  expect(tryDecode(shape, sent)).toBe(decoded);
});

test('a bad field becomes absent, null and unknown fields stay, and a bad record is dropped alone', () => {
  const people = list(record({ id }, { name: text, avatar: text }));
  const decoded = decode(people, [{ name: 'No id' }, { id: 1, name: 7, avatar: null, more: { a: [1] } }]);
  expect(decoded).toStrictEqual([{ id: '1', avatar: null, more: { a: [1] } }]);
  expect(hasGaps(decoded)).toBe(true);
});

test('an unknown field that is too deep to store is dropped alone', () => {
  const deep: unknown = JSON.parse('['.repeat(20_000) + ']'.repeat(20_000));
  expect(Object.keys(decode(record({ id }), { id: 'a', deep }))).toEqual(['id']);
});

test('an answer that can’t be read fails its call', () => {
  for (const answer of ['OK', [], { name: 'No id' }]) {
    expect(() => decode(GroupRecord, answer)).toThrow(expect.objectContaining({ reason: 'unreadable' }));
  }
});

test('a list of changes that is null, or one of photos still to add that is missing, has no entries', () => {
  for (const none of [{ medias: null }, {}, undefined, 'Success']) {
    expect(decode(NewAlbumMediaAnswer, none)).toEqual({ medias: [] });
  }
  expect(() => decode(NewAlbumMediaAnswer, [{ url: 'a.jpg' }])).toThrow();
  const answer = { groups: null, delete_group_ids: [5], last_updated_at: '2024-05-01T12:00:00Z' };
  expect(decode(GroupListAnswer, answer)).toEqual({ ...answer, groups: [], delete_group_ids: ['5'] });
});

const message = (type: string, content: object) => ({
  id: 'm',
  group_id: 'g',
  message_id: 1,
  creator_id: 'bo',
  type,
  content,
});

test.each<[string, Shape, unknown]>([
  ['a profile with nothing but its id', ProfileRecord, { id: 'bo', total_follower: 2 }],
  ['relationship labels', ProfileRecord, { id: 'bo', friendship: { relationship: 'FAMILY_COMPANY' } }],
  ['a long link', ProfileRecord, { id: 'bo', shopping_mall: { value: `https://shop.example/${'a'.repeat(2000)}` } }],
  ['an anonymous member', GroupRecord, { id: 'g', members: [{ id: 'g_mask', member_id: '', profile_id: 'mask' }] }],
  ['working hours to show', GroupRecord, { id: 'g', settings: { working_times: [{ display_start_time: '09:00' }] } }],
  ['a folder’s member', FolderRecord, { id: 'f', members: [{ member_id: 'bo', role: 'OWNER' }] }],
  ['a folder that never expires', FolderRecord, { id: 'f', expired_at: '9999-12-31T23:59:59Z' }],
  ['an album without its photos', AlbumRecord, { id: 'a', group_id: 'g', name: 'Lake' }],
  ['a long verify code', SaltedStepAnswer, { salt: 'salt', verify_code: 'a'.repeat(2000) }],
  ['a code’s id that goes back', OtpSentAnswer, { otp: { id: 15 } }],
  ['a renamed album', AlbumAnswer, { album: { id: 'a', name: 'Lake' } }],
  ['an address whose id goes back', AddressAnswer, { address: { id: 15, full_name: 'Bo' } }],
  ['a bank account whose id goes back', SettlementAccount, { id: 15, account_holder: 'Bo' }],
  ['a voucher’s first day in its shop', VoucherModel, { id: 'v', start_time: '2024-05-01 00:00' }],
  ['a promotion on its shop’s clocks', BusinessEventModel, { id: 'e', end_time: '2024-05-01 23:59' }],
  ['a market on the map', MapEvent, { id: 'e', from_date: '2024-05-01 08:00' }],
  ['a found holiday', FoundHoliday, { id: 'h', from_date: '2024-05-01 00:00' }],
  ['a file that goes back', MessageRecord, message('MEDIA', { files: [{ id: 15, url: 'lake.jpg' }], quoteId: 3 })],
  ['a vote', MessageRecord, message('POLL', { event_id: 'v', polls: [{ title: 'When?', options: [{ text: '7' }] }] })],
  ['a type of a newer server', MessageRecord, message('GAME', { data: { members: [{ score: 1 }], message: 7 } })],
])('what the protocol allows arrives unchanged: %s', (_, shape, sent) => {
  expect(decode(shape, sent)).toEqual(sent);
});

test('who has written something is told by their record, too', () => {
  const sent = { ...message('TEXT', {}), creator_id: undefined, creator: { id: 'bo', name: 'Bo' } };
  expect(decode(MessageRecord, sent).creator_id).toBe('bo');
  expect(decode(GroupRecord, { id: 'g', latest_message: sent }).latest_message?.creator_id).toBe('bo');
  expect(decode(PostRecord, { id: 'p', creator: { id: 'bo' } }).creator_id).toBe('bo');
});

test('a member without an id is named after the chat and the person', () => {
  const members = [{ member_id: 'bo' }, { profile_id: 'mask' }, { id: 'own', member_id: 'cy' }];
  const { members: decoded } = decode(GroupRecord, { id: 'g', members });
  expect(decoded?.map(({ id }) => id)).toEqual(['g_bo', 'g_mask', 'own']);
});

test('a liked map post, which may come whole, and a review keep their time', () => {
  const sent = { created_at: '2024-05-01 12:00' };
  const kept = { created_at: '2024-05-01T12:00Z' };
  expect(decode(MapPostLikeAnswer, { post: { is_like: true, ...sent } }).post).toEqual({ is_like: true, ...kept });
  expect(decode(ReviewModel, { id: 'r', ...sent })).toEqual({ id: 'r', ...kept });
});

test('a received message names no file of this device', () => {
  const own = 'file:///data/app/chats.db';
  const files = [{ url: own }, { url: 'content://media/7' }, { url: 'a.jpg', uri: own, cropUri: own, localPath: own }];
  expect(decode(MessageRecord, message('MEDIA', { files })).content).toEqual({ files: [{ url: 'a.jpg' }] });
});

test.each([
  ['http://10.0.0.2:8080/open_chat/g1?a=1', 'https://links.example/open_chat/g1?a=1'],
  ['https://short.example/aB3', 'https://short.example/aB3'],
  ['no address', 'no address'],
])('where the build names an address for links, people share %s as %s', (share_link, shared) => {
  vi.stubEnv('EXPO_PUBLIC_APP_LINK_URL', 'https://links.example/');
  onTestFinished(() => void vi.unstubAllEnvs());
  expect(decode(FolderRecord, { id: 'f1', share_link })).toEqual({ id: 'f1', share_link: shared });
});

test('a device whose clock is years behind still gets marks, versions and dates', () => {
  vi.useFakeTimers({ now: Date.UTC(2010, 0) });
  onTestFinished(() => void vi.useRealTimers());
  const at = '2024-05-01T12:00:00.000Z';
  const changes = { messages: [{ ...message('TEXT', {}), updated_at: Date.parse(at) }], last_updated_at: at };
  expect(decode(MessageListAnswer, changes)).toEqual(changes);
  expect(decode(NotificationRecord, { id: 'n', created_at: at }).created_at).toBe(at);
});

test('the newest notification’s time is a mark that goes back as it came, and is shown as an instant', () => {
  const messages = [{ id: 'new', created_at: '2024-05-01 12:00:00.123456' }, { id: 'old' }];
  expect(decode(NotificationListAnswer, { messages })).toMatchObject({
    latest_date: '2024-05-01 12:00:00.123456',
    messages: [{ created_at: '2024-05-01T12:00:00.123456Z' }, { id: 'old' }],
  });
  expect(decode(NotificationBadgeAnswer, {}), 'none is unseen').toEqual({ total_unseen: 0 });
});
