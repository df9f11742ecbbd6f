import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isShortLink } from '@/core/network/shortLinks';
import { deepLinks } from '@/core/platform/deepLinks';
import { openUrl, showLinkError } from '@/core/utils/actions/links';
import { isOwnLink } from '@/core/utils/actions/makeLinks';
import { isPlaceInApp } from '@/core/utils/appLinks/dynamicLinkType';
import { extractPathData } from '@/core/utils/appLinks/pathData';
import { runWithoutBlock } from '@/core/utils/timing';
import { ChangeQrType } from '../constants/changeQrType';

function typeOf(text: string) {
  try {
    return extractPathData(text).type;
  } catch {
    return '';
  }
}

/** Anybody can print a code, so it opens only a place in the app or a page of our own: never a foreign page or another app. */
function openScanned(text: string) {
  const type = typeOf(text);
  if (isPlaceInApp(type) || isShortLink(text)) return deepLinks.open(text);
  const open = type && isOwnLink(text) ? openUrl : showLinkError;
  // Not before the scanner has gone, which takes open dialogs with it.
  runWithoutBlock(() => void open(text));
}

/** Scans a code and opens what it names. */
export const openScanner = () =>
  requireLoginAndRun(() =>
    navigate(ScreenConstant.SCAN_QRCODE_SCREEN, { type: ChangeQrType.TAKE_QR_LINK, onTakeQrData: openScanned }),
  );
