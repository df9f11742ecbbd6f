/*
 * Tries `findClockFaults` on small projects in a temporary folder. Each case is the code of one
 * component's file, which `linesOf` writes beside a module of rules and one of dates, and whose
 * faults it shortens to a line and a name. The first table holds code that must be reported, the
 * second code that must not.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { findClockFaults } from './clock';

/** A rule that another file uses, as the app's own stand in `functions`. */
const RULES = `
  import { getNow } from '@/core/utils/dates';
  const isOver = (end: Date) => end < getNow();
  export const findOpen = (ends: Date[]) => ends.filter(end => !isOver(end));
  export const isToday = (day: Date, today = new Date()) => day === today;`;
/**
 * This `formatDate` has no clock in it. It is reported because a function of the dates module
 * counts as reading the clock when it gets no argument.
 */
const DATES = 'export const getNow = () => new Date();\nexport const formatDate = (date?: Date) => String(date);';

/** The lines that are named in a component's file. */
function linesOf(code: string) {
  const root = mkdtempSync(join(tmpdir(), 'clock-'));
  const imports = `import { findOpen, isToday } from './rules'; import { formatDate } from '@/core/utils/dates';`;
  const files = {
    'core/utils/dates.ts': DATES,
    'features/rules.ts': RULES,
    'features/Post.tsx': `${imports}\n${code}`,
  };
  for (const [name, text] of Object.entries(files)) {
    const path = join(root, 'src', name);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, text);
  }
  const faults = findClockFaults(root);
  rmSync(root, { recursive: true });
  // A fault elsewhere, such as in `rules.ts`, stays a whole sentence, so the comparison fails and
  // shows it.
  return faults.map(
    fault =>
      fault
        .match(/^src\/features\/Post\.tsx:(\d+): "(\w+)"/)
        ?.slice(1)
        .join(' ') ?? fault,
  );
}

test.each([
  ['a component', 'function Post() {\n  return <Text>{formatDate()}</Text>;\n}', ['3 formatDate']],
  ['a hook', 'const useDay = () => new Date();', ['2 Date']],
  ['a rule that calls another', 'const Post = ({ ends }) => <List data={findOpen(ends)} />;', ['2 findOpen']],
  [
    'a rule in a callback',
    'const Post = ({ days }) => <List data={days.filter(day => isToday(day))} />;',
    ['2 isToday'],
  ],
  ['a rule as a callback', 'const Post = ({ days }) => <List data={days.filter(isToday)} />;', ['2 isToday']],
  ['a function that draws a row', 'const row = day => isToday(day) && <Row />;', ['2 isToday']],
  ['a file that is loaded once', 'export const years = [new Date().getFullYear()];', ['2 Date']],
])('the clock is read too early by %s', (_, code, lines) => {
  expect(linesOf(code)).toEqual(lines);
});

// `isToday` asks the clock only for its second parameter: one argument is a fault above, two are
// none here.
test.each([
  ['when a button is pressed', 'const Post = () => <Button onPress={() => save(formatDate())} />;'],
  ['by what is asked each minute', 'const Post = ({ day }) => useByClock(() => isToday(day)) && <Row />;'],
  ['by nobody who gets today', 'const Post = ({ day }) => isToday(day, useToday()) && <Row />;'],
  ['in an effect', 'function usePost() {\n  useEffect(() => save(formatDate()));\n}'],
])('the clock may be read %s', (_, code) => {
  expect(linesOf(code)).toEqual([]);
});
