/*
 * Lists the cart's entries for one menu and offers a button to add another choice of options. The
 * modal reads the entries from the cart by the menu's id and passes them to the list, whose rows
 * change or remove them through the store. As the modal subscribes to the cart, the list follows
 * such changes while it is open.
 */
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyAddButton } from '@/core/ui/buttons/bottomButtons';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyList } from '@/core/ui/lists/MyList';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal, openModal } from '@/core/ui/modals/modalRegistry';
import { ButtonSize, normalize, Spacing } from '@/core/ui/sizes';
import type { MenuSelection, OrderedMenu } from '../../functions/menuSelection';
import { useMenuSelectedByMenuId } from '../../hooks/useCart';
import { ClientMenuSelectedItem } from './ClientMenuSelectedItem';

interface EditMenuSizeProps {
  menu: OrderedMenu;
  businessId?: string;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.CLIENT_EDIT_MENU_SIZE_MODAL]: EditMenuSizeProps;
  }
}

const close = () => closeModal(ModalName.CLIENT_EDIT_MENU_SIZE_MODAL);

/**
 * The menu is passed beside its entries, since the add button needs it even when the list is
 * empty.
 */
interface ChoicesProps {
  menuSelecteds: MenuSelection[];
  originMenu: OrderedMenu;
  businessId?: string;
}

/**
 * The add button opens the option modal without menuSelected, which makes its confirm add an entry
 * instead of replacing one. Rows are keyed by idsCompare, the key by which the cart removes an
 * entry, because the menu's id is the same for all rows here.
 */
export function EditNumberSizeMenuComponent({ menuSelecteds, originMenu, businessId }: ChoicesProps) {
  const { t } = useTranslation();
  return (
    <>
      <MyAddButton
        title={t('title_client_add_number_menu_size')}
        heightType={ButtonSize.xs}
        businessId={businessId}
        onPress={() => openModal(ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL, { menu: originMenu, businessId })}
        style={{ alignSelf: 'flex-start', marginHorizontal: Spacing.md, marginVertical: Spacing.sm }}
        styleButton={{ paddingHorizontal: Spacing.sm }}
      />
      <View style={{ height: normalize(350), flexShrink: 1 }}>
        <MyList
          data={menuSelecteds}
          empty={<EmptyScreen />}
          keyExtractor={({ idsCompare }) => idsCompare}
          renderItem={({ item }) => <ClientMenuSelectedItem menuSelected={item} businessId={businessId} />}
        />
      </View>
    </>
  );
}

/** What the cart has of one menu: each choice of options is an entry of its own. */
export function ClientEditMenuSizeModal({ visible, menu, businessId }: EditMenuSizeProps & { visible?: boolean }) {
  const { t } = useTranslation();
  // Can become empty while the modal is open, once the last entry is deleted. The list then shows
  // the empty screen, and the modal stays until it is closed.
  const menuSelecteds = useMenuSelectedByMenuId(menu.id);
  const title = t('title_client_edit_number_menu_size');
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      style={{ height: normalize(450) }}
      componentContent={
        <>
          <MyModalHeader needShortenTitle={false} title={title} onRightPress={close} />
          <EditNumberSizeMenuComponent menuSelecteds={menuSelecteds} originMenu={menu} businessId={businessId} />
        </>
      }
    />
  );
}
