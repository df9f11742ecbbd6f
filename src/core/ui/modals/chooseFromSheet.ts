import i18n from '@/core/i18n/i18n';
import { ModalName } from './modalNames';
import { openModal } from './modalRegistry';
import type { MyActionSheetProps } from './MyActionSheet';
import { MyModalType, type SheetEntry } from './sheetSelection';

interface Choice<Entry extends SheetEntry> extends Pick<MyActionSheetProps<Entry>, 'onSelected' | 'onClosed'> {
  title: string;
  entries: readonly Entry[];
  current: SheetEntry['id'];
  /** Called on apply with the selected entry, or undefined if none is selected. */
  onApply: (chosen: Entry | undefined) => unknown;
}

/** Opens a single-choice sheet for a setting, with an apply button. */
export function chooseFromSheet<Entry extends SheetEntry>({
  title,
  entries,
  current,
  onApply,
  ...more
}: Choice<Entry>) {
  const sheet: MyActionSheetProps<Entry> = {
    ...more,
    type: MyModalType.RADIO,
    title,
    datas: entries,
    itemsSelected: entries.filter(({ id }) => id === current),
    buttonName: i18n.t('btn_notification_sound_apply'),
    onPress: onApply,
  };
  openModal(ModalName.MY_ACTION_SHEET, sheet);
}
