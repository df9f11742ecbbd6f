/*
 * Lets a table pick from a shop's utility items and sends the choice as one order for the group.
 * Each row's stepper dispatches its quantity to the store, and the dialog reads the choice back
 * through hooks for the footer's count, the button's title and the order itself. The footer button
 * sends that order or, with nothing chosen, hands over to the caller's callback. Because the
 * choice lives in the store and not in the dialog, it would outlast the dialog unless it were
 * cleared when the dialog is hidden or removed.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { store, useAppDispatch } from '@/core/store/store';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { QuantityStepper } from '@/core/ui/controls/QuantityStepper';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyRow } from '@/core/ui/layout/containers';
import { MyList } from '@/core/ui/lists/MyList';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, SCREEN_HEIGHT, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { formatNumber } from '@/core/utils/number';
import { getMenuAvatar, isMenuAvailable } from '@/features/shops/catalogue/functions/menuItems';
import { KioskChatTopTab } from '../../constants/orderChat';
import { PaymentMethodType, PreviewAction } from '../../constants/orderRequests';
import { TypeChooseMenu } from '../../constants/typeChooseMenu';
import { createOrder } from '../../data/createOrder';
import { removeUtilitiesMenuSelected, setUtilitiesSelectorItem } from '../../data/orderSlice';
import { totalQuantity } from '../../functions/cart';
import { mapMenuSizeToOrderMenuListRequest, type OrderedMenu } from '../../functions/menuSelection';
import { makePreviewOrderRequest } from '../../functions/orderRequest';
import { useFetchUtilities, useUtilityItemAmount, useUtilityListSelected } from '../../hooks/useCart';
import { PictureTile } from './menuParts';

interface UtilityItemProps {
  menu: OrderedMenu;
  /**
   * Without it the row has a picture and a name but no stepper, even for an available item.
   */
  canOrder?: boolean;
  /**
   * Stops touches on the whole row, stepper included, without changing how the row looks.
   */
  isDisableItem?: boolean;
  /**
   * TYPE_ADMIN_EDIT makes the row count as available whatever its record says; with another value,
   * or none, isMenuAvailable decides.
   */
  chooseMenuType?: TypeChooseMenu;
  businessId?: string;
}

export function ClientFreeUtilityItem(props: UtilityItemProps) {
  const { menu, canOrder, isDisableItem, chooseMenuType, businessId } = props;
  const { color } = useTheme();
  const dispatch = useAppDispatch();
  const amount = useUtilityItemAmount(menu.id);
  // An unavailable item stays in the list, but its name takes another text colour and its stepper
  // is left out even if canOrder is set.
  const isAvailable = chooseMenuType === TypeChooseMenu.TYPE_ADMIN_EDIT || isMenuAvailable(menu);
  return (
    <MyRow
      role="group"
      aria-label={menu.name ?? undefined}
      style={[styles.item, { pointerEvents: isDisableItem ? 'none' : 'auto' }]}
    >
      <PictureTile
        source={getMenuAvatar(menu)}
        size={48}
        style={{ borderWidth: normalize(1), borderColor: color.interface[30] }}
      />
      <MyTextMediumSm autolink={false} numberOfLines={1} style={{ flex: 1, color: color.text[isAvailable ? 80 : 40] }}>
        {menu.name}
      </MyTextMediumSm>
      {isAvailable && canOrder && (
        <QuantityStepper
          isNotDirectChange
          quantityNumber={amount}
          businessId={businessId}
          onQuantityChanged={quantity => dispatch(setUtilitiesSelectorItem({ menu, quantity }))}
        />
      )}
    </MyRow>
  );
}

interface FreeUtilityProps {
  businessId: string;
  /** The group order of the table. */
  groupId: string;
  /** The viewer serves the table. */
  isStaff?: boolean;
  /** Called in place of an order when nothing is chosen: calls the other side. */
  callback?: () => void;
}

/**
 * Declaration merging ties the modal's name to the type of its props. `visible` isn't part of this
 * entry; the component adds it to its own props.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.FREE_UTILITY_MENU_MODAL]: FreeUtilityProps;
  }
}

const close = () => closeModal(ModalName.FREE_UTILITY_MENU_MODAL);
/**
 * Uses the store directly instead of a hook's dispatch, so one function defined here can serve as
 * the cleanup of the effect below. `void` drops what dispatch returns.
 */
const forgetChoice = () => void store.dispatch(removeUtilitiesMenuSelected());

/** What guests can have brought to their table for free, or else a call for the staff. */
export function FreeUtilityMenuModal(props: FreeUtilityProps & { visible?: boolean }) {
  const { visible = false, businessId, groupId, isStaff, callback } = props;
  const { t } = useTranslation();
  const { color } = useCustomTheme(businessId);
  const utilities = useFetchUtilities(businessId);
  // The button's title and the branch in press both test the length of this list. Keep the two
  // tests alike, or the title would promise something other than what a press does.
  const chosen = useUtilityListSelected();
  const title = t('title_client_menu_utilities_menu_request');
  // Names the other side: staff call the customer, a customer calls the staff. It is the button's
  // title while nothing is chosen.
  const call = t(isStaff ? 'btn_chat_kiosk_call_customer' : 'btn_chat_kiosk_call_staff');

  // However it is closed, also by a navigation, the choice goes with it.
  useEffect(() => (visible ? forgetChoice : undefined), [visible]);

  function press() {
    // Built from the list that this render read, before close() sets off the clearing of the
    // choice in the store.
    const order_data = mapMenuSizeToOrderMenuListRequest(chosen);
    // Comes before the branch, so the dialog closes for an order and for a call alike.
    close();
    // No empty order is sent. Without a callback the press just closes the dialog.
    if (chosen.length === 0) return callback?.();
    const request = makePreviewOrderRequest(PreviewAction.ORDER, {
      business_id: businessId,
      group_order_id: groupId,
      order_data,
      payment_method: PaymentMethodType.CASH,
    });
    // Not awaited: the dialog has already been told to close, and nothing here uses the outcome.
    void createOrder({ request, tabSelected: KioskChatTopTab.CHAT });
  }

  // The sheet takes 80% of the screen's height, so 640 of 800 points. Until the hook has
  // utilities, the list gets an empty array. A row without an id falls back to its index as key.
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      style={{ height: SCREEN_HEIGHT * 0.8 }}
      componentContent={
        <>
          <MyModalHeader needShortenTitle={false} title={title} onRightPress={close} />
          <MyList
            data={utilities?.menu_items ?? []}
            empty={<EmptyScreen />}
            keyExtractor={({ id }, index) => id || String(index)}
            renderItem={({ item }) => <ClientFreeUtilityItem canOrder menu={item} businessId={businessId} />}
          />
        </>
      }
      componentFooter={
        <MyRow style={[styles.footer, { borderColor: color.line }]}>
          <MyTextMediumSm style={globalStyles.fill}>
            {t('title_client_menu_utilities_selected_count').format(formatNumber(totalQuantity(chosen)))}
          </MyTextMediumSm>
          <MyPrimaryButton
            title={chosen.length > 0 ? t('btn_client_menu_utilities_call_order') : call}
            color={color.primary}
            titleColor={color.primaryContrast}
            onPress={press}
            style={{ minWidth: normalize(150) }}
          />
        </MyRow>
      }
    />
  );
}

const styles = StyleSheet.create({
  item: { alignItems: 'center', gap: Spacing.sm, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  footer: {
    alignItems: 'center',
    gap: Spacing.md,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderTopWidth: normalize(1),
  },
});
