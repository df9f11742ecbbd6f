import { appendFileSync, existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { type PlainStore, withChanges } from './changes';
import { memoryStore } from './memoryStore';
import type { KeyValueStore, OpenKeyValueStore } from './types';

let folder: string | undefined;
const opened = new Map<string, KeyValueStore>();

/** Call it before the client reads anything. Otherwise the stores are kept in memory only. */
export function keepStoresIn(path: string) {
  if (opened.size > 0) throw new Error('This client has opened its stores already');
  mkdirSync(path, { recursive: true });
  folder = path;
}

/** An append-only log with one line per change, so a killed client loses at most the line it was writing. */
function inFile(file: string): PlainStore {
  const entries = new Map<string, string>();
  for (const line of existsSync(file) ? readFileSync(file, 'utf8').split('\n') : []) {
    try {
      const [key, text] = JSON.parse(line) as [string, string?];
      if (text === undefined) entries.delete(key);
      else entries.set(key, text);
    } catch {
      // Skip an empty or half-written line.
    }
  }
  writeFileSync(`${file}.new`, [...entries].map(entry => `${JSON.stringify(entry)}\n`).join(''));
  renameSync(`${file}.new`, file);

  const memory = memoryStore(entries);
  return {
    ...memory,
    set(key, text) {
      appendFileSync(file, `${JSON.stringify([key, text])}\n`);
      memory.set(key, text);
    },
    delete(key) {
      appendFileSync(file, `${JSON.stringify([key])}\n`);
      memory.delete(key);
    },
  };
}

/** Opens a store by any name, for other platform services. */
export function openStore(name: string): KeyValueStore {
  const store = opened.get(name) ?? withChanges(folder ? inFile(join(folder, `${name}.jsonl`)) : memoryStore());
  opened.set(name, store);
  return store;
}

export const openKeyValueStore: OpenKeyValueStore = openStore;
