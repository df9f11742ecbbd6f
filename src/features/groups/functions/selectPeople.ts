interface Person {
  id: string;
}

export const isAmong = (people: readonly Person[], { id }: Person) => people.some(person => person.id === id);

/** A newly picked person goes to the front. */
export const togglePerson = <P extends Person>(selected: readonly P[], person: P) =>
  isAmong(selected, person) ? selected.filter(({ id }) => id !== person.id) : [person, ...selected];

export const areAllSelected = (selected: readonly Person[], shown: readonly Person[]) =>
  shown.length > 0 && shown.every(person => isAmong(selected, person));

/** Selects everybody who is shown, or deselects them if they all are. A search leaves the others as they are. */
export function toggleAll<P extends Person>(selected: readonly P[], shown: readonly P[], isSearching: boolean) {
  if (!areAllSelected(selected, shown)) return [...selected, ...shown.filter(person => !isAmong(selected, person))];
  return isSearching ? selected.filter(person => !isAmong(shown, person)) : [];
}
