/*
 * Asks before an address is deleted, and calls onDone only if deleteAddress resolved to true, so
 * after a failure or a cancel the caller hears nothing and its screen can stay as it is.
 */
import i18n from '@/core/i18n/i18n';
import type { UserAddress } from '@/core/network/answers/addresses';
import { showAlertDialog } from '@/core/utils/feedback';
import { deleteAddress } from './addressBook';

export function confirmDeleteAddress({ id }: UserAddress, onDone?: () => void) {
  const remove = async () => {
    if (await deleteAddress({ address_id: id })) onDone?.();
  };
  showAlertDialog({
    message: i18n.t('title_delete_address_confirm'),
    buttons: [
      { text: i18n.t('btn_create_address_confirm_delete_cancel'), style: 'cancel' },
      { text: i18n.t('btn_create_address_confirm_delete_ok'), onPress: () => void remove() },
    ],
  });
}
