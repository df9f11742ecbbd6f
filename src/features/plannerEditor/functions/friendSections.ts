import type { PlannerWatcher } from '@/core/network/answers/planner';
import { personSearch } from '@/features/friends/functions/typedForms';
import { getUserDisplayName, type NamedUser } from '@/features/people/functions/userDisplayName';

type Person = { user?: (NamedUser & { phone?: string | null }) | null };

export function findPeople<Found extends Person>(people: readonly Found[], text: string): Found[] {
  const isFound = personSearch(text);
  return people.filter(({ user }) => isFound([getUserDisplayName(user)], user?.phone));
}

const letterOf = ({ user }: Person) => [...getUserDisplayName(user)][0]?.toUpperCase() ?? '#';

/** Friends under their first letters. Digits come first, and then the letters in the order of the list. */
export function groupByLetter<Friend extends Person>(friends: readonly Friend[]) {
  const sections = new Map<string, Friend[]>();
  for (const friend of friends) {
    const letter = letterOf(friend);
    sections.set(letter, [...(sections.get(letter) ?? []), friend]);
  }
  const isDigit = (letter: string) => /^\d$/.test(letter);
  const letters = [...sections.keys()];
  const inOrder = [...letters.filter(isDigit).sort(), ...letters.filter(letter => !isDigit(letter))];
  return inOrder.map(letter => ({ letter, friends: sections.get(letter)! }));
}

const isSamePerson = (a: Person, b: Person) => !!a.user?.id && a.user.id === b.user?.id;

export const isChosen = (chosen: readonly Person[], person: Person) =>
  chosen.some(entry => isSamePerson(entry, person));

/** Whoever is chosen anew comes last. */
export const toggleWatcher = (chosen: readonly PlannerWatcher[], entry: PlannerWatcher): PlannerWatcher[] =>
  isChosen(chosen, entry) ? chosen.filter(other => !isSamePerson(other, entry)) : [...chosen, entry];
