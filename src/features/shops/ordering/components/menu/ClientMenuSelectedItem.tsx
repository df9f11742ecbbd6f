/*
 * Shows one cart entry with quantity, name, chosen options and price, and lets the customer change
 * it. In a goods mall a stepper does that; elsewhere a pencil opens the option modal and a bin
 * removes the entry. The row keeps no state of its own: its buttons act through the store or a
 * modal, and what it shows comes in as a prop.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAppDispatch } from '@/core/store/store';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyRow } from '@/core/ui/layout/containers';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, SecondaryPriceText } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatPrice } from '@/core/utils/number';
import { getMenuAvatar } from '@/features/shops/catalogue/functions/menuItems';
import { removeMenuSelectorItem } from '../../data/orderSlice';
import type { MenuSelection } from '../../functions/menuSelection';
import { ChooseMenuQuantity } from './ChooseMenuQuantity';
import { MyMenuName, OptionItemSelectedComponent, PictureTile } from './menuParts';

interface ClientMenuSelectedItemProps {
  menuSelected: MenuSelection;
  businessId?: string;
  isGoodsMall?: boolean;
}

const ICON_SIZE = normalize(24);

/** A row of the cart. */
export function ClientMenuSelectedItem({ menuSelected, businessId, isGoodsMall }: ClientMenuSelectedItemProps) {
  // The price is shown as the entry has it; the row doesn't multiply it by the quantity. Name,
  // picture and currency come from the entry's originMenu.
  const { originMenu, quantity, price, selected_options, idsCompare } = menuSelected;
  const { t } = useTranslation();
  const { color } = useTheme();
  const dispatch = useAppDispatch();
  // Handing over menuSelected is what makes the modal start from this entry and replace it on
  // confirm; with the menu alone it would start at quantity 1 and add an entry.
  const edit = () =>
    openModal(ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL, { menu: originMenu, menuSelected, businessId });
  // The stepper goes by the menu's id, whereas the bin removes by idsCompare and so leaves other
  // entries of the same menu alone. The icon buttons name the menu in their labels, so that a
  // screen reader can tell the rows of different menus apart.
  return (
    <MyRow style={styles.row}>
      <PictureTile source={getMenuAvatar(originMenu)} size={48} />
      <View style={globalStyles.fill}>
        <MyRow style={{ alignItems: 'center' }}>
          <MyTextBoldSm style={{ minWidth: normalize(20) }}>{quantity}</MyTextBoldSm>
          <MyMenuName menu={originMenu} businessId={businessId} />
        </MyRow>
        {!!selected_options?.length && (
          <OptionItemSelectedComponent isOrder optionItemSelectedList={selected_options} />
        )}
        <SecondaryPriceText>{formatPrice(price, originMenu.currency ?? undefined)}</SecondaryPriceText>
      </View>
      {isGoodsMall ? (
        <ChooseMenuQuantity menu={originMenu} businessId={businessId} />
      ) : (
        <MyRow style={{ gap: Spacing.md }}>
          <MyIconButton
            aria-label={`${t('btn_app_edit')}: ${originMenu.name ?? ''}`}
            icon={<Pencil size={ICON_SIZE} color={color.interface[80]} />}
            onPress={edit}
          />
          <MyIconButton
            aria-label={`${t('btn_app_delete')}: ${originMenu.name ?? ''}`}
            icon={<Trash2 size={ICON_SIZE} color={color.interface[80]} />}
            onPress={() => dispatch(removeMenuSelectorItem(idsCompare))}
          />
        </MyRow>
      )}
    </MyRow>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: Spacing.sm, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
});
