import { NavigationRouteContext } from '@react-navigation/core';
import { use, useEffect } from 'react';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { handleDiscardEditingPress } from './discardEditing';
import { noteUnsaved } from './openForms';

/**
 * The ways out of a form. Each asks before it drops what has been entered: the phone's back button, the arrow in the
 * form's header, which takes what this returns, and the house beside any title, also on a page above the form.
 */
export function useFormExits(hasChanges: boolean) {
  const leave = () => handleDiscardEditingPress(hasChanges);
  useBackHandlerWhenFocused(leave);
  const pageKey = use(NavigationRouteContext)?.key;
  useEffect(() => (hasChanges && pageKey ? noteUnsaved(pageKey) : undefined), [hasChanges, pageKey]);
  return { onLeftPress: () => void leave() };
}
