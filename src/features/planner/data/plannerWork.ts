import type { Work } from '@/core/feature';
import { onSocket } from '@/core/network/socket/connection';
import { GroupKey } from '@/core/network/socket/eventNames';
import { followDays } from './newDay';
import { listUnsentItems } from './offlineItem';
import { handleCalendarEvent } from './plannerEvents';
import { sendFailTaskEventVererizi } from './resend';
import { syncLastRange } from './syncRange';

export const plannerWork = {
  socketListeners: () => onSocket(GroupKey.TYPE_VERERIZI_EVENT, handleCalendarEvent),
  catchUp: syncLastRange,
  resends: { HANDLE_SEND_FAILED_TASK_EVENT: sendFailTaskEventVererizi },
  setUp() {
    listUnsentItems().catch(error => console.debug('CheckPlanner: unsent items were not listed', error));
    followDays();
  },
} satisfies Work;
