import { useEffect, useState } from 'react';
import { appState } from '@/core/platform/appState';

export const AppStateType = { ACTIVE: 'active', INACTIVE: 'inactive', BACKGROUND: 'background' } as const;

export function useAppState() {
  const [state, setState] = useState(() => appState.current());
  useEffect(() => appState.onChange(setState), []);
  return state;
}
