import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { myEmitter } from '@/core/utils/emitter';
import { SEARCH_TAB } from '../constants/searchTab';

/** Searches people only. The results of the kind `first` stand on top. */
export const openPeopleSearch = (first: SEARCH_TAB) =>
  requireLoginAndRun(() =>
    navigate(ScreenConstant.COMBINE_SEARCH_SCREEN, {
      screenType: SEARCH_TAB.FRIENDS,
      prioritySearch: [first],
      callback: dialCode => myEmitter.emit('SELECTED_FROM_COMBINE_SCREEN', dialCode),
    }),
  );
