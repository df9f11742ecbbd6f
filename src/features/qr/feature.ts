/*
 * Maps the QR screen and its modals to loaders. Each entry imports its module only when called and
 * resolves to the component itself, so registering the feature loads none of them. `satisfies`
 * checks the shape and keeps the exact keys.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';

export const qrFeature = {
  screens: {
    [ScreenConstant.SCAN_QRCODE_SCREEN]: async () => (await import('./screens/ScanQrCodeScreen')).ScanQrCodeScreen,
  },
  modals: {
    [ModalName.SHARE_CHANNEL_SHEET]: async () =>
      (await import('./components/ShareChannelBottomSheet')).ShareChannelBottomSheet,
    [ModalName.QR_CODE_POPUP]: async () => (await import('./components/MyQrCodePopUp')).MyQrCodePopUp,
    [ModalName.QR_CODE_UNASSIGNED]: async () => (await import('./components/MyQrCodeUnassigned')).MyQrCodeUnassigned,
    [ModalName.EXPORT_QR_LOADING_MODAL]: async () =>
      (await import('./components/ShowLoadingExportModal')).ShowLoadingExportModal,
  },
} satisfies Feature;
