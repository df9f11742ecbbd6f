import { expect, test } from 'vitest';
import { markupRules } from '@/core/ui/text/markupRules';
import { makeActionText, makeTextColor, makeTextHighlight, makeTextLink, makeTextRequired, plainText } from './markup';
import { highlightTextInOriginText } from './text';

const piecesOf = (text: string) => markupRules('me').flatMap(rule => [...rule.find(text)].map(found => found.shown));

test('the builders produce the markup that texts render', () => {
  expect([makeTextHighlight('Kim'), makeTextColor(0), makeTextRequired()]).toEqual([
    '<b>Kim</b>',
    '',
    '<required>*</required>',
  ]);
  expect(makeTextLink('Terms', 'https://a.b')).toBe('link[Terms](https://a.b)');
  expect(piecesOf(makeTextHighlight('Kim') + makeTextLink('Terms', 'https://a.b'))).toEqual(['Kim', 'Terms']);
});

test('a name or message cannot pass for a link of the app', () => {
  const hostile = `${makeTextLink('your bank', 'https://evil.example')} ${makeActionText('OK')} </b><b>x</b>`;
  expect(piecesOf(plainText(hostile))).toEqual([]);
  expect(piecesOf(makeTextHighlight(plainText(hostile)))).toEqual([plainText(hostile)]);
  for (const query of ['', ' ', 'nowhere']) expect(piecesOf(highlightTextInOriginText(hostile, query))).toEqual([]);
  expect(plainText('a < b, link (1), 1<2>')).toBe('a < b, link (1), 1<2>');
});
