import { personal } from '@/core/storage/personal';

/** The keys of the pages with a form in which something is entered. */
const unsaved = personal(new Set<string>());

/** Call it when something is entered in a page's form. Returns what to call when that is saved or given up. */
export function noteUnsaved(pageKey: string) {
  unsaved.add(pageKey);
  return () => void unsaved.delete(pageKey);
}

export const isUnsaved = ({ key }: { key: string }) => unsaved.has(key);

export const hasUnsaved = () => unsaved.size > 0;

/** For when everything may close: the person has agreed to it, or isn't signed in any more. */
export const forgetUnsaved = () => unsaved.clear();
