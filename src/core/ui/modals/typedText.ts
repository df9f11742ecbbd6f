import { createContext, use, useEffect, useState } from 'react';
import { noteTyped, type OpenModal } from '@/core/utils/feedback';

/** The modal around. */
export const OwnModal = createContext<Pick<OpenModal, 'id' | 'isTyped'> | undefined>(undefined);

/** For a text field. A dialog in which something is typed closes by its buttons alone. */
export function useTypedText(text: string) {
  const id = use(OwnModal)?.id;
  const [start] = useState(text);
  const isTyped = text !== start && text.trim() !== '';
  useEffect(() => {
    if (id === undefined || !isTyped) return undefined;
    noteTyped(id, true);
    return () => noteTyped(id, false);
  }, [id, isTyped]);
}

/** The way to close a dialog other than by its buttons. */
export function useCloseUntyped(close: () => void) {
  const isTyped = use(OwnModal)?.isTyped;
  return () => {
    if (!isTyped) close();
  };
}
