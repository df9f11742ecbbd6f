/*
 * Offers the actions for one support request: an action sheet leads to the support chat or, after
 * a confirmation, to the deletion. The deletion itself runs in a worker, which reports back
 * through callbacks.
 */
import i18n from '@/core/i18n/i18n';
import type { SupportRequest } from '@/core/network/answers/support';
import { asFailure } from '@/core/network/failure';
import { store } from '@/core/store/store';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { openChatSupport } from '@/core/utils/actions/links';
import { hideLoading, showAlertDialog, showError, showLoading, showSuccess } from '@/core/utils/feedback';
import { deleteSupportRequest } from './supportRequestActions';

/**
 * Entries are told apart by id, since their positions shift when the edit entry is left out.
 */
const EDIT = 0;
const DELETE = 1;

/**
 * The loading indicator is hidden in both callbacks, so neither outcome leaves it on the screen.
 */
function remove({ id }: SupportRequest) {
  showLoading();
  store.dispatch(
    deleteSupportRequest({
      support_request_id: id,
      callback: {
        onSuccess() {
          showSuccess(i18n.t('msg_support_request_delete'));
          hideLoading();
        },
        // The row stays in the list, because the worker removes it after a success.
        onFailure(error) {
          showError(asFailure(error).message);
          hideLoading();
        },
      },
    }),
  );
}

const askToDelete = (request: SupportRequest) =>
  showAlertDialog({
    message: i18n.t('msg_support_request_delete_confirm'),
    buttons: [
      { text: i18n.t('btn_app_cancel'), style: 'cancel' },
      { text: i18n.t('btn_app_confirm'), onPress: () => remove(request) },
    ],
  });

/** No screen writes or shows a single request. Whatever somebody wants to add, they tell the staff in the support chat. */
export const openRequestScreen = () => void openChatSupport();

/** A request that has been answered can't be edited any more. */
export function openRequestMenu(request: SupportRequest) {
  // With replied_at set, the sheet has the delete entry alone.
  const edit = { id: EDIT, name: i18n.t('menu_support_request_edit') };
  openActionSheet({
    title: i18n.t('title_app_modal_optional'),
    datas: [...(request.replied_at ? [] : [edit]), { id: DELETE, name: i18n.t('menu_support_request_delete') }],
    onPress: entry => (entry?.id === EDIT ? openRequestScreen() : askToDelete(request)),
  });
}
