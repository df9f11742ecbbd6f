/*
 * Lets the person pick one request from a list or write one. The picked key and the text are local
 * state, which ReasonChoice changes; nothing reaches the caller until a button at the bottom calls
 * press, which reports the result and closes the modal.
 */
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize } from '@/core/ui/sizes';
import { RequestOrderKey } from '../constants/orderRequests';
import { getRequestData, type RequestNote } from '../functions/orderTexts';
import { ReasonChoice } from './ReasonChoice';

interface BookingRequestModalProps {
  requestSelected?: RequestNote;
  onConfirmRequestPayment: (request: RequestNote) => void;
}

/**
 * Declaration merging adds this entry to the registry's own interface, which ties the modal's name
 * to the props it takes.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.BOOKING_REQUEST_MODAL]: BookingRequestModalProps;
  }
}

const close = () => closeModal(ModalName.BOOKING_REQUEST_MODAL);

/** Picks a request for an order or a booking. What isn't confirmed is forgotten. */
export function BookingRequestModal(props: BookingRequestModalProps & { visible?: boolean }) {
  const { visible, requestSelected, onConfirmRequestPayment } = props;
  const { t } = useTranslation();
  // The initial values are read at the first mount, so a requestSelected that changes while the
  // modal stays mounted doesn't replace what is being edited.
  const [key, setKey] = useState(requestSelected?.key);
  const [content, setContent] = useState(requestSelected?.content ?? '');
  const title = t('title_client_booking_request');

  function press(isLeft: boolean) {
    // Own words must hold more than blanks. With OTHER and '  ', the right button neither reports
    // nor closes, so the person can go on writing.
    if (!isLeft && key === RequestOrderKey.OTHER && !content.trim()) return;
    // The left button does report: a request without a key and with empty content, in place of an
    // earlier choice. Closing the modal in another way runs close alone, and the caller hears
    // nothing. Trimming serves the check above, so ' tea ' goes out as it was typed.
    onConfirmRequestPayment(isLeft ? { content: '' } : { key, content });
    close();
  }
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <MyModalHeader needShortenTitle={false} title={title} hideRightComponent />
          <MyDivider />
          <ScrollView
            keyboardShouldPersistTaps="always"
            style={{ flexShrink: 1 }}
            contentContainerStyle={{ height: normalize(450) }}
          >
            <ReasonChoice
              reasons={getRequestData()}
              selected={key}
              onSelect={setKey}
              other={RequestOrderKey.OTHER}
              text={content}
              onTextChanged={setContent}
              placeholder="hint_client_booking_request_other"
              missing="invalid_client_booking_request_other"
            />
          </ScrollView>
        </>
      }
      componentFooter={
        <MyTwoButtonAtBottom
          type={TwoButtonAtBottomType.LEFT}
          btnLeft={t('btn_client_booking_request_cancel')}
          btnRight={t('btn_client_booking_request_confirm')}
          onPress={press}
        />
      }
    />
  );
}
