/*
 * Lets a customer pick one of the booking kinds handed in by the opener and confirm it with one
 * button. A tap on a card changes only the local choice; the button reports that choice through
 * the callback and then closes the modal. Closing from the header or through the base modal
 * reports nothing.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { KioskBookingType } from '../../constants/kioskOrderTypes';
import { KindCards, type KindCard } from './KindCards';

interface ChooseBookingProps {
  dataList: readonly KindCard<KioskBookingType>[];
  businessId?: string;
  onPress?: (type: KioskBookingType) => void;
}

/**
 * Adds this modal's props to the registry's type by interface merging. The visible flag stays out,
 * so it is no part of what an opener hands over; the component adds it as optional.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.KIOSK_CHOOSE_BOOKING_MODAL]: ChooseBookingProps;
  }
}

const close = () => closeModal(ModalName.KIOSK_CHOOSE_BOOKING_MODAL);

/** Asks whether to book at once or to choose a table first. */
export function KioskChooseBookingModal(props: ChooseBookingProps & { visible?: boolean }) {
  const { visible, dataList, businessId, onPress } = props;
  const { t } = useTranslation();
  const { color } = useCustomTheme(businessId);
  // Starts at NONE, and the button hands on whatever is here, so the opener has to expect NONE
  // when no card was tapped.
  const [selected, setSelected] = useState<KioskBookingType>(KioskBookingType.NONE);
  const title = t('title_booking_type');
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <MyModalHeader needShortenTitle={false} title={title} onRightPress={close} />
          <KindCards cards={dataList} selected={selected} onSelect={setSelected} businessId={businessId} />
        </>
      }
      componentFooter={
        <MyPrimaryBottomButton
          isHideDivider
          title={t('btn_popup_kiosk_order_type_continue')}
          color={color.primary}
          titleColor={color.primaryContrast}
          onPress={() => {
            onPress?.(selected);
            close();
          }}
        />
      }
    />
  );
}
