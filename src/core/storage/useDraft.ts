import { useState, useSyncExternalStore } from 'react';
import { forgetDraft, getKeptDraft, keepDraft } from './keptDrafts';
import { personal } from './personal';

interface DraftKind<Draft> {
  /** A draft in which nothing is written. */
  nothing: Draft;
  /** Only then is it still there when its page opens again. */
  isWritten: (draft: Draft) => boolean;
  /** Makes a draft of what was stored, which is JSON, and was perhaps being sent when the app ended. */
  revive?: (kept: Draft) => Draft;
  /** What is left of a draft when its page opens again. */
  reopen?: (draft: Draft) => Draft;
}

/** Those of this run of the app, by name. They stay when the device has no room to store them. */
const drafts = personal(new Map<string, object>());
/** With the name of the draft that each shows. */
const listeners = new Map<() => void, string>();

function read<Draft extends object>(name: string, { nothing, revive = kept => kept }: DraftKind<Draft>) {
  const known = drafts.get(name) as Draft | undefined;
  if (known) return known;
  const kept = getKeptDraft<Draft>(name);
  const draft = kept ? revive({ ...nothing, ...kept }) : nothing;
  drafts.set(name, draft);
  return draft;
}

/**
 * Like `useState`, for a text that belongs to a chat or a post rather than to the page on which it is written: it is there
 * again whenever that opens on this device, until it is sent, emptied or given up. The setter takes a function, and also
 * works after the page has closed, such as for the answer to what was sent there.
 */
export function useDraft<Draft extends object>(name: string, kind: DraftKind<Draft>) {
  // A reply or a time that was chosen without a text ends with its page.
  useState(() => {
    // The same page is being drawn anew, and its old copy is still there, so nothing ends.
    if ([...listeners.values()].includes(name)) return;
    const { nothing, isWritten, reopen = draft => draft } = kind;
    const left = reopen(read(name, kind));
    drafts.set(name, isWritten(left) ? left : nothing);
  });
  const subscribe = (onChange: () => void) => {
    listeners.set(onChange, name);
    return () => void listeners.delete(onChange);
  };
  const draft = useSyncExternalStore(subscribe, () => read(name, kind));
  const change = (next: (now: Draft) => Draft) => {
    const changed = next(read(name, kind));
    drafts.set(name, changed);
    if (kind.isWritten(changed)) keepDraft(name, changed);
    else forgetDraft(name);
    for (const tell of listeners.keys()) tell();
  };
  return [draft, change] as const;
}
