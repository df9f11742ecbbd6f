import i18n from '@/core/i18n/i18n';
import { onGotoMaintainScreen, onGotoUpdateScreen } from '@/core/navigation/navigation';
import { launchScreen } from '@/core/platform/launchScreen';
import { showAlertDialog } from '@/core/utils/feedback';
import { MaintenanceNotice, ResponseBody, UpdateNotice } from './answers/envelope';
import { ResponseCode } from './envelope';
import { RequestFailure } from './failure';
import { tryDecode } from './shapes';

const showBlocked = (message: string | undefined, button: string) =>
  showAlertDialog({
    title: i18n.t('title_auth_warning'),
    message,
    buttons: [{ text: i18n.t(button) }],
  });

/** Result codes that are handled app-wide, whatever the request. The caller has no message left to show. */
const answeredForAll: Record<number, (body: ResponseBody) => void> = {
  [ResponseCode.MAINTENANCE]({ data }) {
    launchScreen.hide();
    onGotoMaintainScreen(tryDecode(MaintenanceNotice, data));
  },
  [ResponseCode.REQUIRE_UPDATE]({ data }) {
    launchScreen.hide();
    onGotoUpdateScreen(tryDecode(UpdateNotice, data)?.required_update_message ?? undefined);
  },
  [ResponseCode.ERROR_USER_TEMPORARILY_BLOCK]: ({ message }) => showBlocked(message, 'btn_auth_warning_got_it'),
  [ResponseCode.ERROR_USER_FOREVER_BLOCK]: ({ message }) => showBlocked(message, 'btn_auth_warning_contact_support'),
};

export const isAnsweredForAll = (code: number | undefined) => code !== undefined && code in answeredForAll;

export interface Answer {
  status: number;
  data: unknown;
}

/**
 * Extracts the result of a 2xx response. Without data, the server's message is the result. For a yes/no request
 * (`isQuestion`) that message would read as a yes, so an explicit no rejects the call.
 */
export function parseBody({ status, data: sent }: Answer, isQuestion = false): unknown {
  if (status !== ResponseCode.SUCCESS) {
    throw new RequestFailure('status', { code: status, message: i18n.t('error_app_connect_to_server') });
  }
  const body = tryDecode(ResponseBody, sent);
  // Something else has answered, such as the sign-in page of a hotel's Wi-Fi.
  if (!body) throw new RequestFailure('unreadable', { message: i18n.t('error_connect_to_server') });

  const { code, data, message } = body;
  if (isAnsweredForAll(code)) {
    answeredForAll[code]!(body);
    throw new RequestFailure('refused', { code });
  }
  const isNo = isQuestion && (data === false || data === 0);
  if (code !== ResponseCode.SUCCESS || isNo) throw new RequestFailure('refused', { code, data, message });
  return data || message;
}
