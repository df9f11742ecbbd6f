/*
 * Checks the source and sandbox that a frame gets for HTML strings, web pages and refused
 * addresses. Two helpers look in the sandbox text for the rights to run scripts and to keep the
 * page's own origin.
 */
import { expect, test } from 'vitest';
import { frameContent } from './frameContent';

const app = 'https://chat.example';
const mayRunScripts = (sandbox: string) => sandbox.includes('allow-scripts');
const countsAsItsHost = (sandbox: string) => sandbox.includes('allow-same-origin');

test('an HTML string is rendered without scripts and isolated from the app', () => {
  const { src, srcDoc, sandbox } = frameContent({ html: '<h1>Notice</h1>' }, app);
  expect([src, srcDoc]).toEqual([undefined, '<base target="_blank"><h1>Notice</h1>']);
  expect([mayRunScripts(sandbox), countsAsItsHost(sandbox)]).toEqual([false, false]);
});

test.each([
  ['another host’s page works as usual', 'https://example.org/faq', true],
  ['a page from the app’s host is a stranger', `${app}/file/evil.html`, false],
  ['however its address is written', 'HTTPS://CHAT.example:443/file/evil.html', false],
])('%s', (_, uri, isItself) => {
  const { src, sandbox } = frameContent({ uri }, app);
  expect([src, mayRunScripts(sandbox), countsAsItsHost(sandbox)]).toEqual([uri, true, isItself]);
});

test.each(['javascript:alert(1)', 'file:///data/user/0', 'data:text/html,<script>', 'intent://x', ' https://a', ''])(
  '%j is not opened',
  uri => expect(frameContent({ uri }, app)).toMatchObject({ srcDoc: '' }),
);
