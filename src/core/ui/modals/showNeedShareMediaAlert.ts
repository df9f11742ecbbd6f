import { setIsShowedGuidelineMap } from '@/core/storage/settings';
import { openModal } from '../feedback';
import { ModalName } from './modalNames';

/** The guide to posting on the map counts as shown from here on, also when it is closed at once. */
export function showNeedShareMediaAlert() {
  setIsShowedGuidelineMap(true);
  openModal(ModalName.MAP_GUIDELINE_CREATE_POST_MODAL, {});
}
