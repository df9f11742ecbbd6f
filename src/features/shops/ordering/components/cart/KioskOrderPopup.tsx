/*
 * Shows the ways to get an order as cards, with those that the circumstances rule out disabled,
 * and hands the chosen one to the opener. A choice is preset without a tap: the first card that
 * isn't disabled. Outside working hours a strip above the cards tells today's hours. The cards and
 * the preset are worked out anew at each render, so only the customer's tap is kept as state.
 */
import Scissors from 'lucide-react-native/icons/scissors';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import Store from 'lucide-react-native/icons/store';
import Truck from 'lucide-react-native/icons/truck';
import { useState } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { WorkingDay } from '@/core/network/answers/booking';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { getWorkingTimeContent } from '@/features/shops/business/functions/openingTimes';
import type { KioskOrderType } from '../../constants/kioskOrderTypes';
import { isKindDisabled, type OrderCircumstances, type OrderKind } from '../../functions/kioskOrders';
import { KindCards } from './KindCards';

/**
 * Carries the circumstances together with the rest, because the popup passes its whole props to
 * isKindDisabled for each card.
 */
interface KioskOrderProps extends OrderCircumstances {
  data: readonly OrderKind[];
  /** The hours of today. */
  workingTime?: WorkingDay;
  businessId?: string;
  /** The opener closes the popup when it goes on. */
  onPress: (kind: KioskOrderType) => void;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.KIOSK_ORDER]: KioskOrderProps;
  }
}

const close = () => closeModal(ModalName.KIOSK_ORDER);
/**
 * Keyed by the icon name of an order kind. A new name needs an entry here, or there is no
 * component to render for its card.
 */
const pictures = { store: Store, salon: Scissors, takeAway: ShoppingBag, shipping: Truck };

/** Asks how the customer wants to get an order. */
export function KioskOrderPopup(props: KioskOrderProps & { visible?: boolean }) {
  const { visible, data, isInWorkingTime, workingTime, businessId, onPress } = props;
  const { t } = useTranslation();
  const { color } = useCustomTheme(businessId);
  const [tapped, setTapped] = useState<KioskOrderType>();
  const cards = data.map(({ type, title, icon }) => {
    const Picture = pictures[icon];
    return {
      type,
      title,
      icon: <Picture size={normalize(36)} strokeWidth={1.5} color={color.primary} />,
      isDisabled: isKindDisabled(type, props),
    };
  });
  // A tap wins over the preset. With three kinds of which only the first is disabled, the second
  // is selected until the customer taps another. With no kinds, or with all disabled and none
  // tapped, this is undefined, which disables the button below and keeps onPress from being
  // called.
  const selected = tapped ?? cards.find(({ isDisabled }) => !isDisabled)?.type;
  const title = t('title_popup_kiosk_order_type');
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <MyModalHeader needShortenTitle={false} title={title} onRightPress={close} />
          {!isInWorkingTime && (
            <View
              style={{
                paddingHorizontal: Spacing.md,
                paddingVertical: Spacing.xs,
                backgroundColor: color.accents.secondaryTertiaryLight,
              }}
            >
              <MyTextXs>
                {t('title_kiosk_order_popup_working_time').format(getWorkingTimeContent(workingTime))}
              </MyTextXs>
            </View>
          )}
          <KindCards cards={cards} selected={selected} onSelect={setTapped} businessId={businessId} />
        </>
      }
      componentFooter={
        <MyPrimaryBottomButton
          isHideDivider
          title={t('btn_popup_kiosk_order_type_continue')}
          disable={!selected}
          color={color.primary}
          titleColor={color.primaryContrast}
          onPress={() => selected && onPress(selected)}
        />
      }
    />
  );
}
