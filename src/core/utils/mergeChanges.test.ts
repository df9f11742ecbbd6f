import { expect, test } from 'vitest';
import { mergeChanges } from './mergeChanges';

const option = (id: string, text: string) => ({ id, text });
const [tea, coffee, milk] = [option('1', 'Tea'), option('2', 'Coffee'), option('3', 'Milk')];
const texts = (...all: string[]) => all.map(text => ({ text }));

test.each<[string, unknown, unknown, unknown, unknown]>([
  ['a text that only this person has changed', 'Tea', 'Green tea', 'Tea', 'Green tea'],
  ['a text that only others have changed', 'Tea', 'Tea', 'Green tea', 'Green tea'],
  ['a text that both have changed', 'Tea', 'Green tea', 'Black tea', 'Green tea'],
  ['a text that has been emptied', 'Tea', '', 'Green tea', ''],
  [
    'a place, whose coordinates never come from another one',
    { name: 'Hanoi', zoom: 1 },
    { name: 'Hue', zoom: 1 },
    { name: 'Seoul', zoom: 2 },
    { name: 'Hue', zoom: 1 },
  ],
  [
    'switches, each on its own',
    { isPinned: false, isOpen: false },
    { isPinned: true, isOpen: false },
    { isPinned: false, isOpen: true },
    { isPinned: true, isOpen: true },
  ],
  ['agents: one added here, another elsewhere', ['Ann'], ['Ann', 'Bo'], ['Ann', 'Cy'], ['Ann', 'Cy', 'Bo']],
  ['agents: one replaced here, and elsewhere by another', ['Ann'], ['Bo'], ['Cy'], ['Cy', 'Bo']],
  ['agents: the same one added twice', [], ['Ann'], ['Ann'], ['Ann']],
  ['agents: the first ones', undefined, ['Ann'], ['Bo'], ['Bo', 'Ann']],
  ['agents: one removed here, another elsewhere', ['Ann', 'Bo', 'Cy'], ['Ann', 'Bo'], ['Bo', 'Cy'], ['Bo']],
  [
    'options: one is reworded, another comes from elsewhere',
    [tea, coffee],
    [option('1', 'Green tea'), coffee],
    [tea, coffee, milk],
    [option('1', 'Green tea'), coffee, milk],
  ],
  [
    'options: one gets votes while it is reworded',
    [{ ...tea, votes: 1 }],
    [{ ...tea, text: 'Green tea', votes: 1 }],
    [{ ...tea, votes: 2 }],
    [{ ...tea, text: 'Green tea', votes: 2 }],
  ],
  [
    'options: what was typed stays if the option has been removed elsewhere, as a new one',
    [tea, coffee],
    [tea, option('2', 'Iced coffee')],
    [tea],
    [tea, { text: 'Iced coffee' }],
  ],
  [
    'options: a new one never gets the votes of the removed',
    [tea],
    texts('Milk'),
    [tea, coffee],
    [coffee, { text: 'Milk' }],
  ],
  [
    'options: the order that this person has given',
    [tea, coffee],
    [coffee, tea],
    [tea, milk, coffee],
    [milk, coffee, tea],
  ],
  ['options: the order given elsewhere', [tea, coffee], [tea, coffee, milk], [coffee, tea], [coffee, tea, milk]],
  [
    'greetings: two are reworded, one on each device',
    texts('Hi', 'Bye'),
    texts('Hello', 'Bye'),
    texts('Hi', 'See you', 'Thanks'),
    texts('Hello', 'See you', 'Thanks'),
  ],
  [
    'greetings: one is removed on both devices, and the next one reworded elsewhere',
    texts('Hi', 'Sale!', 'Open 9 to 5', 'Bye'),
    texts('Hi', 'Open 9 to 5', 'Bye'),
    texts('Hi', 'Open 10 to 6', 'Bye'),
    texts('Hi', 'Open 10 to 6', 'Bye'),
  ],
  [
    'greetings: one is removed on both devices, and another added elsewhere',
    texts('Hi', 'Bye'),
    texts('Hi'),
    texts('Hi', 'Closed on Mondays'),
    texts('Hi', 'Closed on Mondays'),
  ],
  [
    'numbers: one is removed on both devices, and another added elsewhere',
    [{ number: { phone: '1' } }, { number: { phone: '2' } }],
    [{ number: { phone: '1' } }],
    [{ number: { phone: '1' } }, { number: { phone: '3' } }],
    [{ number: { phone: '1' } }, { number: { phone: '3' } }],
  ],
  [
    'greetings: one is reworded, and elsewhere removed with the next one reworded',
    texts('Hi', 'Sale!', 'Open 9 to 5', 'Bye'),
    texts('Hi', 'Sale until May!', 'Open 9 to 5', 'Bye'),
    texts('Hi', 'Open 10 to 6', 'Bye'),
    texts('Hi', 'Open 10 to 6', 'Sale until May!', 'Bye'),
  ],
  [
    'greetings: one of two equal ones is removed',
    texts('Hi', 'Hi'),
    texts('Hi'),
    texts('Hi', 'Hi', 'Bye'),
    texts('Hi', 'Bye'),
  ],
  [
    'paragraphs: both are writing into the empty last one',
    texts('Picnic', ''),
    texts('Picnic', 'Bring tea'),
    texts('Picnic', 'At noon', ''),
    texts('Picnic', 'At noon', 'Bring tea'),
  ],
])('%s', (_, before, mine, fresh, merged) => {
  expect(mergeChanges({ it: before }, { it: mine }, { it: fresh })).toEqual({ it: merged });
});

test('what belongs together comes from one side', () => {
  const [before, mine, fresh] = [
    { from: 1, to: 2, name: 'Lunch' },
    { from: 1, to: 3, name: 'Lunch' },
    { from: 7, to: 8, name: 'Supper' },
  ];
  expect(mergeChanges(before, mine, fresh, [['from', 'to']])).toEqual({ from: 1, to: 3, name: 'Supper' });
  expect(mergeChanges(before, before, fresh, [['from', 'to']])).toEqual(fresh);
});
