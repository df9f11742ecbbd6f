/*
 * Three dialogs that ask for a name, all drawn by NameDialog with their own texts and length
 * limits. CreateGroupModal creates or renames a group under the app's loading overlay.
 * CreateGroupMenuModal creates one under a loading state inside the dialog and hands the result to
 * its opener. CreateOptionMenuModal sends no request: it checks the name against the existing
 * options and passes it on. The first two close after the server has accepted the name, so a
 * failure leaves what was typed in place.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MenuGroupModel, MenuOptionModel } from '@/core/network/answers/menus';
import { asFailure } from '@/core/network/failure';
import { keyboard } from '@/core/platform/keyboard';
import { useAppDispatch } from '@/core/store/store';
import { HomeLoadingAbsolute } from '@/core/ui/lists/screenStates';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { hideLoading, showLoading, showSuccess } from '@/core/utils/feedback';
import { useIsMounted } from '@/core/utils/hooks/useIsMounted';
import { createGroupMenu, updateGroupMenu } from '@/features/shops/business/data/businessActions';
import { MenuItemType } from '../constants/menus';
import { NameDialog } from './NameDialog';

/**
 * Kept apart from the props that the registry lists below, so whoever opens a dialog isn't asked
 * for it.
 */
interface Shown {
  visible?: boolean;
}

interface GroupProps {
  businessId: string;
  /** The group to rename, with all its items: those that it lacks would leave the group. Absent for a new one. */
  groupData?: MenuGroupModel;
}

interface GroupMenuProps {
  businessId: string;
  /** Gets the new group. */
  callback?: (group: MenuGroupModel | string) => void;
  /**
   * Counts as NORMAL when left out.
   */
  type?: MenuItemType;
}

interface OptionProps {
  /** The options that the business has already. */
  options?: readonly MenuOptionModel[];
  /** Gets the name. The caller creates the option. */
  callback?: (name: string) => void;
}

/**
 * Merges the dialogs' props into the registry's interface, which ties each modal name to its props
 * in the type checker. A dialog with new props needs its change made in the types named here.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.CREATE_GROUP_MODAL]: GroupProps;
    [ModalName.CREATE_GROUP_MENU_MODAL]: GroupMenuProps;
    [ModalName.CREATE_OPTION_MENU_MODAL]: OptionProps;
  }
}

/** Creates a menu group, or renames one. */
export function CreateGroupModal({ visible, businessId: business_id, groupData }: GroupProps & Shown) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();

  // Both requests share these callbacks. Loading is hidden first on either outcome, since nothing
  // else here would take the overlay away.
  const save = (typed: string) => {
    const name = typed.trim();
    const callback = {
      onStart: showLoading,
      onSuccess() {
        hideLoading();
        closeModal(ModalName.CREATE_GROUP_MODAL);
        showSuccess(t('msg_menu_group_updated'));
      },
      // The dialog isn't closed here, so the name can be corrected and sent again.
      onFailure(error: unknown) {
        hideLoading();
        showFormError(asFailure(error).message);
      },
    };
    // Without a group to rename, a new one starts out active and empty.
    if (!groupData) {
      return dispatch(createGroupMenu({ request: { business_id, name, is_active: true, menu_items: [] }, callback }));
    }
    // The active flag is sent back as it was, so that renaming a group doesn't switch it on or
    // off.
    const { id: category_id, is_active } = groupData;
    // Positions are numbered anew from the order of the array: items with the ids 7 and 3 are sent
    // as 7 at position 0 and 3 at position 1. The array must therefore be in display order.
    const menu_items = groupData.menu_items?.map(({ id }, position) => ({ menu_item_id: id, position }));
    // If the group came without an item list, the field is left out of the request altogether. An
    // empty list would be a different statement, that the group has no items.
    const request = { business_id, category_id, is_active, name, ...(menu_items && { menu_items }) };
    return dispatch(updateGroupMenu({ request, callback }));
  };

  return (
    <NameDialog
      visible={visible}
      modal={ModalName.CREATE_GROUP_MODAL}
      texts={{
        title: 'title_create_group_modal',
        hint: 'hint_create_group_modal_name',
        cancel: 'btn_create_group_modal_cancel',
        confirm: 'btn_create_group_modal_confirm',
        required: 'invalid_create_group_require_name',
      }}
      name={groupData?.name}
      maxLength={160}
      onConfirm={save}
    />
  );
}

/** Creates a menu group for a form that needs one. */
export function CreateGroupMenuModal({ visible, type = MenuItemType.NORMAL, ...props }: GroupMenuProps & Shown) {
  const dispatch = useAppDispatch();
  // Read when the answer arrives, not when the request starts, because the dialog can go away in
  // between.
  const isMounted = useIsMounted();
  const [isLoading, setIsLoading] = useState(false);

  // `fail` comes from NameDialog and takes the message of a failed request, so no toast or alert
  // is raised here.
  const create = (typed: string, fail: (error: string) => void) => {
    keyboard.dismiss();
    setIsLoading(true);
    dispatch(
      createGroupMenu({
        request: { business_id: props.businessId, name: typed.trim(), type },
        callback: {
          // The opener gets the new group even when the dialog is gone by then, because the group
          // exists on the server either way.
          onSuccess(group) {
            setIsLoading(false);
            props.callback?.(group);
            // It may have been closed meanwhile, and opened again.
            if (isMounted.current) closeModal(ModalName.CREATE_GROUP_MENU_MODAL);
          },
          onFailure(error) {
            setIsLoading(false);
            fail(asFailure(error).message);
          },
        },
      }),
    );
  };

  return (
    <NameDialog
      visible={visible}
      modal={ModalName.CREATE_GROUP_MENU_MODAL}
      texts={{
        title: 'title_create_group_menu_modal',
        hint: 'hint_admin_menu_choose_category_input_name',
        cancel: 'btn_create_group_menu_modal_cancel',
        confirm: 'btn_create_group_menu_modal_confirm',
        required: 'invalid_create_group_menu_require_name',
      }}
      maxLength={60}
      onConfirm={create}
    >
      {isLoading && <HomeLoadingAbsolute />}
    </NameDialog>
  );
}

/** Asks how a new option is to be called. */
export function CreateOptionMenuModal({ visible, options, callback }: OptionProps & Shown) {
  const { t } = useTranslation();
  return (
    <NameDialog
      visible={visible}
      modal={ModalName.CREATE_OPTION_MENU_MODAL}
      texts={{
        title: 'title_admin_menu_option_create_type',
        hint: 'hint_admin_menu_option_create_new_type',
        cancel: 'btn_create_option_create_new_type_modal_cancel',
        confirm: 'btn_create_option_create_new_type_modal_confirm',
        required: 'invalid_create_group_menu_require_name',
      }}
      maxLength={60}
      onConfirm={(typed, fail) => {
        // Names are compared exactly, so "Size" is accepted beside "size". A duplicate returns
        // before the callback and the closing, which leaves the dialog open with the message.
        if (options?.some(({ name }) => name === typed)) return fail(t('invalid_menu_option_duplicate_name'));
        keyboard.dismiss();
        callback?.(typed);
        return closeModal(ModalName.CREATE_OPTION_MENU_MODAL);
      }}
    />
  );
}
