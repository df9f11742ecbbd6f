import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyRow } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, SectionHeight, Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { RequestOrderKey } from '../constants/orderRequests';
import { getRequestData, type RequestNote } from '../functions/orderTexts';
import { MAX_REQUEST_LENGTH } from './BookingRequestComponent';

interface BookingRequestModalProps {
  requestSelected?: RequestNote;
  onConfirmRequestPayment: (request: RequestNote) => void;
}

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
  const [key, setKey] = useState(requestSelected?.key);
  const [content, setContent] = useState(requestSelected?.content ?? '');
  const isOther = key === RequestOrderKey.OTHER;
  const title = t('title_client_booking_request');

  function press(isLeft: boolean) {
    if (!isLeft && isOther && !content) return;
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
            <View role="radiogroup">
              {getRequestData().map(({ reason, title: text }) => (
                <MyCheckbox
                  key={reason}
                  role="radio"
                  type={TypeCheckBox.CIRCLE}
                  isChecked={reason === key}
                  leftText={text}
                  numberOfLines={2}
                  onClick={() => setKey(reason)}
                  style={{ minHeight: SectionHeight, paddingHorizontal: Spacing.md }}
                />
              ))}
            </View>
            {isOther && (
              <>
                <TextInputView
                  multiline
                  isBorderInput
                  isFirst
                  maxLength={MAX_REQUEST_LENGTH}
                  placeholder={t('hint_client_booking_request_other')}
                  value={content}
                  onTextChanged={setContent}
                />
                <MyRow style={{ justifyContent: 'space-between', paddingEnd: Spacing.md }}>
                  <View style={{ flex: 1 }}>
                    {!content && <MyErrorMessageComponent errorMessage={t('invalid_client_booking_request_other')} />}
                  </View>
                  <MyTextXsGray style={{ paddingVertical: Spacing.xxs }}>
                    {`${content.trim().length}/${MAX_REQUEST_LENGTH}`}
                  </MyTextXsGray>
                </MyRow>
              </>
            )}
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
