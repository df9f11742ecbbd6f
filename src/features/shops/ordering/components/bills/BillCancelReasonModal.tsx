/*
 * Shows a list of reasons for cancelling a bill and sends the chosen one with the order id through
 * `useOrderCancel`. The chosen reason and the written text live here as state, and `ReasonChoice`
 * displays and changes them. Both footer buttons end in `press`, which either just closes the
 * modal or works out the final wording, starts the cancellation and closes.
 */
import { useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getClientReasonCancelBillList, getReasonCancelBillList, OTHER_REASON } from '../../functions/cancelReasons';
import { useOrderCancel } from '../../hooks/useOrderCancel';
import { ReasonChoice } from '../ReasonChoice';

interface CancelReasonProps {
  orderId: string;
  /** Gets the answer, or nothing when the bill could not be cancelled. */
  onCancelBillSuccess?: (answer?: unknown) => void;
  /** The customer cancels, not the shop. */
  isClientCancel?: boolean;
  /** Orders that are sent are cancelled in the same way. */
  isShipping?: boolean;
}

/**
 * Declaration merging adds this modal's props to the registry's `ModalProps` under its name.
 * `visible` is not among them; the component adds it to its own props.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.CANCEL_BILL_REASON_MODAL]: CancelReasonProps;
  }
}

const close = () => closeModal(ModalName.CANCEL_BILL_REASON_MODAL);

/** Asks why a bill is cancelled, and cancels it. */
export function BillCancelReasonModal(props: CancelReasonProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { orderCancel } = useOrderCancel(props.onCancelBillSuccess);
  const reasons = props.isClientCancel ? getClientReasonCancelBillList() : getReasonCancelBillList();
  // The first reason is chosen from the start. With an empty list this is undefined, and
  // confirming then does nothing.
  const [selected, setSelected] = useState(reasons[0]?.reason);
  const [text, setText] = useState('');
  // Choosing the "other" reason adds a text field below the list, which makes the content taller.
  // The size change then scrolls to the end, so that the new field comes into view.
  const list = useRef<ScrollView>(null);
  const title = t('title_reason_cancel_bill_title');

  // The left button closes without cancelling the bill; the right one confirms.
  function press(isLeft: boolean) {
    if (isLeft) return close();
    // The server gets the reason in the person's own language.
    const reason = selected === OTHER_REASON ? text : reasons.find(({ reason }) => reason === selected)?.title;
    // A blank reason leaves the modal open and sends nothing. With the "other" reason and a text
    // of two spaces, the trimmed value is empty and the function stops here, while `ReasonChoice`
    // shows its error. The check trims, but the reason is sent as it was typed.
    if (!reason?.trim()) return;
    // The result is not waited for: the modal closes at once, and the outcome reaches the caller
    // through the callback given to the hook.
    void orderCancel({ order_id: props.orderId, reason });
    close();
  }
  return (
    <BaseModalComponent
      visible={props.visible}
      onClose={close}
      label={title}
      componentContent={
        <View style={{ height: normalize(450), flexShrink: 1 }}>
          <MyModalHeader hideLine title={title} needShortenTitle={false} hideRightComponent />
          <View style={{ backgroundColor: color.background.secondary, padding: Spacing.md }}>
            <MyTextSm>{t('title_reason_cancel_bill_description')}</MyTextSm>
          </View>
          <MyDivider />
          <ScrollView
            ref={list}
            keyboardShouldPersistTaps="handled"
            onContentSizeChange={() => selected === OTHER_REASON && list.current?.scrollToEnd()}
          >
            <ReasonChoice
              reasons={reasons}
              selected={selected}
              onSelect={setSelected}
              other={OTHER_REASON}
              text={text}
              onTextChanged={setText}
              placeholder="hint_bill_detail_screen_reason_input"
              missing="invalid_bill_detail_screen_cancel_other_reason"
            />
          </ScrollView>
        </View>
      }
      componentFooter={
        <MyTwoButtonAtBottom
          type={TwoButtonAtBottomType.LEFT}
          btnLeft={t('btn_client_admin_alert_cancel_bill')}
          btnRight={t('btn_client_admin_alert_ok_bill')}
          onPress={press}
        />
      }
    />
  );
}
