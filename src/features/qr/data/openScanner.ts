import i18n from '@/core/i18n/i18n';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isShortLink } from '@/core/network/shortLinks';
import { deepLinks } from '@/core/platform/deepLinks';
import { extractPathData } from '@/core/utils/appLinks/pathData';
import { showAlertDialog } from '@/core/utils/feedback';
import { runWithoutBlock } from '@/core/utils/timing';
import { ChangeQrType } from '../constants/changeQrType';

function isAppLink(text: string) {
  try {
    return !!extractPathData(text).type;
  } catch {
    return false;
  }
}

/**
 * Anybody can print a code, so it opens only a place in the app or, behind a short link, a page of our own: never a
 * foreign page or another app.
 */
function openScanned(text: string) {
  if (isAppLink(text) || isShortLink(text)) deepLinks.open(text);
  // Not before the scanner has gone, which takes open dialogs with it.
  else runWithoutBlock(() => showAlertDialog({ message: i18n.t('error_app_link_open').format(text) }));
}

/** Scans a code and opens the place in the app that it names. */
export const openScanner = () =>
  requireLoginAndRun(() =>
    navigate(ScreenConstant.SCAN_QRCODE_SCREEN, { type: ChangeQrType.TAKE_QR_LINK, onTakeQrData: openScanned }),
  );
