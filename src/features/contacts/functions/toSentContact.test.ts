import { expect, test } from 'vitest';
import { toSentContact } from './toSentContact';

const asSent = (picked: object) => JSON.parse(JSON.stringify(toSentContact(picked)));

test('a friend’s profile carries name, picture and number, and nothing else', () => {
  const user = { id: 'u', name: 'Minji', avatar: 'minji.png', phone: '821012345678' };
  const friend = {
    id: 'u',
    birthday: '1990-01-01',
    bank_account_number: '110-123',
    friendship: { nickname: 'Sleepy' },
    user: { ...user, nick_name: 'Sleepy', contact_name: 'Minji (ex)', country: 'ko' },
  };
  expect(asSent(friend)).toEqual({ id: 'u', user });
});

test.each(['content://com.android.contacts/1/photo', 'file:///data/1.jpg', '/storage/1.jpg', 'blob:http://a/1'])(
  'a phone-book entry leaves its account and its picture at %s behind',
  avatar => {
    const entry = { name: 'Rose', phone: '+61491570313' };
    expect(asSent({ ...entry, avatar, firstCharacter: 'R', user: { id: 'u' } })).toEqual(entry);
  },
);
