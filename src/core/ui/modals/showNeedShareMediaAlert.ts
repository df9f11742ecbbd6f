import { setIsShowedGuidelineMap } from '@/core/storage/settings';
import { ModalName } from './modalNames';
import { openModal } from './modalRegistry';

/** The guide to posting on the map counts as shown from here on, also when it is closed at once. */
export function showNeedShareMediaAlert() {
  setIsShowedGuidelineMap(true);
  openModal(ModalName.MAP_GUIDELINE_CREATE_POST_MODAL, {});
}
