/*
 * Asks for a bookmark's new name in a dialog with one text field and two buttons. The form starts
 * with the present name, checks it with checkName and shows the error below the field. The right
 * button and the keyboard's submit key take the same path through the form to onConfirmed, while
 * the left button closes the dialog without calling it.
 */
import { StyleSheet } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { DialogContentView, ModalInputContainer } from '@/core/ui/modals/dialogPieces';
import { InputDialog } from '@/core/ui/modals/InputDialog';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { useFocusWhenOpen } from '@/core/ui/modals/useFocusWhenOpen';
import { SCREEN_HEIGHT } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { yupRequired } from '@/core/utils/formRules';

interface EditBookMarkNameProps {
  visible?: boolean;
  nameBookMark?: string | null;
  /** Gets the name as typed. The caller closes the dialog. */
  onConfirmed: (name: string) => void;
}

/**
 * Adds this dialog's props to the registry's ModalProps under its modal name, so the type of the
 * props is tied to that name. A new prop belongs in EditBookMarkNameProps, which both sides share.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.EDIT_BOOK_MARK_NAME]: EditBookMarkNameProps;
  }
}

/**
 * The field accepts more than a name may have. Somebody who pastes 80 characters sees the error
 * and can shorten the text, instead of finding it cut off at 60.
 */
const LONGEST_NAME = 60;
const LONGEST_TYPED = 160;

/**
 * Exactly 60 characters still pass this first check. The length counts UTF-16 units, so many emoji
 * count as two or more. Anything short enough goes on to the rule for required text.
 */
const checkName = (name: string) =>
  name.length > LONGEST_NAME
    ? i18n.t('invalid_edit_book_mark_max_name')
    : yupRequired('invalid_edit_book_mark_name')(name);

export function EditBookMarkName({ visible, nameBookMark, onConfirmed }: EditBookMarkNameProps) {
  const { t } = useTranslation();
  const form = useCheckedForm({ name: '' }, { name: checkName }, { start: { name: nameBookMark }, isPassing: true });
  const input = useFocusWhenOpen();
  const title = t('title_edit_book_mark_name_change_name');
  // It doesn't close the dialog after handing over the name, since that is left to the caller.
  const confirm = () => void form.submit(({ name }) => onConfirmed(name));

  return (
    <InputDialog visible={visible} name={ModalName.EDIT_BOOK_MARK_NAME} label={title}>
      <ModalInputContainer pointerEvents="box-none">
        <DialogContentView style={styles.card}>
          <MyTextBold role="heading" numberOfLines={5}>
            {title}
          </MyTextBold>
          <TextInputView
            {...form.field('name')}
            ref={input}
            placeholder={title}
            maxLength={LONGEST_TYPED}
            onSubmitEditing={confirm}
            style={styles.field}
          />
          <FieldError text={form.errorOf('name')} />
          <MyTwoButtonAtBottom
            type={TwoButtonAtBottomType.LEFT}
            showTopLine={false}
            btnLeft={t('btn_edit_book_mark_name_edit')}
            btnRight={t('btn_edit_book_mark_name_confirm')}
            onPress={isLeft => (isLeft ? closeModal(ModalName.EDIT_BOOK_MARK_NAME) : confirm())}
            style={styles.buttons}
          />
        </DialogContentView>
      </ModalInputContainer>
    </InputDialog>
  );
}

/**
 * The card hangs at a fifth of the screen's height, for example at 160 on a screen of 800.
 */
const styles = StyleSheet.create({
  card: { top: SCREEN_HEIGHT * 0.2 },
  field: { marginHorizontal: 0 },
  buttons: { paddingHorizontal: 0, paddingBottom: 0 },
});
