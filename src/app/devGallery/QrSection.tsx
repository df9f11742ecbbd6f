/*
 * Opens the QR code dialogs of a business and the loading dialog of an export. The dialogs read
 * from a Redux store, so the code creates one at load, fills it with two businesses, and wraps
 * each modal in a provider for it. Once the section has mounted and registered the wrapped modals,
 * its openers find them by name.
 */
import { useEffect, type ComponentType } from 'react';
import { Provider } from 'react-redux';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal, openModal, registerModals } from '@/core/ui/modals/modalRegistry';
import { DynamicLinkType } from '@/core/utils/appLinks/dynamicLinkType';
import { MyQrCodePopUp } from '@/features/qr/components/MyQrCodePopUp';
import { MyQrCodeUnassigned } from '@/features/qr/components/MyQrCodeUnassigned';
import { ShowLoadingExportModal } from '@/features/qr/components/ShowLoadingExportModal';
import { RoleType } from '@/features/shops/business/constants/roles';
import { fetchBusinessDetailSuccess } from '@/features/shops/business/data/businessSlice';
import { createAppStore } from '../store';
import { Openers } from './Example';

const { store } = createAppStore();
// The ids link these records to the openers below. They differ in the remaining duration: 30 for
// one, 0 for the other.
store.dispatch(fetchBusinessDetailSuccess({ id: 'open', role: RoleType.OWNER, qr_remaining_duration: 30 }));
store.dispatch(fetchBusinessDetailSuccess({ id: 'locked', role: RoleType.OWNER, qr_remaining_duration: 0 }));

/**
 * Call it at module level, as here. Each call makes a new component type, and doing so during
 * render would make React remount the modal and lose its state.
 */
const withStore =
  <Props extends object>(Modal: ComponentType<Props>) =>
  (props: Props) => (
    <Provider store={store}>
      <Modal {...props} />
    </Provider>
  );

const modals = {
  [ModalName.QR_CODE_POPUP]: withStore(MyQrCodePopUp),
  [ModalName.QR_CODE_UNASSIGNED]: withStore(MyQrCodeUnassigned),
  [ModalName.EXPORT_QR_LOADING_MODAL]: withStore(ShowLoadingExportModal),
};

/**
 * Without a business id the code is shown with its buttons hidden, which is the case of the stamp.
 */
const showCode = (businessId?: string) =>
  openModal(ModalName.QR_CODE_POPUP, {
    qrCodeModel: { type: DynamicLinkType.SERVER, data: { businessId, dynamicLink: 'https://example.com/TABLE/7' } },
    description: 'Table 7',
    hideButtons: !businessId,
  });

const popups = {
  'A manager’s code': () => showCode('open'),
  'A locked code': () => showCode('locked'),
  'A stamp’s code': () => showCode(),
  'No code yet, for a manager': () => openModal(ModalName.QR_CODE_UNASSIGNED, { businessId: 'open' }),
  'No code yet, for a customer': () => openModal(ModalName.QR_CODE_UNASSIGNED, {}),
  'Export for three seconds': () => {
    openModal(ModalName.EXPORT_QR_LOADING_MODAL, { business_id: 'open', template_id: 'A4', items: [] });
    // The timer belongs to no component, so it closes the dialog by name after 3000 ms even if the
    // section has unmounted by then.
    setTimeout(() => closeModal(ModalName.EXPORT_QR_LOADING_MODAL), 3000);
  },
};

export function QrSection() {
  // On mount, to replace the plain modals that the workshop registers as it loads: it has no store of its own.
  useEffect(() => void registerModals(modals), []);
  return <Openers name="QR codes of a business" of={popups} />;
}
