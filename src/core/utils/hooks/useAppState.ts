/*
 * Subscribes a component to the app state, so that it re-renders when the current state changes.
 */
import { useSyncExternalStore } from 'react';
import { appState } from '@/core/platform/appState';

export const AppStateType = { ACTIVE: 'active', INACTIVE: 'inactive', BACKGROUND: 'background' } as const;

export const useAppState = () => useSyncExternalStore(appState.onChange, appState.current);
