import type { CalendarLinkAnswer } from '@/core/network/answers/planner';
import type { CalendarLinkRequest } from '@/core/network/services/plannerRequests';
import { vereriziApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';

/** Links the planner with a Google calendar. The settings don't offer it yet. */
export function useVereriziSyncGoogle() {
  /** Returns the linked account: null if the server names none, and nothing after a failure, which is shown. */
  async function vereriziSyncGoogle(body: CalendarLinkRequest) {
    let answer: CalendarLinkAnswer | null | undefined;
    await underOverlay(
      () => vereriziApi.vereriziSyncGoogleEvent(body),
      linked => void (answer = linked),
    );
    return answer;
  }

  return { vereriziSyncGoogle };
}
