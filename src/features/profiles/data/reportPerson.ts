import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { getPersonalGroupId } from '@/features/chat/functions/draftGroups';
import { ReportType } from '@/features/support/constants/reportType';

/** A person is reported by the chat of the two, whether or not it has begun. */
export const reportPerson = (person: Parameters<typeof getPersonalGroupId>[0]) =>
  requireLoginAndRun(() =>
    openModal(ModalName.REPORT, {
      reportType: ReportType.GROUP_CHAT_REPORT,
      reportId: getPersonalGroupId(person),
    }),
  );
