import { cutText } from '@/core/ui/text/cutText';
import { linkRule } from '@/core/ui/text/linkRules';
import { markupRules } from '@/core/ui/text/markupRules';

const LENGTH = 100_000;
const RUNS = 9;

/** What is opened and never closed, and what makes as many pieces as can be. */
const HOSTILE = [
  '<b>',
  '@a(',
  '@[a](',
  'link[x](',
  '[@[x](',
  '@a ',
  '\n',
  '<b>x</b>@a(',
  '@[a](1)',
  'a.com ',
  '0101234567 ',
];

const rules = [linkRule({ url: true, email: true, stripPrefix: true }), ...markupRules('Me')];

function timeToCut(unit: string) {
  const text = `${unit}<b>x</b>) ${unit.repeat(LENGTH / unit.length)}`;
  const times = Array.from({ length: RUNS }, () => {
    const begun = performance.now();
    cutText(text, rules);
    return performance.now() - begun;
  });
  return times.sort((a, b) => a - b)[Math.floor(RUNS / 2)]!;
}

/** The time that the worst of such texts takes to be cut into pieces, beside a harmless one of the same length. */
export const timeHostileTexts = () => ({
  worst: Math.max(...HOSTILE.map(timeToCut)),
  harmless: timeToCut('See you at noon, then. '),
});
