import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { deepLinks } from '@/core/platform/deepLinks';
import { ChangeQrType } from '../constants/changeQrType';

/** Scans a code and opens it as an app link. Any other text opens nothing. */
export const openScanner = () =>
  requireLoginAndRun(() =>
    navigate(ScreenConstant.SCAN_QRCODE_SCREEN, { type: ChangeQrType.TAKE_QR_LINK, onTakeQrData: deepLinks.open }),
  );
