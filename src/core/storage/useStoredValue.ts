import { useSyncExternalStore } from 'react';
import { storage } from './keyValue';

/** Like `useState`, for a key that holds a plain string. Setting undefined deletes the key. */
export function useStoredText(key: string) {
  const text = useSyncExternalStore(
    onChange => storage.onChange(key, onChange),
    () => storage.get(key),
    () => storage.get(key),
  );
  const setText = (next: string | undefined) => (next === undefined ? storage.delete(key) : storage.set(key, next));
  return [text, setText] as const;
}

function parse<T>(text: string | undefined): T | undefined {
  try {
    return text ? ((JSON.parse(text) as T | null) ?? undefined) : undefined;
  } catch {
    return undefined;
  }
}

/** The same for a key that holds a plain JSON record. */
export function useStoredRecord<T extends object>(key: string) {
  const [text, setText] = useStoredText(key);
  const setRecord = (next: T | undefined) => setText(next && JSON.stringify(next));
  return [parse<T>(text), setRecord] as const;
}
