import type { Found } from '@/core/ui/text/markupRules';
import { getUserDisplayName, type NamedUser } from '@/features/people/functions/userDisplayName';
import { literally } from './searchHits';

interface Member {
  member_id?: string | null;
  user?: NamedUser | null;
}

/** Names are never parsed, so they may hold any character. A tap leads to the last of the parts. */
const mention = (index: number, written: string, shown: string, id: string): Found => ({
  index,
  length: written.length,
  shown,
  address: id,
  parts: [written, shown, id],
});

/** Finds "@" and one of these names, where white space or the end of the text follows. */
const anyOf = (names: readonly string[]) => new RegExp(`@(${names.map(literally).join('|')})(?=\\s|$)`, 'g');

function findNames(text: string, people: readonly NamedUser[]): Found[] {
  const called = people.map(person => [getUserDisplayName(person), person] as const);
  const named = people.map(person => [person.name ?? '', person] as const);
  // If two people share a name, it means the one whose account has it.
  const byName = new Map([...called, ...named].map(([name, person]) => [name.trim(), person]));
  byName.delete('');
  if (byName.size === 0) return [];
  // Longer names come first, because "@Ann " also stands inside "@Ann Lee ".
  const names = [...byName.keys()].sort((a, b) => b.length - a.length);
  return [...text.matchAll(anyOf(names))].map(({ index, 0: written, 1: name = '' }) => {
    const person = byName.get(name);
    return mention(index, written, `@${getUserDisplayName(person)}`, person?.id ?? '');
  });
}

/**
 * In messages, a mention is "@" and the account's name. Other apps write the display name. `ids` are the mentioned
 * people, and `people` those of them who are known.
 */
export const findMentions =
  (ids: readonly string[], people: readonly NamedUser[]) =>
  (text: string): Found[] => {
    const found = findNames(text, people);
    const renamed = ids.filter(id => !people.some(person => person.id === id && findNames(text, [person]).length > 0));
    if (renamed.length === 0) return found;
    // Nobody knows how many words an earlier name had, so only its first one is taken.
    const others = [...text.matchAll(/(?<!\w)@[^\s@\uFFFF]+/g)].filter(
      other => !found.some(({ index, length }) => other.index >= index && other.index < index + length),
    );
    const words = [...new Set(others.map(([word]) => word))];
    if (words.length !== renamed.length) return found;
    const earlier = others.map(({ index, 0: word }) => mention(index, word, word, renamed[words.indexOf(word)]!));
    return [...found, ...earlier].sort((a, b) => a.index - b.index);
  };

/** In comments on posts, a mention is "@" and the user id. Without `people`, who are still being read, names are left out. */
export const findCommentMentions =
  (ids: readonly string[], people: readonly NamedUser[] | undefined) =>
  (text: string): Found[] =>
    ids.length === 0
      ? []
      : [...text.matchAll(anyOf(ids))].map(({ index, 0: written, 1: id = '' }) => {
          const name = people ? getUserDisplayName(people.find(person => person.id === id)) : '…';
          return mention(index, written, `@${name}`, id);
        });

/** A comment as it is read, for the clipboard. */
export function readComment(text: string, ids: readonly string[], people: readonly NamedUser[]) {
  const find = findCommentMentions(ids, people);
  return find(text).reduceRight(
    (read, { index, length, shown }) => read.slice(0, index) + shown + read.slice(index + length),
    text,
  );
}

/** Replaces the mentioned names by member ids before a comment is sent. */
export const handleConvertComment = (text: string, _members: unknown, mentioned: readonly Member[]): string =>
  mentioned.reduce((sent, { user, member_id }) => sent.replace(getUserDisplayName(user), () => member_id ?? ''), text);
