import { useEffect } from 'react';
import { store } from '@/core/store/store';
import { updateIdTicked } from '../data/cameraRollSlice';
import { selectionRules, type SelectionOptions } from '../data/selectionRules';

/** The selection rules for a screen. A range that was started in another list is dropped. */
export function useToggleSelectMedia(options: SelectionOptions) {
  const { albumName, filterType, assetType } = options;
  useEffect(() => void store.dispatch(updateIdTicked(undefined)), [albumName, filterType, assetType]);
  return selectionRules(options);
}
