/*
 * These case reducers bring the stored menu options in line with requests that succeeded: a fetch
 * replaces the whole list, the others change it in place. They write straight to the state, so
 * they must run on an Immer draft, as the reducers of a Redux Toolkit slice do.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import type { MenuOptionModel } from '@/core/network/answers/menus';
import type { BusinessState } from '../businessReducer';
import { removeEntry, replaceEntry } from './lists';

export const menuOptions = {
  // Assigned through `state`, because giving a destructured `menuOptions` a new value would change
  // only the local name and leave the store as it was.
  fetchMenuOptionsSuccess(state: BusinessState, { payload }: PayloadAction<MenuOptionModel[]>) {
    state.menuOptions = payload;
  },
  createMenuOptionSuccess({ menuOptions }: BusinessState, { payload }: PayloadAction<MenuOptionModel>) {
    menuOptions.push(payload);
  },
  duplicateMenuOptionSuccess({ menuOptions }: BusinessState, { payload }: PayloadAction<MenuOptionModel[]>) {
    menuOptions.push(...payload);
  },
  updateMenuOptionSuccess({ menuOptions }: BusinessState, { payload }: PayloadAction<MenuOptionModel>) {
    replaceEntry(menuOptions, payload);
  },
  deleteMenuOptionSuccess({ menuOptions }: BusinessState, { payload }: PayloadAction<string | number>) {
    removeEntry(menuOptions, payload);
  },
};
