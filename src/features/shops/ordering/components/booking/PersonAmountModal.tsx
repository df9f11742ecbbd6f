/*
 * Asks for the number of adults and children in two stepper rows and reports both together on
 * confirmation. Each number is a draft in local state that starts from the props, so cancelling or
 * closing leaves the caller's values as they were. The business id gives the theme for the icons
 * and the confirm button, and is passed on to the steppers as well.
 */
import Baby from 'lucide-react-native/icons/baby';
import UserRound from 'lucide-react-native/icons/user-round';
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize } from '@/core/ui/sizes';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { MyInputSetting } from './MyInputSetting';

interface PersonAmountProps {
  number_of_adults?: number;
  number_of_children?: number;
  /**
   * Gets both numbers even if only one was changed. Opened with 2 adults and no children, one step
   * up for the children and a confirmation give (2, 1).
   */
  onPersonAmountChanged: (adults: number, children: number) => void;
  businessId?: string;
}

/**
 * Adds these props to the registry's own interface, under the name of this modal.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.PERSON_AMOUNT_MODAL]: PersonAmountProps;
  }
}

const ICON_SIZE = normalize(24);
const close = () => closeModal(ModalName.PERSON_AMOUNT_MODAL);

/** Asks how many guests come. Only a confirmed number is reported. */
export function PersonAmountModal(props: PersonAmountProps & { visible?: boolean }) {
  // The defaults of 2 adults and no children apply only to undefined. An explicit 0 is kept.
  const { visible, number_of_adults = 2, number_of_children = 0, businessId } = props;
  const { t } = useTranslation();
  const { color } = useCustomTheme(businessId);
  // Both states take their starting value on mount only; new props do not overwrite what the
  // person has set since. The adults' row passes a minimum of 1 to its stepper, while the
  // children's row passes none and leaves that to the stepper's own default.
  const [adults, setAdults] = useState(number_of_adults);
  const [children, setChildren] = useState(number_of_children);
  const title = t('title_client_booking_number_total_people');

  // The report goes out before the modal closes, and only for the right button.
  function press(isLeft: boolean) {
    if (!isLeft) props.onPersonAmountChanged(adults, children);
    close();
  }
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <MyModalHeader title={title} needShortenTitle={false} hideRightComponent />
          <MyInputSetting
            leftComponent={<UserRound size={ICON_SIZE} color={color.text[80]} />}
            title={t('title_client_booking_number_people')}
            number={adults}
            minNumber={1}
            onNumberChange={setAdults}
            businessId={businessId}
          />
          <MyInputSetting
            leftComponent={<Baby size={ICON_SIZE} color={color.text[80]} />}
            title={t('title_client_booking_number_child')}
            number={children}
            onNumberChange={setChildren}
            businessId={businessId}
          />
        </>
      }
      componentFooter={
        <MyTwoButtonAtBottom
          type={TwoButtonAtBottomType.LEFT}
          btnLeft={t('btn_app_cancel')}
          btnRight={t('btn_client_booking_request_confirm')}
          rightButtonBackgroundColor={color.primary}
          rightButtonTitleColor={color.primaryContrast}
          onPress={press}
        />
      }
    />
  );
}
