import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import i18n from '@/core/i18n/i18n';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { scanner } from '@/core/platform/scanner';
import { openUrl } from '@/core/utils/actions/links';
import { isAnyModalOpen, showError } from '@/core/utils/feedback';
import { ChangeQrType, type QrTarget } from '../constants/changeQrType';
import { createScanGate } from '../functions/scanGate';
import { useCameraPermission } from './useCameraPermission';
import { useUpdateQR } from './useUpdateQR';

export interface ScanParams {
  type?: ChangeQrType;
  /** Gets the scanned text. It wins over `type`. */
  onTakeQrData?: (text: string) => unknown;
  businessId?: string;
  customData?: QrTarget;
}

/** Takes one code from the camera or from a picture and hands its text on. */
export function useScanning({ type, onTakeQrData, businessId, customData }: ScanParams) {
  const navigation = useNavigation();
  const { updateQr } = useUpdateQR();
  const [gate] = useState(createScanGate);

  const resetQrProcess = () => {
    if (!isAnyModalOpen()) gate.rearm();
  };
  const camera = useCameraPermission({ onActive: resetQrProcess, onInactive: gate.cancelRearming });

  function apply(text: string) {
    if (type === ChangeQrType.TAKE_QR_LINK) goBack();
    else updateQr({ businessId, qrData: text, customData, type, onFailure: resetQrProcess });
  }

  function onQRCodeResult(text?: string) {
    if (!gate.take()) return;
    if (!text) return resetQrProcess();
    if (onTakeQrData) {
      // Leave first: the callback may open a screen at once, and going back would then close that one.
      goBack();
      onTakeQrData(text);
      return;
    }
    try {
      apply(text);
    } catch {
      void openUrl(text);
      resetQrProcess();
    }
  }

  const detectImageByUri = (uri: string) =>
    scanner.readPicture(uri).then(
      // The person may have left the scanner while the picture was decoded.
      ([text]) => navigation.isFocused() && onQRCodeResult(text),
      () => showError(i18n.t('error_scan_qrcode_choose_image')),
    );

  return {
    camera,
    onCodes([text]: string[]) {
      if (text && gate.passCamera()) onQRCodeResult(text);
    },
    onChoosePicker: () =>
      navigate(ScreenConstant.PHOTO_PICKER, {
        maxSelection: 1,
        canCrop: false,
        callback: picked => void detectImageByUri(picked[0]?.uri ?? ''),
      }),
  };
}
