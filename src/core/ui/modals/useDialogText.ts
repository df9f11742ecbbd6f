import { useEffect, useState } from 'react';
import { focusWhenThere } from '../inputs/focusWhenThere';

/** What is typed into a dialog's field. Each time the dialog opens, the field has the focus and the `given` text. */
export function useDialogText(field: Parameters<typeof focusWhenThere>[0], isOpen: boolean | undefined, given: string) {
  const start = isOpen ? given : undefined;
  const [typed, setTyped] = useState({ start, text: start ?? '' });
  if (typed.start !== start) setTyped({ start, text: start ?? '' });

  useEffect(() => {
    if (start !== undefined) void focusWhenThere(field);
  }, [field, start]);

  return [typed.text, (text: string) => setTyped({ start, text })] as const;
}
