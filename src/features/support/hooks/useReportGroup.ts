import i18n from '@/core/i18n/i18n';
import type { ReportRequest } from '@/core/network/services/chat';
import { chatApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { showSuccess } from '@/core/utils/feedback';

async function reportGroup(request: ReportRequest): Promise<void> {
  // A report that went through shows nothing, so one that didn't must say so, even when the connection is at fault.
  await underOverlay(
    () => chatApi.reportGroup(request),
    () => showSuccess(i18n.t('msg_report_successfully')),
    showFormError,
  );
}

export const useReportGroup = () => ({ reportGroup });
