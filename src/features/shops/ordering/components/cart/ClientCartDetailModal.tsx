/*
 * Lists the selected entries in a modal, with a button in the header that empties the cart and the
 * cart bar as footer. The list reads the store through `useMenuListSelected`, and `CartComponent`
 * does the same with the same business id, so rows and total stay in step without passing entries
 * along. Ordering is left entirely to that bar.
 */
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAppDispatch } from '@/core/store/store';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyList } from '@/core/ui/lists/MyList';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getBusinessCurrencyUnit } from '@/core/utils/number';
import { removeAllMenuSelected } from '../../data/orderSlice';
import { useMenuListSelected } from '../../hooks/useCart';
import { ClientMenuSelectedItem } from '../menu/ClientMenuSelectedItem';
import { CartComponent } from './CartComponent';

/**
 * Both ids go on to the cart bar, where they become part of the purpose of the order. The business
 * id also selects the entries and the currency.
 */
interface CartDetailProps {
  businessId?: string;
  groupId?: string;
}

/**
 * Makes the props of the cart modal part of the registry's typed list.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.CLIENT_CART_DETAIL]: CartDetailProps;
  }
}

/**
 * Also given to the cart bar as `onMenuSelected`, which travels within the purpose to `orderCart`.
 */
const close = () => closeModal(ModalName.CLIENT_CART_DETAIL);

/** Everything in the cart, above the cart bar. */
export function ClientCartDetailModal({ visible, businessId, groupId }: CartDetailProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const dispatch = useAppDispatch();
  // The `idsCompare` of an entry is its list key, so two entries must not share one. With no
  // entries the list shows the empty screen.
  const entries = useMenuListSelected(businessId);
  const title = t('title_client_cart_detail_menu_selected');

  // Empties the cart at once, without asking, and closes the modal, since there is nothing left to
  // show.
  function clean() {
    dispatch(removeAllMenuSelected());
    close();
  }
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <MyModalHeader
            needShortenTitle={false}
            title={title}
            rightCustomComponent={null}
            rightText={t('btn_client_cart_detail_clean_all')}
            rightLabel={undefined}
            rightTextStyle={{ color: color.accents.primary }}
            onRightPress={clean}
          />
          <View style={{ width: '100%', height: normalize(288), flexShrink: 1 }}>
            <MyList
              data={entries}
              empty={<EmptyScreen />}
              keyExtractor={({ idsCompare }) => idsCompare}
              renderItem={({ item }) => <ClientMenuSelectedItem menuSelected={item} businessId={businessId} />}
            />
          </View>
        </>
      }
      componentFooter={
        <CartComponent
          currency={getBusinessCurrencyUnit(businessId)}
          groupId={groupId}
          businessId={businessId}
          onMenuSelected={close}
        />
      }
    />
  );
}
