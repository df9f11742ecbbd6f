import { useState } from 'react';

export const joined = (...lines: string[]) => lines.filter(Boolean).join('\n');

/** The text of a message field. `restore` puts back a text that was taken out for sending, ahead of what was typed since. */
export function useDraft(initialText = '') {
  const [text, setText] = useState(initialText);
  /** The beginning of `text` that was restored. The next restored text belongs after it. */
  const [restored, setRestored] = useState('');
  const [waiting, setWaiting] = useState<string[]>([]);

  // Merged while rendering: a `setText` in `restore` would be overwritten by a key press that comes before the render.
  if (waiting.length > 0) {
    const before = text.startsWith(restored) ? restored : '';
    const after = joined(before, ...waiting);
    setText(joined(after, text.slice(before.length).replace(/^\n/, '')));
    setRestored(after);
    setWaiting([]);
  }

  return {
    text,
    setText,
    clear() {
      setText('');
      setRestored('');
    },
    restore: (unsaved: string) => setWaiting(texts => [...texts, unsaved]),
  };
}
