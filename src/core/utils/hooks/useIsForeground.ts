/*
 * Tells whether the app state last reported is the active one; it assumes true until a report
 * comes.
 */
import { useEffect, useState } from 'react';
import { appState } from '@/core/platform/appState';
import { AppStateType } from './useAppState';

export function useIsForeground() {
  const [isForeground, setIsForeground] = useState(true);
  useEffect(() => appState.onChange(state => setIsForeground(state === AppStateType.ACTIVE)), []);
  return isForeground;
}
