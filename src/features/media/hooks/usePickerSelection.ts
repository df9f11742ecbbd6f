import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { store } from '@/core/store/store';
import { getCurrentSelection } from '../data/cameraRollSelectors';
import { updateCameraRollSelected } from '../data/cameraRollSlice';
import { setIsCapturing } from '../data/capturing';
import type { FileList } from '../functions/selectedFile';

let openPickers = 0;

/** All pickers share one selection, so one that opens above another puts the other's back when it closes. */
function borrowSelection() {
  const below = getCurrentSelection();
  openPickers += 1;
  return () => {
    openPickers -= 1;
    store.dispatch(updateCameraRollSelected(openPickers > 0 ? below : []));
    setIsCapturing(false);
  };
}

/** Starts the selection with `selected`, and again whenever that changes in content. */
export function usePickerSelection(selected: FileList | undefined) {
  useLayoutEffect(borrowSelection, []);
  const content = JSON.stringify(selected);
  const start = useEffectEvent(() => void store.dispatch(updateCameraRollSelected(selected ?? [])));
  useEffect(() => start(), [content]);
}
