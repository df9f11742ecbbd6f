import type { UnknownAction } from '@reduxjs/toolkit';
import { useDispatch, useSelector } from 'react-redux';
import type { AppStore, RootState } from '@/app/store';

let current: AppStore | undefined;

/** Called once by `src/app`, which creates the store from every feature's slice. */
export function registerStore(created: AppStore) {
  current = created;
}

function running(): AppStore {
  if (!current) throw new Error('The application store was used before it was made.');
  return current;
}

/** The application store, for code outside components. */
export const store = {
  getState: (): RootState => running().getState(),
  dispatch: <Action extends UnknownAction>(action: Action): Action => running().dispatch(action),
  subscribe: (listener: () => void) => running().subscribe(listener),
};

export const useAppDispatch = useDispatch.withTypes<AppStore['dispatch']>();
export const useAppSelector = useSelector.withTypes<RootState>();
