import { useState } from 'react';

/** What an editor opens with: the stored text, or what was typed in its place and has not been stored. */
export function useUnsavedText(stored: string) {
  const [unsaved, setUnsaved] = useState<{ insteadOf: string; text: string }>();
  if (unsaved && unsaved.insteadOf !== stored) setUnsaved(undefined);
  return [unsaved?.text ?? stored, (text: string) => setUnsaved({ insteadOf: stored, text })] as const;
}
