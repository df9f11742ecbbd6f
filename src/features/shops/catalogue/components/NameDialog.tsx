/*
 * Collects one name in a modal and hands it to the caller through `onConfirm`. Two pieces of state
 * drive it: the text in the field and the error under it. The confirm button and the keyboard's
 * submit run the same check, so neither can send a blank name. The caller receives the error
 * setter along with the name, which lets a later failure, such as a refused save, appear in the
 * same place as the dialog's own message.
 */
import { useState } from 'react';
import type { ReactNode } from 'react';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyAlertType } from '@/core/ui/modals/alertOptions';
import { DialogContentView, Heading, ModalInputContainer } from '@/core/ui/modals/dialogPieces';
import { InputDialog } from '@/core/ui/modals/InputDialog';
import type { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { TextButtonRow } from '@/core/ui/modals/TextButtonRow';
import { useFocusWhenOpen } from '@/core/ui/modals/useFocusWhenOpen';

interface NameDialogProps {
  visible?: boolean;
  /** The modal's registered name, used to close it. */
  modal: ModalName;
  texts: { title: TextKey; hint: TextKey; cancel: TextKey; confirm: TextKey; required: TextKey };
  /**
   * Null or absent starts the field empty.
   */
  name?: string | null;
  maxLength: number;
  /** Gets the name as it was typed, and a function that shows an error under the field. */
  onConfirm: (name: string, fail: (error: string) => void) => void;
  /** Over the card. */
  children?: ReactNode;
}

/** Asks for the name of something on the menu. It stays open until it is closed by its name. */
export function NameDialog({ modal, texts, name, onConfirm, ...props }: NameDialogProps) {
  const { t } = useTranslation();
  const input = useFocusWhenOpen();
  // `name` is read on the first mount only. A new `name` given while the dialog stays mounted does
  // not replace what is in the field.
  const [typed, setTyped] = useState(name ?? '');
  const [error, setError] = useState('');
  // Trimming serves the test alone: "   " shows the required message, while " Tea " passes and
  // reaches `onConfirm` with its spaces.
  const confirm = () => (typed.trim() ? onConfirm(typed, setError) : setError(t(texts.required)));
  const title = t(texts.title);
  return (
    <InputDialog visible={props.visible} name={modal} label={title}>
      <ModalInputContainer pointerEvents="box-none">
        <DialogContentView>
          <Heading role="heading" numberOfLines={5} style={{ textAlign: 'center' }}>
            {title}
          </Heading>
          <TextInputView
            ref={input}
            isNonMarginTop
            aria-label={title}
            maxLength={props.maxLength}
            placeholder={t(texts.hint)}
            value={typed}
            onTextChanged={text => {
              // Any edit also drops the current error, whether it came from the blank check or
              // from the caller, so a message never stands beside text it was not about.
              setTyped(text);
              setError('');
            }}
            error={error}
            onSubmitEditing={confirm}
            style={{ marginHorizontal: 0 }}
          />
          {error ? <MyErrorMessageComponent errorMessage={error} errorStyle={{ marginHorizontal: 0 }} /> : null}
          <TextButtonRow
            buttons={[
              { text: t(texts.cancel), style: MyAlertType.CANCEL, onPress: () => closeModal(modal) },
              { text: t(texts.confirm), onPress: confirm },
            ]}
            onPress={button => button.onPress?.()}
          />
          {props.children}
        </DialogContentView>
      </ModalInputContainer>
    </InputDialog>
  );
}
