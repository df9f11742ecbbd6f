/*
 * Asks before the sketch editor is left with work in it. The back button, the screen's removal and
 * a page reload each have their own hook here, and the first two end in the same dialog. The
 * mayLeave ref links them: once leaving is agreed or the sketch is saved, the removal listener
 * lets the next navigation pass.
 */
import { useNavigation, type EventArg, type NavigationAction } from '@react-navigation/core';
import { useEffect, useEffectEvent, useRef } from 'react';
import i18n from '@/core/i18n/i18n';
import { goBack } from '@/core/navigation/navigation';
import { store, useAppSelector } from '@/core/store/store';
import { showAlertDialog } from '@/core/utils/feedback';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { clear, type DrawingState } from '../data/drawingSlice';
import { useReloadQuestion } from './useReloadQuestion';

/**
 * Undone paths count too: with 0 paths, 2 redo entries and 0 objects the sum is 2, so the sketch
 * still counts as drawn.
 */
const isDrawn = ({ paths, redoStack, objects }: DrawingState) => paths.length + redoStack.length + objects.length > 0;

/** No way out of the editor drops a sketch without asking, except a sign-out. */
export function useLeaving() {
  const navigation = useNavigation();
  const mayLeave = useRef(false);

  const askToLeave = (go: () => void = goBack) =>
    showAlertDialog({
      message: i18n.t('title_sketch_note_description_warning_continue'),
      buttons: [
        { text: i18n.t('btn_sketch_note_cancel_change'), style: 'cancel' },
        {
          text: i18n.t('btn_alert_dialog_confirm'),
          style: 'default',
          onPress() {
            mayLeave.current = true;
            store.dispatch(clear());
            go();
          },
        },
      ],
    });
  const leaveSaved = () => {
    // The drawing isn't cleared here, so this flag alone keeps the listener from asking.
    mayLeave.current = true;
    goBack();
  };

  useBackHandlerWhenFocused(() => {
    askToLeave();
    return true;
  });
  useReloadQuestion(useAppSelector(state => isDrawn(state.drawing)));
  // A notification can lead to a screen below this one.
  const onRemove = useEffectEvent((event: EventArg<'beforeRemove', true, { action: NavigationAction }>) => {
    const { action } = event.data;
    if (mayLeave.current || action.type === 'RESET' || !isDrawn(store.getState().drawing)) return;
    event.preventDefault();
    // Consent repeats the blocked action, so the user gets where they were heading.
    askToLeave(() => navigation.dispatch(action));
  });
  useEffect(() => navigation.addListener('beforeRemove', event => onRemove(event)), [navigation]);

  return { askToLeave, leaveSaved };
}
