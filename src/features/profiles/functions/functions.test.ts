import { expect, test } from 'vitest';
import { offeredLanguages } from '@/core/i18n/languageRows';
import { LanguageResources } from '@/core/i18n/tables';
import { getChatOptionActions, type ChatOptionContext } from './chatOptionActions';
import { placesOnPage } from './placesOnPage';
import { putBack } from './putBack';
import { getRelationshipLabel } from './relationshipLabel';

test.each([
  ['no labels', null, undefined],
  ['a friend like any other', 'FRIEND', undefined],
  ['family', 'FAMILY', 'title_profile_relationship_home'],
  ['work, which is no longer offered', 'WORK', 'title_profile_relationship_work'],
  ['two labels', 'FAMILY_COLLEAGUE', 'title_profile_relationship_muti'],
])('the text for %s', (_, relationship, label) => {
  expect(getRelationshipLabel(relationship)).toBe(label);
});

test.each(offeredLanguages())('a friend with two labels is called neither, in "%s"', async language => {
  const { title_profile_relationship_muti: both = '', ...texts } = await LanguageResources[language]!();
  const { title_profile_relationship_home: family, title_profile_relationship_colleague: colleague } = texts;
  for (const label of [family, colleague])
    expect(label && both.toLowerCase().includes(label.toLowerCase())).toBeFalsy();
});

test.each([
  ['in its old place', ['a', 'c'], ['a', 'b', 'c']],
  ['at the top, if what stood above is gone too', ['c'], ['b', 'c']],
  ['below what has come in above since', ['new', 'a', 'c'], ['new', 'a', 'b', 'c']],
  ['once', ['a', 'b'], ['a', 'b']],
])('a message that could not be deleted is back %s', (_, now, after) => {
  expect(putBack(now, 'b', ['a', 'b', 'c'])).toEqual(after);
});

test.each([
  [1, 45, 20, false],
  [3, 45, 5, true],
  [2, 40, 20, true],
  [2, 7, 0, true],
])('page %i of %i suggestions holds %i', (page, total, count, isLast) => {
  const places = placesOnPage(page, 20, total);
  expect([places.items.length, places.isLast]).toEqual([count, isLast]);
});

test.each<[string, ChatOptionContext, string]>([
  ['a blocked person, whatever else holds', { profileType: 'BLOCK', isAdmin: true, groupType: 'NORMAL' }, 'PROFILE'],
  ['a member, to an admin', { groupType: 'NORMAL', isAdmin: true }, 'REMOVE PERMISSIONS CHAT'],
  ['a member, to the others', { groupType: 'NORMAL' }, 'CHAT'],
  ['a member of an open chat, to an admin', { groupType: 'OPEN_CHAT', isAdmin: true }, ''],
  ['a member of an open chat, to its owner', { groupType: 'OPEN_CHAT', ownsOpenChat: true }, 'SPAM'],
  ['one marked as spam', { groupType: 'OPEN_CHAT', ownsOpenChat: true, isIsolated: true }, 'NOT_SPAM'],
  ['a friend in a personal chat', { groupType: 'PERSONAL', profileType: 'FRIEND' }, 'CALL'],
  ['a stranger in a personal chat', { groupType: 'PERSONAL' }, 'ADD_FRIEND'],
  ['oneself', { groupType: 'PERSONAL', isMe: true }, ''],
  ['a contact without an account', { isProfile: true, profileType: 'DRAFT_PROFILE' }, 'CHAT CALL INVITE'],
  ["a friend's profile", { isProfile: true, profileType: 'FRIEND' }, 'CHAT CALL'],
])('what is offered about %s', (_, context, actions) => {
  expect(getChatOptionActions(context).join(' ')).toBe(actions);
});
