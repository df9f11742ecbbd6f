import i18n from '@/core/i18n/i18n';
import { onGotoMaintainScreen, onGotoUpdateScreen } from '@/core/navigation/navigation';
import { launchScreen } from '@/core/platform/launchScreen';
import { showAlertDialog } from '@/core/utils/feedback';
import { isPlainRecord } from '@/core/utils/values';
import { ResponseCode, type ResponseBody } from './envelope';
import { RequestFailure } from './failure';

const showBlocked = (message: unknown, button: string) =>
  showAlertDialog({
    title: i18n.t('title_auth_warning'),
    message: typeof message === 'string' ? message : undefined,
    buttons: [{ text: i18n.t(button) }],
  });

/** Answers that concern the whole app, whatever was asked. The caller then has nothing left to tell the person. */
const answeredForAll: Record<number, (body: ResponseBody) => void> = {
  [ResponseCode.MAINTENANCE]({ data }) {
    launchScreen.hide();
    onGotoMaintainScreen(data);
  },
  [ResponseCode.REQUIRE_UPDATE]({ data }) {
    launchScreen.hide();
    const message = isPlainRecord(data) ? data.required_update_message : undefined;
    onGotoUpdateScreen(typeof message === 'string' ? message : undefined);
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
 * Turns a 2xx answer into the call's result. Where there is no data, the server's text is the result; a question of yes
 * or no (`isQuestion`) would then take a refusal's text for a yes, so there an explicit no fails the call.
 */
export function parseBody({ status, data: body }: Answer, isQuestion = false): unknown {
  if (status !== ResponseCode.SUCCESS) {
    throw new RequestFailure('status', { code: status, message: i18n.t('error_app_connect_to_server') });
  }
  if (!isPlainRecord(body) || typeof body.code !== 'number') throw new RequestFailure('unreadable');

  const { code, data } = body;
  const message = typeof body.message === 'string' ? body.message : undefined;
  if (isAnsweredForAll(code)) {
    answeredForAll[code]!(body);
    throw new RequestFailure('refused', { code });
  }
  const isNo = isQuestion && (data === false || data === 0);
  if (code !== ResponseCode.SUCCESS || isNo) throw new RequestFailure('refused', { code, data, message });
  return data || message;
}
