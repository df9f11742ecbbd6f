import i18n from '@/core/i18n/i18n';
import type { ReportRequest } from '@/core/network/services/chat';
import { chatApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showSuccess } from '@/core/utils/feedback';

/** Resolves to whether the report was sent. A failure is shown, even when the connection is at fault. */
const reportGroup = (request: ReportRequest) =>
  underOverlay(
    () => chatApi.reportGroup(request),
    () => showSuccess(i18n.t('msg_report_successfully')),
  );

export const useReportGroup = () => ({ reportGroup });
