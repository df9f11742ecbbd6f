/*
 * Lets the person pick how much of a repeating series an edit or a deletion covers. The choices
 * come from one table, narrowed by whether the event has a `parent_id`, and the wording follows
 * `isDelete`. A tap runs `choose`, which closes the sheet and then either starts `deleteEventTask`
 * itself or hands the target to `callBack`. The caller of an edit therefore has to carry on from
 * there.
 */
import { View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { VereriziRepeatActionTarget } from '../constants/plannerTypes';
import { deleteEventTask } from '../data/changeItem';

interface ActionEditDeleteEventModalProps {
  visible?: boolean;
  event: { id: string; parent_id?: string | null };
  isDelete?: boolean;
  /** Called with the choice when editing. Deleting is done by the sheet itself. */
  callBack?: (target: VereriziRepeatActionTarget) => void;
}

/**
 * Merges this modal's props into the registry's `ModalProps`, so the entry under this name is
 * typed there.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.ACTION_EDIT_DELETE_EVENT_MODAL]: ActionEditDeleteEventModalProps;
  }
}

/**
 * The order here is the order on screen. Each target carries both wordings, so the two modes can't
 * drift apart in what they offer.
 */
const CHOICES: { target: VereriziRepeatActionTarget; toDelete: TextKey; toEdit: TextKey }[] = [
  {
    target: VereriziRepeatActionTarget.ONLY_THIS_EVENT,
    toDelete: 'title_vererizi_delete_this_event_action',
    toEdit: 'title_vererizi_edit_this_event_action',
  },
  {
    target: VereriziRepeatActionTarget.EVENT_AND_FUTURE,
    toDelete: 'title_vererizi_delete_this_event_future_action',
    toEdit: 'title_vererizi_edit_this_event_future_action',
  },
  {
    target: VereriziRepeatActionTarget.EVENT_AND_CHILDREN,
    toDelete: 'title_vererizi_delete_all_event_action',
    toEdit: 'title_vererizi_edit_all_event_action',
  },
];

const close = () => closeModal(ModalName.ACTION_EDIT_DELETE_EVENT_MODAL);

/** Asks which occurrences of a series an edit or a deletion is meant for. */
export function ActionEditDeleteEventModal({
  visible,
  event,
  isDelete = true,
  callBack,
}: ActionEditDeleteEventModalProps) {
  const { t } = useTranslation();
  const title = t(isDelete ? 'title_vererizi_delete_event' : 'title_vererizi_edit_event');
  // For the head of a series, "this and future" is the same as "all".
  const choices = CHOICES.filter(
    ({ target }) => event.parent_id || target !== VereriziRepeatActionTarget.EVENT_AND_FUTURE,
  );

  // In edit mode without a `callBack` a tap does nothing, and the sheet stays open.
  function choose(target: VereriziRepeatActionTarget) {
    if (!isDelete && !callBack) return;
    close();
    // The deletion isn't awaited: the sheet is already told to close, so nothing here reacts to
    // the outcome.
    if (isDelete) void deleteEventTask({ event_id: event.id, action_target: target }, event);
    else callBack?.(target);
  }

  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={
        <View style={{ paddingBottom: Spacing.xs }}>
          <MyModalHeader title={title} needShortenTitle={false} onRightPress={close} />
          {choices.map(({ target, toDelete, toEdit }) => (
            <MyTouchableOpacity key={target} onPress={() => choose(target)} style={{ padding: Spacing.md }}>
              <MyText style={{ textAlign: 'left' }}>{t(isDelete ? toDelete : toEdit)}</MyText>
            </MyTouchableOpacity>
          ))}
        </View>
      }
    />
  );
}
