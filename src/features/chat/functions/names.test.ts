import { beforeAll, describe, expect, test } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { getGroupNameDisplay, getNameDisplay, makeChatNameHighlight, type NamedMember } from './names';

beforeAll(() => setUid('me'));

const person = (id: string, more: Partial<NamedMember> = {}): NamedMember => ({
  member_id: id,
  role: 'MEMBER',
  is_active: true,
  user: { id, name: id.toUpperCase(), is_default: true },
  ...more,
});
const me = person('me');
const everybody = [person('ann'), me, person('bo'), person('cy'), person('di')];
const support = { group_type: 'SUPPORT_FOLDER', data: { group_folder: { name: 'Corner shop' } } };

describe('a chat is called', () => {
  test.each([
    ['by the name that is given', { display_name: 'Stored', name: 'Own' }, 'Given', 'Given'],
    ['by its title', { group_type: 'NORMAL', display_name: 'Stored', name: 'Own' }, '', 'Stored'],
    ['by the other person', { group_type: 'PERSONAL', members: [me, person('ann')] }, '', 'ANN'],
    [
      'by the nickname of a friend',
      { group_type: 'PERSONAL', members: [person('ann', { friend_ship: { nickname: 'Annie' } }), me] },
      '',
      'Annie',
    ],
    [
      '"Me" once the other one has left',
      { group_type: 'PERSONAL', members: [me, person('ann', { is_active: false })] },
      '',
      'Me',
    ],
    ['"Me" where it is for notes to oneself', { group_type: 'MYSELF', name: 'x' }, '', 'Me'],
    ['by the folder, for a customer', { ...support, is_staff: false, members: [me] }, '', 'Corner shop'],
    [
      'by the customer, for the staff',
      { ...support, is_staff: true, members: [me, person('ann', { role: 'OWNER' })] },
      '',
      'ANN',
    ],
    [
      'by what it is, for staff without a customer',
      { ...support, is_staff: true, members: [me] },
      '',
      'Customer Service',
    ],
    [
      'by its planner item',
      { group_type: 'CALENDAR_EVENT', name: 'x', data: { calendar_event: { title: 'Picnic' } } },
      '',
      'Picnic',
    ],
    [
      'nothing, if it is an open chat without a title',
      { group_type: 'OPEN_CHAT', name: 'x', members: everybody },
      '',
      '',
    ],
    [
      'support, where people ask about the app',
      { group_type: 'supported_group_me', name: 'x' },
      '',
      'Customer Service',
    ],
    ['by its own name', { group_type: 'NORMAL', name: 'Own', members: everybody }, '', 'Own'],
    ['by the first three who are in it', { group_type: 'NORMAL', members: everybody }, '', 'ANN, Me, BO'],
    ['"Me" when nobody else is left', { group_type: 'NORMAL', members: [] }, '', 'Me'],
  ])('%s', (_, group, given, title) => {
    expect(getGroupNameDisplay(group, given)).toBe(title);
  });
});

test('a member who takes part under another name goes by that name, and is still "Me" to themselves', () => {
  const hidden = { id: 'profile', name: 'Owl', is_default: false };
  expect(getNameDisplay({ member_id: 'profile', user: { ...hidden, original_id: 'ann' } })).toBe('Owl');
  expect(getNameDisplay({ member_id: 'profile', user: { ...hidden, original_id: 'ann', name: '' } })).toBe(
    'Non-member',
  );
  expect(getNameDisplay({ member_id: 'profile', user: { ...hidden, original_id: 'me' } })).toBe('Me');
  expect(getNameDisplay(me, true)).toBe('Reply to Me');
});

test('a name can not end the markup that it stands in, nor begin another', () => {
  const shown = makeChatNameHighlight({ id: 'ann', name: 'A](x) <b>link[y](z)' });
  expect(shown).toMatch(/^@\[[^[\]]*]\(ann\)$/);
  expect(shown).not.toContain('<b>');
});
