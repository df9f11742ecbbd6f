/*
 * Checks lists of friends and contacts: their order, search, names, menus and the actions offered.
 * The own phone, language and user id are set once while the module loads, and the cases share
 * them. Some tables call the tested functions while they are built, before a test runs, so this
 * setup has to stay at the top: in a `beforeAll` it would come too late.
 */
import { expect, test } from 'vitest';
import { registerOwnPhone } from '@/core/i18n/ownPhone';
import { saveLanguage } from '@/core/storage/settings';
import { setUid } from '@/core/storage/signInKeys';
import { isNormalUser, isNotNormal } from '@/features/people/functions/normalUser';
import { getFirstCharacter } from '@/features/people/functions/searchName';
import { getFriendshipName, getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { getUserAvatar } from '../components/getUserAvatar';
import { canBeAsked } from './canBeAsked';
import { findFriends } from './findFriends';
import { friendRows, haveBirthday } from './friendResults';
import { getDateOfBirthStr } from './getDateOfBirthStr';
import { getAvatarActionList, getMyUserMenuList, getUserMenuList } from './personMenus';
import { addToBook, findContacts, getContactName, knownPeople, strangersIn } from './phoneContacts';
import { getProfileActions } from './profileActions';
import { sortContactListByType, sortFriendsListByType } from './sortPeople';

registerOwnPhone(() => '821099990000');
saveLanguage('en');
setUid('me');

/**
 * `more` is spread last, so a `user` in it replaces the default one whole, as it does for
 * `captain`.
 */
const friend = (name: string, more: object = {}) => ({ id: name, user: { id: name, name }, ...more });
const idsOf = (list: readonly { id: string }[]) => list.map(({ id }) => id);

// É and e share rank 1 and Z has rank 2, so the first two stay as they came. The collator ignores
// punctuation, so "(" equals the empty start value and keeps rank 0.
test.each([
  ['accents don’t matter, and one letter keeps its order', ['Zoe', 'Émile', 'ebony'], ['Émile', 'ebony', 'Zoe']],
  ['Latin letters come before Korean ones', ['하나', 'Bo', '가영', 'an'], ['an', 'Bo', '가영', '하나']],
  ['punctuation comes first', ['Ann', '(Bo)', '_Cy'], ['(Bo)', '_Cy', 'Ann']],
])('by name: %s', (_, names, sorted) => {
  const friends = names.map(name => friend(name));
  expect(idsOf(sortFriendsListByType('NAME', friends))).toEqual(sorted);
  expect(
    sortContactListByType(
      'NAME',
      friends.map(({ user }) => user),
    ).map(({ name }) => name),
  ).toEqual(sorted);
});

// Without `created_at`, the beginning counts as Infinity. The sort takes the negated time, so
// -Infinity comes first.
test('the newest friendship comes first, and one that has only just begun before it', () => {
  const since = (created_at?: string) => ({ friendship: { created_at } });
  const friends = [
    friend('old', since('2024-01-01 10:00:00')),
    friend('new', since('2026-01-01 10:00:00')),
    friend('now', since()),
  ];
  expect(idsOf(sortFriendsListByType('DATE', friends))).toEqual(['now', 'new', 'old']);
});

// Labels are joined by "_" and looked for as part of that text: 'FAMILY' is in 'FAMILY_COMPANY'
// but not in 'COMPANY'. 'FRIEND' skips the filter, so even `d`, without a friendship, stays.
test('a label narrows the list, and somebody without labels has none', () => {
  const labelled = (name: string, relationship?: string) => friend(name, { friendship: { relationship } });
  const friends = [labelled('a', 'FAMILY_COMPANY'), labelled('b', 'COMPANY'), labelled('c'), friend('d')];
  expect(idsOf(friendRows(friends, 'FAMILY', 'NAME'))).toEqual(['a']);
  expect(idsOf(friendRows(friends, 'FRIEND', 'NAME'))).toEqual(['a', 'b', 'c', 'd']);
});

const captain = friend('Émile', {
  user: { id: 'e', name: 'Émile', nick_name: 'Captain', phone: '821012345678' },
  friendship: { nickname: 'Captain' },
});
// The result must equal `[captain]`, so a case also fails if Zoe is found.
test.each([
  ['the nickname', 'capt'],
  ['their own name', 'emi'],
  ['the national number', '010 1234'],
  ['the international number', '+82-10'],
])('a friend is found by %s', (_, typed) =>
  expect(findFriends([friend('Zoe', { phone: '84912345678' }), captain], typed)).toEqual([captain]),
);

// A number stays as saved if it is short and not valid with the dial code, such as 112 with +49.
// 22158 is valid with +290, so it gets the code. Spaces are removed first, which makes 116117 of
// '116 117'.
test.each([
  ['an emergency number', '112', '+49', '112'],
  ['a service number', '116 117', '+49', '116117'],
  ['a whole number in a small country', '22158', '+290', '+29022158'],
])('%s of the contact book is stored as it rings', (_, number, dialCode, phone) => {
  const book = new Map();
  addToBook(book, { phoneNumbers: [{ label: '', number }] }, dialCode);
  expect([...book.keys()]).toEqual([phone]);
});

// '010 1234' is also looked for as 101234, without its national zero, and that occurs in
// +821012345678.
test.each(['mum', '010 1234', '+8210'])('"%s" finds an entry of the contact book', typed => {
  const mum = { name: 'Mum', phone: '+821012345678' };
  expect(findContacts([{ name: 'Ann', phone: '+84912345678' }, mum], typed)).toEqual([mum]);
});

// `entry` is spread over an empty name, which is passed over like a missing one.
test.each([
  ['in the contact book', { name: 'Mum', user: { id: 'u', name: 'Mina' } }, 'Mum'],
  ['of the account', { user: { id: 'u', name: 'Mina' } }, 'Mina'],
  ['that is missing: the number stands for it', {}, '010-1234-5678'],
])('an entry goes by the name %s', (_, entry, name) =>
  expect(getContactName({ name: '', phone: '+821012345678', ...entry })).toBe(name),
);

// Both numbers have six digits, so length can't tell them apart; being valid with the dial code
// does.
test.each([
  ['a service number stays as it is saved', '+49', '116117', '116117'],
  ['a whole number of Andorra, which is as short, gets its code', '+376', '312345', '+376312345'],
])('in the contact book, %s', (_, dialCode, number, phone) => {
  const book = new Map();
  addToBook(book, { phoneNumbers: [{ label: '', number }] }, dialCode);
  expect([...book.keys()]).toEqual([phone]);
});

test('whoever has only just been asked leaves the contact book', () => {
  const [mum, ann] = ['mum', 'ann'].map((id, i) => ({ name: id, phone: `+8210${i}`, user: { id, name: id } }));
  // An empty `user_id` gives way to `id`, so mum is known as 'mum'. Her record has no phone, and
  // empty numbers are left out of the known ones, so only the id can match.
  expect(strangersIn([mum!, ann!], knownPeople([{ id: 'mum', user_id: '' }], '+82'))).toEqual([ann]);
});

test('a birthday comes every year, on 29 February only in some', () => {
  const born = ['1990-02-28', '2004-02-29', '2004-03-01'].map(birthday => friend(birthday, { birthday }));
  // Months count from 0, so this is 28 February. Only month and day are compared: somebody born on
  // 29 February isn't listed in 2026, and a missing birthday matches no day.
  expect(idsOf(haveBirthday([...born, friend('unknown')], new Date(2026, 1, 28)))).toEqual(['1990-02-28']);
  expect(idsOf(haveBirthday(born, new Date(2028, 1, 29)))).toEqual(['2004-02-29']);
});

// '7eleven' and '123' both begin with a digit, but only the first is listed under it. The letters
// after the emoji don't count.
test.each([
  ['anh', 'A'],
  ['7eleven', '7'],
  ['123', '#'],
  ['', '#'],
  ['민아', '민'],
  ['😀 anna', '#'],
])('"%s" stands under %s', (name, letter) => expect(getFirstCharacter(name)).toBe(letter));

/**
 * All the names are set and differ, so a result shows which one won.
 */
const known = { id: 'u', name: 'Minji', contact_name: 'Minji (ex)', nick_name: 'Sleepy', acc_type: 'normal' };
test.each([
  ['the nickname of the friendship', getUserDisplayName(known, 'Captain'), 'Captain'],
  ['the stored nickname', getUserDisplayName(known), 'Sleepy'],
  ['the name in the phone book', getUserDisplayName({ ...known, nick_name: '' }), 'Minji (ex)'],
  ['the name of somebody who hides behind it', getUserDisplayName({ ...known, is_default: false }, 'Captain'), 'Minji'],
  ['nobody in particular', getFriendshipName(undefined), 'Unknown name'],
  ['a guest without a name', getUserDisplayName({ id: 'u', acc_type: 'anonymous' }), 'Non-member'],
  ['a deleted account', getUserDisplayName({ id: 'u', acc_type: 'normal' }), 'Deleted User'],
  ['oneself', getUserDisplayName({ ...known, original_id: 'me' }), 'Minji'],
  ['oneself in a chat', getUserDisplayName({ ...known, original_id: 'me' }, null, false), 'Me'],
])('a person is called by %s', (_, name, expected) => expect(name).toBe(expected));

// Only the last part of the address is compared, so the cases don't depend on where pictures are
// kept.
test.each([
  ['their own', { avatar: 'a.jpg', action_from: 'app' }, 'a.jpg'],
  ['their own, stored as a record', { avatar: { url: 'a.jpg' } }, 'a.jpg'],
  ['that of a till, where anybody may stand', { avatar: 'a.jpg', action_from: 'pos' }, 'pos.png'],
  ['that of a tablet', { avatar: 'a.jpg', action_from: 'tablet' }, 'tablet.png'],
  ['none', undefined, ''],
])('a person’s picture is %s', (_, user, file) => expect(String(getUserAvatar(user)).split('/').at(-1)).toBe(file));

// The two functions aren't opposites: a guest gives `true` for both.
test.each([
  ['an account', known, true, false],
  ['a guest', { ...known, acc_type: 'anonymous' }, true, true],
  ['a deleted account', { ...known, name: '' }, false, true],
  ['nobody', null, false, true],
])('%s is there, or is no normal account', (_, user, isThere, isOther) =>
  expect([isNormalUser(user), isNotNormal(user)]).toEqual([isThere, isOther]),
);

// Menu entries become "id name", so a changed id fails as well as a changed text or order.
test.each([
  ['a birthday', [getDateOfBirthStr('1990-02-28')], ['02/28/1990']],
  ['a birthday that nobody knows', [getDateOfBirthStr(''), getDateOfBirthStr()], ['No Information', 'No Information']],
  ['a new picture', getAvatarActionList(), ['0 Choose from gallery', '1 Take photo']],
  ['somebody else', getUserMenuList(), ['0 Report', '1 Block']],
  ['others', getMyUserMenuList(), ['2 Blocked list']],
])('what is said about %s', (_, said, texts) =>
  expect(said.map(one => (typeof one === 'string' ? one : `${one.id} ${one.name}`))).toEqual(texts),
);

const member = (original_id: string, more: object = {}) => ({ user: { original_id }, ...more });
// A suggestion still counts as a stranger, while `friend_ship` is enough to rule out a friend
// without a `profile`.
test.each([
  ['a stranger', member('u'), true],
  ['somebody suggested', member('u', { profile: { type: 'SUGGEST' } }), true],
  ['a friend whose profile isn’t stored', member('u', { friend_ship: { relationship: 'FRIEND' } }), false],
  ['somebody blocked', member('u', { profile: { type: 'BLOCK' } }), false],
  ['the person', member('me'), false],
  ['somebody under another name', { user: { original_id: 'u', is_default: false } }, false],
])('a chat offers to befriend %s: %#', (_, person, isOffered) => expect(canBeAsked(person)).toBe(isOffered));

const knocks = { settings: { accept_knock_notification: true } };
// The blocked profile allows knocks, so only its type can rule out KNOCK. `toEqual` also fixes the
// order of the actions.
test.each([
  ['a friend', { type: 'FRIEND', ...knocks }, ['SEND_MESSAGE', 'PHONE_CALL', 'GIFT', 'BUSINESS_CARD']],
  ['a stranger who allows knocks', { type: '', ...knocks }, ['KNOCK', 'BUSINESS_CARD']],
  ['a stranger who doesn’t', { type: null }, ['BUSINESS_CARD']],
  ['somebody blocked', { type: 'BLOCK', ...knocks }, ['BUSINESS_CARD']],
])('what can be done with %s', (_, profile, actions) => expect(getProfileActions(profile)).toEqual(actions));
