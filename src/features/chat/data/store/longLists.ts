import type { KeyValueStore } from '@/core/platform/keyValue/types';
import { isPlainRecord } from '@/core/utils/values';

const PAGE = 100;
/** In characters. A browser has about five million for all of the app's stores, the sign-in among them. */
const ROOM = 3_000_000;

interface LongList {
  name: string;
  entries: readonly unknown[];
  /** The server has it too, so it gives way when room is short. */
  isCopy: boolean;
}

interface Page {
  entries: readonly unknown[];
  size: number;
  /** Set until the page is saved. */
  text?: string;
}

const pageKey = (name: string, page: number) => `list/${name}/${page}`;

/** What stands in the saved text in place of a long list. */
const isMark = (value: unknown): value is { savedList: string } =>
  isPlainRecord(value) && typeof value.savedList === 'string';

/**
 * Saves a store whose records may hold thousands of entries, such as an upload's files. Such a list is saved apart in pages,
 * and only a page that has changed is written. Otherwise every small change would write megabytes. The fields named in
 * `copies` are saved apart however short they are, since there may be many, and only as far as the other lists leave room.
 */
export function withLongLists(saved: KeyValueStore, copies: readonly string[], room = ROOM) {
  /** What the storage holds, by key. */
  const pages = new Map<string, Page>();

  function readList(name: string) {
    const list: unknown[] = [];
    for (let page = 0; ; page++) {
      const text = saved.get(pageKey(name, page));
      if (text === undefined) return list;
      const entries = JSON.parse(text) as unknown[];
      pages.set(pageKey(name, page), { entries, size: text.length });
      list.push(...entries);
    }
  }

  function pageOf(key: string, entries: readonly unknown[]): Page {
    const before = pages.get(key);
    if (before?.entries.length === entries.length && before.entries.every((entry, i) => entry === entries[i])) {
      return before;
    }
    const text = JSON.stringify(entries);
    return { entries, size: text.length, text };
  }

  /** The pages to save, the most important first. */
  function pagesOf(lists: readonly LongList[]) {
    const wanted = new Map<string, Page>();
    let size = 0;
    for (const { name, entries, isCopy } of [...lists].sort((a, b) => Number(a.isCopy) - Number(b.isCopy))) {
      for (let i = 0; i * PAGE < entries.length; i++) {
        const page = pageOf(pageKey(name, i), entries.slice(i * PAGE, (i + 1) * PAGE));
        size += page.size;
        if (isCopy && size > room) return wanted;
        wanted.set(pageKey(name, i), page);
      }
    }
    return wanted;
  }

  /** Reading is cheap. Writing takes a browser long, and it writes the whole value. */
  function save(key: string, text: string) {
    if (saved.get(key) !== text) saved.set(key, text);
  }

  function forget(key: string) {
    saved.delete(key);
    pages.delete(key);
  }

  function savePages(wanted: Map<string, Page>) {
    for (const key of pages.keys()) if (!wanted.has(key)) forget(key);
    const unsaved = new Map([...wanted].filter(([, { text }]) => text));
    try {
      for (const [key, { text = '', ...page }] of unsaved) {
        save(key, text);
        pages.set(key, page);
        unsaved.delete(key);
      }
    } catch (error) {
      // An outdated page must not be read as part of the list.
      for (const key of unsaved.keys()) forget(key);
      console.warn('CheckStore: a long list was saved only in part', error);
    }
  }

  return {
    read: (key: string): unknown =>
      JSON.parse(saved.get(key) ?? '{}', (_, value: unknown) => (isMark(value) ? readList(value.savedList) : value)),

    /** Throws if the storage has no room for the store itself. A list that doesn't fit is saved as far as it does. */
    write(key: string, value: unknown) {
      const lists: LongList[] = [];
      const text = JSON.stringify(value, function (this: { id?: unknown }, field, entries: unknown) {
        const isCopy = copies.includes(field);
        const longest = isCopy ? 0 : PAGE;
        if (!Array.isArray(entries) || entries.length <= longest || typeof this.id !== 'string') return entries;
        const name = `${this.id}/${field}`;
        lists.push({ name, entries, isCopy });
        return { savedList: name };
      });
      savePages(pagesOf(lists));
      save(key, text);
    },

    clear() {
      for (const key of saved.keys()) saved.delete(key);
      pages.clear();
    },
  };
}
