import { useEffect } from 'react';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { handleDiscardEditingPress, noteUnsaved } from './discardEditing';

/**
 * The ways out of a form. Each asks before it drops what has been entered: the phone's back button, the arrow in the
 * form's header, which takes what this returns, and the house beside any title, also on a page above the form.
 */
export function useFormExits(hasChanges: boolean) {
  const leave = () => handleDiscardEditingPress(hasChanges);
  useBackHandlerWhenFocused(leave);
  useEffect(() => (hasChanges ? noteUnsaved() : undefined), [hasChanges]);
  return { onLeftPress: () => void leave() };
}
