import { setIsShowedGuidelineMap } from '@/core/storage/settings';
import { ModalName } from './modalNames';
import { openModal } from './modalRegistry';

/** Opens the guide to posting on the map and marks it as shown, even if it is closed at once. */
export function showNeedShareMediaAlert() {
  setIsShowedGuidelineMap(true);
  openModal(ModalName.MAP_GUIDELINE_CREATE_POST_MODAL, {});
}
