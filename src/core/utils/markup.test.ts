import { expect, test } from 'vitest';
import type { MarkupText } from '@/core/i18n/format';
import i18n from '@/core/i18n/i18n';
import { markupRules } from '@/core/ui/text/markupRules';
import {
  makeActionText,
  makeTextColor,
  makeTextHighlight,
  makeTextLink,
  makeTextRequired,
  markup,
  plainText,
} from './markup';
import { highlightTextInOriginText } from './text';

const piecesOf = (text: string) => markupRules('me').flatMap(rule => [...rule.find(text)].map(found => found.shown));

test('the builders produce the markup that texts render', () => {
  expect([makeTextHighlight(markup`Kim`), makeTextColor(0), makeTextRequired()]).toEqual([
    '<b>Kim</b>',
    '',
    '<required>*</required>',
  ]);
  expect(makeTextLink(markup`Terms`, 'https://a.b')).toBe('link[Terms](https://a.b)');
  expect(piecesOf(makeTextHighlight(markup`Kim`) + makeTextLink(markup`Terms`, 'https://a.b'))).toEqual([
    'Kim',
    'Terms',
  ]);
});

test('a name or message cannot pass for a link of the app', () => {
  const link = makeTextLink(markup`your bank`, 'https://evil.example');
  const hostile = `${link} ${makeActionText(markup`OK`)} </b><b>x</b> @[Kim](7) @VemoChat (7)`;
  expect(piecesOf(plainText(hostile))).toEqual([]);
  expect(piecesOf(makeTextHighlight(plainText(hostile)))).toEqual([plainText(hostile)]);
  for (const query of ['', ' ', 'nowhere']) expect(piecesOf(highlightTextInOriginText(hostile, query))).toEqual([]);
  expect(plainText('a < b, link (1), 1<2>, kim@example.com')).toBe('a < b, link (1), 1<2>, kim@example.com');
});

test('the types refuse markup that may hold what a person has written', () => {
  const name: string = 'Kim';
  const greeting = i18n.t('title_profile_visit_count_today');
  const drawn = (text: MarkupText) => text;
  drawn(greeting.format(makeTextHighlight(plainText(name))));
  // @ts-expect-error -- as it was typed
  drawn(name);
  // @ts-expect-error -- within a text of ours
  drawn(greeting.format(name));
  // @ts-expect-error -- within markup
  drawn(markup`<b>${name}</b>`);
  // @ts-expect-error -- in a highlight
  drawn(makeTextHighlight(name));
  // @ts-expect-error -- looked up like a text of ours
  drawn(i18n.t(name));
});
