import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { handleDiscardEditingPress } from './discardEditing';
import { onGotoHome } from './navigation';

/**
 * The ways out of a form. Each asks before it drops what has been entered: the phone's back button, and in the form's
 * header, which takes what this returns, the arrow and the house beside the title.
 */
export function useFormExits(hasChanges: boolean) {
  const leave = () => handleDiscardEditingPress(hasChanges);
  useBackHandlerWhenFocused(leave);
  return {
    onLeftPress: () => void leave(),
    onLogoPress: () => void handleDiscardEditingPress(hasChanges, onGotoHome),
  };
}
