import { expect, onTestFinished, test, vi } from 'vitest';
import { deepLinks } from '@/core/platform/deepLinks';
import { plainText } from '@/core/utils/markup';
import { cutText, LONGEST_CUT, type TextPart } from './cutText';
import { linkRule } from './linkRules';
import { markHits } from './markHits';
import { markupRules, mayHoldMarkup, type MarkupRule } from './markupRules';
import { isPageAddress, openPiece } from './openPiece';

vi.hoisted(() => vi.stubEnv('EXPO_PUBLIC_APP_LINK_URL', 'https://links.example'));

const rules = markupRules('Me');

/** Plain runs as strings, pieces as [type, shown, address]. */
const told = (parts: TextPart[]): unknown[] =>
  parts.map(part =>
    typeof part === 'string'
      ? part
      : [
          part.type,
          part.shown.every(inner => typeof inner === 'string') ? part.shown.join('') : told(part.shown),
          part.address,
        ],
  );
const cut = (text: string) => told(cutText(text, rules));

test.each([
  [
    'highlights',
    'Hi <b>Ann</b>, <color>3</color> tasks',
    ['Hi ', ['Name', 'Ann', 'Ann'], ', ', ['Color', '3', '3'], ' tasks'],
  ],
  ['a tag cannot span a line break', '<b>one\ntwo</b>', ['<b>one\ntwo</b>']],
  ['an empty tag is a piece without text', '<b></b>', [['Name', '', '']]],
  ['the nearest end closes a tag', '<b>a<b>c</b>', [['Name', 'a<b>c', 'a<b>c']]],
  ['the own name in the history of a chat', '[@[Me](12)]', [['UserChatHistory', 'Me', '12']]],
  ["another person's name there", '[@[Ann](12)]', [['UserChatHistory', '[Ann]', '12']]],
  [
    'two people in one bracket',
    '[@[Ann](12), @[Bob](13)]',
    ['[', ['User', 'Ann', '12'], ', ', ['User', 'Bob', '13'], ']'],
  ],
  ['a person without a name', '@[](7)', [['User', '', '7']]],
  ['the longest name that fits', '@[Ann](7) x](8)', [['User', 'Ann](7) x', '8']]],
  ['a local number can be dialled', 'Call 0101234567!', ['Call ', ['LocalPhone', '0101234567', '0101234567'], '!']],
  ['a number that is too short', '010123456', ['010123456']],
  ['a number within a word', 'x0101234567', ['x0101234567']],
  ['a link', 'see link[Terms](terms-page)', ['see ', ['CustomLink', 'Terms', 'terms-page']]],
  ['a tagged person', 'Meet @Ann Lee (42) today', ['Meet ', ['CustomUser', '@Ann Lee', '@Ann Lee (42)'], ' today']],
  ['a name in any script', '@김하나(7)', [['CustomUser', '@김하나', '@김하나(7)']]],
  ['no mention with a hyphen', '@Ann-Lee(42)', ['@Ann-Lee(42)']],
  ['an earlier rule wins', '<b>0101234567</b>', [['Name', '0101234567', '0101234567']]],
  ['markup within a piece is text', '<b>a <red>b</red></b>', [['Name', 'a <red>b</red>', 'a <red>b</red>']]],
  [
    'a search hit around a number',
    '<background>0101234567</background>',
    [['MessageHighlight', [['LocalPhone', '0101234567', '0101234567']], '0101234567']],
  ],
])('markup: %s', (_, text, parts) => {
  expect(cut(text)).toEqual(parts);
  // A text for which `mayHoldMarkup` is false is rendered without parsing.
  if (parts.some(part => typeof part !== 'string')) expect(mayHoldMarkup(text)).toBe(true);
});

test('addresses that people have typed are found and shortened', () => {
  const found = told(
    cutText('www.example.com/ or ann@example.com', [linkRule({ url: true, email: true, stripPrefix: true })]),
  );
  expect(found).toEqual([
    ['url', 'example.com', 'http://www.example.com/'],
    ' or ',
    ['url', 'ann@example.com', 'mailto:ann@example.com'],
  ]);
});

test.each(['https://example.com/@kim', 'https://example.com/link[1]/x'])(
  'a link in a person’s text opens what was written: %s',
  address => {
    const text = plainText(`${address} (watch)`);
    expect(text).not.toContain(address);
    const found = told(cutText(text, [linkRule({ url: true, email: false, stripPrefix: true }), ...rules]));
    expect(found).toEqual([['url', address.replace('https://', ''), address], ' (watch)']);
  },
);

test('a search highlights what is read, within links and across their ends', () => {
  const parts = cutText('See example.com/pancakes. See more', [
    linkRule({ url: true, email: false, stripPrefix: true }),
  ]);
  const highlighted = (text: string) => ['MessageHighlight', text, text];
  const address = 'http://example.com/pancakes';
  expect(told(markHits(parts, /see exam|cakes\./gi))).toEqual([
    highlighted('See '),
    ['url', [highlighted('exam'), 'ple.com/pan', highlighted('cakes')], address],
    highlighted('.'),
    ' See more',
  ]);
});

test('of a text of 100,000 characters only the beginning is searched, and none of it is lost', () => {
  const searched: number[] = [];
  const watcher: MarkupRule = {
    type: 'watcher',
    find(text) {
      searched.push(text.length);
      return [];
    },
  };
  const unit = '<b>x</b> @a(😀';
  const text = unit.repeat(100_000 / unit.length);
  const parts = cutText(text, [watcher, ...rules]);

  expect(Math.max(...searched)).toBeLessThanOrEqual(LONGEST_CUT);
  expect(told(parts)[0]).toEqual(['Name', 'x', 'x']);
  expect(parts.map(part => (typeof part === 'string' ? part : part.text)).join('')).toBe(text);
});

test('an address that crosses the search limit does not become a truncated link', () => {
  const text = `${'word '.repeat(LONGEST_CUT / 5 - 3)}www.example.com.au/page`;
  expect(cutText(text, [linkRule({ url: true, email: false, stripPrefix: true })])).toEqual([text]);
});

test.each([
  ['https://example.com', true],
  ['terms-page', true],
  ['javascript:alert(1)', false],
  [' java\nscript:alert(1)', false],
  ['JaVaScRiPt:alert(1)', false],
  ['intent://x', false],
  ['file:///data', false],
  ['data:text/html,x', false],
])('a link hidden behind a title: %s', (address, isOpened) => {
  expect(isPageAddress(address)).toBe(isOpened);
});

test('behind a title, too, a place in the app opens in place', () => {
  const opened = vi.fn();
  onTestFinished(deepLinks.onOpen(opened));
  const url = 'https://links.example/chat/7';
  const [link] = cutText(`link[Our chat](${url})`, rules);
  if (typeof link === 'object') openPiece(link);
  expect(opened).toHaveBeenCalledWith({ parameters: { url } });
});
