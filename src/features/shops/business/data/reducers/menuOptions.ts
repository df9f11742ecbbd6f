import type { PayloadAction } from '@reduxjs/toolkit';
import type { MenuOptionModel } from '@/core/network/answers/menus';
import type { BusinessState } from '../businessReducer';
import { putEntry, removeEntry, replaceEntry } from './lists';

export const menuOptions = {
  fetchMenuOptionsSuccess(state: BusinessState, { payload }: PayloadAction<MenuOptionModel[]>) {
    state.menuOptions = payload;
  },
  createMenuOptionSuccess({ menuOptions }: BusinessState, { payload }: PayloadAction<MenuOptionModel>) {
    putEntry(menuOptions, payload);
  },
  duplicateMenuOptionSuccess({ menuOptions }: BusinessState, { payload }: PayloadAction<MenuOptionModel[]>) {
    for (const option of payload) putEntry(menuOptions, option);
  },
  updateMenuOptionSuccess({ menuOptions }: BusinessState, { payload }: PayloadAction<MenuOptionModel>) {
    replaceEntry(menuOptions, payload);
  },
  deleteMenuOptionSuccess({ menuOptions }: BusinessState, { payload }: PayloadAction<string | number>) {
    removeEntry(menuOptions, payload);
  },
};
