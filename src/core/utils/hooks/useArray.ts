/*
 * Keeps a list in state and returns it with operations that replace it by a new array rather than
 * change it in place. Each one passes React an updater, so several calls in a row build on each
 * other, except `clear` and a plain value given to `setValue`, which discard the list as it was.
 */
import { useState } from 'react';
import { reorderList, updateObject } from '../objects';

type WithId = { id?: unknown } | null | undefined;
const hasId = (item: unknown, id: unknown) => (item as WithId)?.id === id;

/** The operations work on the latest list and keep their identity across renders. */
export function useArray<T>(initial: readonly T[] = []) {
  const [list, setValue] = useState<readonly T[]>(initial);
  const [operations] = useState(() => {
    const add = (items: T | readonly T[]) => setValue(old => old.concat(items));
    return {
      setValue,
      add,
      push: add,
      // Starting from an empty array accepts one item or several: `unshift([1, 2])` on `[3]` gives
      // `[1, 2, 3]`.
      unshift: (items: T | readonly T[]) => setValue(old => ([] as T[]).concat(items, old)),
      pop: () => setValue(old => old.slice(0, -1)),
      shift: () => setValue(old => old.slice(1)),
      clear: () => setValue([]),
      /** A negative target counts from the end. */
      move: (from: number, to: number) => setValue(old => reorderList(old, from, to < 0 ? old.length + to : to)),
      /** Also drops null and undefined entries. */
      removeById: (id: unknown) =>
        setValue(old => old.filter(item => item !== null && item !== undefined && !hasId(item, id))),
      // An index outside the list, including a negative one, removes nothing.
      removeIndex: (index: number) => setValue(old => old.filter((_, i) => i !== index)),
      modifyById: (id: unknown, changes: Partial<T>) =>
        setValue(old => old.map(item => (hasId(item, id) ? updateObject(item as T & object, changes) : item))),
    };
  });
  return [list, operations] as const;
}
