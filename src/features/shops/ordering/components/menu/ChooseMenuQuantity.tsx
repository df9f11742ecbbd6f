/*
 * Shows a stepper for one menu and decides what a press on it does. A menu without options has its
 * new quantity sent to the cart at once; one with options goes through a modal, because a number
 * alone doesn't say which options are meant.
 */
import { View } from 'react-native';
import { useAppDispatch } from '@/core/store/store';
import { QuantityStepper } from '@/core/ui/controls/QuantityStepper';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { setMenuSelectorItem } from '../../data/orderSlice';
import type { OrderedMenu } from '../../functions/menuSelection';
import { useMenuItemAmount } from '../../hooks/useCart';

interface ChooseMenuQuantityProps {
  menu: OrderedMenu;
  businessId?: string;
}

/** How many of a menu are in the cart. It subscribes to that number alone, so a long menu needn't render again. */
export function ChooseMenuQuantity({ menu, businessId }: ChooseMenuQuantityProps) {
  const dispatch = useAppDispatch();
  const amount = useMenuItemAmount(menu.id);

  // With options, the quantity is ignored and the amount before the press decides: at 0 the
  // options are asked for, at 2 the modal with the existing entries opens, for plus and minus
  // alike.
  function change(quantity: number) {
    if (!menu.options?.length) dispatch(setMenuSelectorItem({ menu, quantity, businessId }));
    else if (amount > 0) openModal(ModalName.CLIENT_EDIT_MENU_SIZE_MODAL, { menu, businessId });
    else openModal(ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL, { menu, businessId });
  }
  return (
    <View role="group" aria-label={menu.name ?? undefined}>
      <QuantityStepper isNotDirectChange quantityNumber={amount} onQuantityChanged={change} businessId={businessId} />
    </View>
  );
}
