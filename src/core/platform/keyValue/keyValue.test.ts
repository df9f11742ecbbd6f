// @vitest-environment happy-dom
import { appendFileSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, describe, expect, test, vi } from 'vitest';

// Loaded modules keep their opened stores in a map, which would carry over into the next test.
afterEach(() => {
  vi.resetModules();
  localStorage.clear();
});

describe('a client without a screen', () => {
  // Each call loads the module afresh, with no opened stores and no folder, like a newly started
  // process. The folder has to be set before the store is opened, because `keepStoresIn` throws
  // after that.
  const client = async (folder?: string) => {
    vi.resetModules();
    const form = await import('./index.node');
    if (folder) form.keepStoresIn(folder);
    return form.openKeyValueStore('default');
  };

  test('does not share its stores with other clients', async () => {
    const [first, second] = [await client(), await client()];
    first.set('name', 'Mina');
    expect(second.get('name')).toBeUndefined();
  });

  test('restores everything from its folder, even after it was killed while writing', async () => {
    const folder = mkdtempSync(join(tmpdir(), 'stores-'));
    const before = await client(folder);
    // The line break is escaped in JSON, so the change still takes up one line of the log.
    before.set('kept', 'two\nlines');
    before.set('changed', 'old');
    // An empty text must survive as a value; only a log line without any text deletes its key.
    before.set('changed', '');
    before.set('gone', 'x');
    before.delete('gone');
    // Half a record, without its closing bracket or line break, as a killed process would leave
    // it.
    appendFileSync(join(folder, 'default.jsonl'), '["cut","of');

    const after = await client(folder);
    expect(after.keys().map(key => [key, after.get(key)])).toEqual([
      ['kept', 'two\nlines'],
      ['changed', ''],
    ]);
    // Opening rewrote the log without the broken line. Otherwise this record would be joined to
    // that fragment and be skipped with it.
    after.set('later', '1');
    expect((await client(folder)).get('later')).toBe('1');
    rmSync(folder, { recursive: true });
  });
});

describe('a browser', () => {
  // A fresh module over the same `localStorage` acts like a reloaded page.
  const page = async () => (vi.resetModules(), import('./index.web'));

  test('keeps stores separate from each other and from other pages of the origin', async () => {
    // Lacks the store's prefix, so `keys()` must not list it.
    localStorage.setItem('theirs', 'x');
    const { openKeyValueStore } = await page();
    openKeyValueStore('default').set('key', 'a');
    openKeyValueStore('Chat-Store').set('key', 'b');

    const reloaded = (await page()).openKeyValueStore;
    expect(reloaded('default').keys()).toEqual(['key']);
    expect(reloaded('default').get('key')).toBe('a');
    expect(reloaded('Chat-Store').get('key')).toBe('b');
  });

  test('reports changes to a key, made here or in another tab', async () => {
    const store = (await page()).openKeyValueStore('default');
    const heard = vi.fn();
    const stop = store.onChange('scale', heard);

    store.set('other', '1');
    expect(heard).not.toHaveBeenCalled();
    store.set('scale', '1');
    store.delete('scale');
    expect(heard).toHaveBeenCalledTimes(2);

    const fromTab = (key: string | null) =>
      window.dispatchEvent(new StorageEvent('storage', { key, storageArea: localStorage }));
    // The first event names the watched key, the second belongs to another store, and the null key
    // stands for a cleared storage, which tells all listeners: 2 + 1 + 0 + 1 = 4 calls.
    fromTab('vemochat/default/scale');
    fromTab('vemochat/Chat-Store/scale');
    fromTab(null);
    expect(heard).toHaveBeenCalledTimes(4);

    stop();
    store.set('scale', '2');
    expect(heard).toHaveBeenCalledTimes(4);
  });
});
