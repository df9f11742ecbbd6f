/*
 * Lets a customer set the quantity and options of one menu and see the total before confirming.
 * Both live in local state, seeded from the cart's entry if one is given, and leave it only
 * through confirm. The same state feeds the total and the check that enables the button.
 * Confirming has three outcomes: the options go to the callback, an entry is replaced, or a new
 * one is added.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAppDispatch } from '@/core/store/store';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { QuantityStepper } from '@/core/ui/controls/QuantityStepper';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyRow } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, SCREEN_HEIGHT, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { formatPrice } from '@/core/utils/number';
import { getMenuAvatar } from '@/features/shops/catalogue/functions/menuItems';
import { removeMenuSelectorItem, setMenuSelectorItem } from '../../data/orderSlice';
import {
  areOptionsComplete,
  calculateMenuSelectedPrice,
  type ChosenOption,
  type MenuSelection,
  type OrderedMenu,
} from '../../functions/menuSelection';
import { MyMenuName, PictureTile } from './menuParts';
import { MenuSizeSelectedComponent } from './MenuSizeSelectedComponent';

interface ChooseOptionProps {
  menu: OrderedMenu;
  /** The cart's entry to change. Absent: a new one. */
  menuSelected?: MenuSelection;
  businessId?: string;
  /** Gets the chosen options of a single unit, to order it by itself. It doesn't go into the cart, too. */
  callback?: (options: readonly ChosenOption[]) => void;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL]: ChooseOptionProps;
  }
}

/**
 * The start when no entry is given. It is readonly, as all openings of the modal share this one
 * array.
 */
const NONE: readonly ChosenOption[] = [];
const close = () => closeModal(ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL);

/** Puts a menu into the cart with its options, or changes what is there. Only its button writes to the cart. */
export function ClientChooseMenuOptionModal(props: ChooseOptionProps & { visible?: boolean }) {
  const { visible, menu, menuSelected, businessId, callback } = props;
  const { t } = useTranslation();
  const { color } = useCustomTheme(businessId);
  const dispatch = useAppDispatch();
  // Falls back to 1 for a quantity of 0 as well as for a missing entry, in line with the stepper's
  // minimum of 1. Like the options below, it is read at mount only; a later change of menuSelected
  // isn't taken over.
  const [quantity, setQuantity] = useState(menuSelected?.quantity || 1);
  const [selectedOptions, setSelectedOptions] = useState(menuSelected?.selected_options ?? NONE);
  // A menu without options gives an empty list, so the selection and the completeness check need
  // no case for it.
  const groups = menu.options ?? [];
  const currency = menu.currency ?? undefined;
  const title = t('title_client_menu_detail_menu_selection');

  // Tied to the button, which stays disabled until areOptionsComplete accepts the options for the
  // current quantity, so no check is repeated here.
  function confirm() {
    // Comes before the dispatches and returns, so with a callback the cart is left alone even if
    // menuSelected is given. The quantity isn't handed over; the stepper is disabled in this case,
    // which keeps a new choice at 1.
    if (callback) {
      callback(selectedOptions);
      return close();
    }
    // Options tell entries apart, so a changed choice can belong under another key. Without
    // removing the old entry first, changing 2 soups from mild to hot could leave the 2 mild ones
    // in the cart beside the 2 hot ones.
    if (menuSelected) dispatch(removeMenuSelectorItem(menuSelected.idsCompare));
    dispatch(setMenuSelectorItem({ menu, quantity, selectedOptions, businessId }));
    close();
  }

  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      style={{ height: SCREEN_HEIGHT - normalize(200) }}
      componentContent={
        <>
          <MyModalHeader needShortenTitle={false} title={title} onRightPress={close} />
          <MyRow role="group" aria-label={menu.name ?? undefined} style={styles.menu}>
            <PictureTile source={getMenuAvatar(menu)} size={48} />
            <View style={globalStyles.fill}>
              <MyMenuName menu={menu} businessId={businessId} />
              <MyTextXsGray numberOfLines={1}>{formatPrice(menu.price, currency)}</MyTextXsGray>
            </View>
            <QuantityStepper
              keepMinusButton
              minNumber={1}
              quantityNumber={quantity}
              disableButton={!!callback}
              businessId={businessId}
              onQuantityChanged={setQuantity}
            />
          </MyRow>
          <MyDivider />
          <ScrollView style={globalStyles.fill}>
            <MenuSizeSelectedComponent
              data={groups}
              optionSelectedList={selectedOptions}
              menuQuantity={quantity}
              currency={currency}
              businessId={businessId}
              onUpdateOptionSelected={setSelectedOptions}
            />
          </ScrollView>
        </>
      }
      componentFooter={
        <MyRow style={[styles.footer, { borderColor: color.line }]}>
          <View style={globalStyles.fill}>
            <MyTextXsGray>{t('title_client_menu_detail_menu_total')}</MyTextXsGray>
            <MyTextBold numberOfLines={1}>
              {formatPrice(calculateMenuSelectedPrice(menu.price, quantity, selectedOptions), currency)}
            </MyTextBold>
          </View>
          <MyPrimaryButton
            title={t(
              menuSelected ? 'title_client_add_number_menu_size_update' : 'title_client_add_number_menu_size_add',
            )}
            disable={!areOptionsComplete(groups, selectedOptions, quantity)}
            color={color.primary}
            titleColor={color.primaryContrast}
            onPress={confirm}
            style={styles.button}
          />
        </MyRow>
      }
    />
  );
}

const styles = StyleSheet.create({
  menu: { alignItems: 'center', gap: Spacing.sm, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  footer: {
    alignItems: 'center',
    gap: Spacing.md,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderTopWidth: normalize(1),
  },
  button: { flex: 1.4 },
});
