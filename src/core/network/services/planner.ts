/*
 * Binds the planner's endpoints: events and tasks, their statuses and priorities, settings, the
 * calendar link and the weather. Request types from `plannerRequests` fix what goes into `post`,
 * and `answers` names the shape that comes back. `PlannerStatus` and `PlannerSettingsAnswer` serve
 * both as types and as values handed to `answers`, so their imports can't become type-only.
 * Creating and updating an item answer with different shapes, so a caller can't treat the two
 * results alike.
 */
import {
  CalendarLinkAnswer,
  PlannerDeletionAnswer,
  PlannerItem,
  PlannerItemAnswer,
  PlannerPrioritiesAnswer,
  type PlannerPriority,
  PlannerRangeAnswer,
  PlannerSearchAnswer,
  PlannerSettingsAnswer,
  PlannerStatus,
  PlannerStatusesAnswer,
  WeatherAnswer,
} from '../answers/planner';
import { orNull, undecoded, unread } from '../shapes';
import type {
  CalendarLinkRequest,
  PlannerRangeRequest,
  PlannerSaveRequest,
  PlannerStatusFields,
  PlannerTargetRequest,
  PlannerTimesRequest,
  WeatherRequest,
} from './plannerRequests';
import { Service } from './Service';

export const PlannerPath = {
  VERERIZI_EVENT_CHANGE_STATUS: 'calendar/event/change-status',
  VERERIZI_CHECKLIST_CHANGE_STATUS: 'calendar/event/check-list/change-status',
  VERERIZI_EVENT_CREATE: 'calendar/event/create',
  VERERIZI_EVENT_DELETE: 'calendar/event/delete',
  VERERIZI_EVENT_DETAIL: 'calendar/event/detail',
  VERERIZI_EVENT_LIST: 'calendar/event/list',
  VERERIZI_EVENT_LIST_BY_DATE: 'calendar/event/list-by-date-v2',
  VERERIZI_EVENT_REOPEN: 'calendar/event/reopen',
  VERERIZI_SEARCH_EVENT_LIST: 'calendar/event/search',
  VERERIZI_EVENT_SUGGESTION: 'calendar/event/suggestion',
  VERERIZI_EVENT_UPDATE: 'calendar/event/update',
  VERERIZI_EVENT_TIME_UPDATE: 'calendar/event-time/update',
  VERERIZI_EVENT_WATCHER_ACTION: 'calendar/event-watcher/action',
  VERERIZI_EVENT_STATUS_CHANGE_POSITION: 'calendar/event-status/change-position',
  VERERIZI_EVENT_STATUS_CREATE: 'calendar/event-status/create',
  VERERIZI_EVENT_STATUS_DELETE: 'calendar/event-status/delete',
  VERERIZI_EVENT_STATUS_LIST: 'calendar/event-status/list',
  VERERIZI_SAVE_STATUS: 'calendar/event-status/save-statuses',
  VERERIZI_EVENT_STATUS_UPDATE: 'calendar/event-status/update',
  FETCH_VERERIZI_PRIORITY_LIST: 'calendar/event-priority/list',
  UPDATE_VERERIZI_PRIORITY_LIST: 'calendar/event-priority/save-priorities',
  VERERIZI_SETTING: 'account/vererizi/setting',
  VERERIZI_SYNC_GOOGLE_EVENTS: 'calendar/sync-google',
  FETCH_WEATHER_INFO: 'weather/weather-info-v2',
} as const;

export class VereriziApiImpl extends Service {
  // --- Events and tasks ---

  changeEventStatus = this.post<PlannerTargetRequest & { status_id?: string }>(
    PlannerPath.VERERIZI_EVENT_CHANGE_STATUS,
  ).answers(PlannerItemAnswer);
  eventCheckListChangeStatus = this.post(PlannerPath.VERERIZI_CHECKLIST_CHANGE_STATUS);
  /**
   * `updateEventTask` sends the same type. Its lists `check_list`, `attachment_files`, `images`,
   * `watchers` and `links` are required, so pass `[]` where there is nothing.
   */
  createEventTask = this.post<PlannerSaveRequest>(PlannerPath.VERERIZI_EVENT_CREATE).answers(PlannerItem);
  /**
   * `action_target` is required beside the id, here as in `reopenEventTask` and
   * `changeEventStatus`, so the caller has to settle how far the action reaches first.
   */
  deleteEventTask = this.post<PlannerTargetRequest>(PlannerPath.VERERIZI_EVENT_DELETE).answers(PlannerDeletionAnswer);
  getEventDetail = this.post<{ event_id: string }>(PlannerPath.VERERIZI_EVENT_DETAIL).answers(PlannerItem);
  getEventList = this.post(PlannerPath.VERERIZI_EVENT_LIST);
  /**
   * The ends of the range are texts. `updated_at` hands back the mark of that range's last sync,
   * and is optional so that a range without one can be asked for.
   */
  getEventListByDate = this.post<PlannerRangeRequest>(PlannerPath.VERERIZI_EVENT_LIST_BY_DATE).answers(
    PlannerRangeAnswer,
  );
  reopenEventTask = this.post<PlannerTargetRequest>(PlannerPath.VERERIZI_EVENT_REOPEN).answers(PlannerItemAnswer);
  searchEventList = this.post<{ keyword: string }>(PlannerPath.VERERIZI_SEARCH_EVENT_LIST).answers(PlannerSearchAnswer);
  vereriziEventSuggestion = this.post<{ keyword: string; event_type?: string | null }>(
    PlannerPath.VERERIZI_EVENT_SUGGESTION,
  ).answers(undecoded);
  /**
   * `event_id` is optional in the shared type, so the compiler won't notice an update that lacks
   * it. `id` is no substitute: it is the id that an item made offline has on the device.
   */
  updateEventTask = this.post<PlannerSaveRequest>(PlannerPath.VERERIZI_EVENT_UPDATE).answers(PlannerItemAnswer);
  /**
   * Takes the times and the id alone, so moving an item needs none of the lists that
   * `updateEventTask` demands.
   */
  eventTimeUpdate = this.post<PlannerTimesRequest>(PlannerPath.VERERIZI_EVENT_TIME_UPDATE).answers(PlannerItem);
  eventWatcherAction = this.post<{ event_id: string; action: 'ACCEPT' | 'REFUSE' }>(
    PlannerPath.VERERIZI_EVENT_WATCHER_ACTION,
  ).answers(PlannerItem);

  // --- Statuses and priorities ---

  changeEventTaskStatusPosition = this.post(PlannerPath.VERERIZI_EVENT_STATUS_CHANGE_POSITION);
  createEventTaskStatus = this.post<PlannerStatusFields>(PlannerPath.VERERIZI_EVENT_STATUS_CREATE).answers(
    PlannerStatus,
  );
  deleteEventTaskStatus = this.post<{ status_id: string }>(PlannerPath.VERERIZI_EVENT_STATUS_DELETE).answers(unread);
  getEventStatusList = this.post<{ user_id?: string | null }>(PlannerPath.VERERIZI_EVENT_STATUS_LIST).answers(
    PlannerStatusesAnswer,
  );
  /**
   * The entries are `Partial`, so one that lacks fields still type-checks. The answer has the same
   * shape as that of `getEventStatusList`, so both results can be handled by the same code.
   */
  saveEventStatuses = this.post<{ statuses: Partial<PlannerStatus>[] }>(PlannerPath.VERERIZI_SAVE_STATUS).answers(
    PlannerStatusesAnswer,
  );
  updateEventTaskStatus = this.post<PlannerStatusFields & { status_id: string }>(
    PlannerPath.VERERIZI_EVENT_STATUS_UPDATE,
  ).answers(PlannerStatus);
  fetchVereriziPriorityList = this.call(PlannerPath.FETCH_VERERIZI_PRIORITY_LIST).answers(PlannerPrioritiesAnswer);
  updateEventPriorities = this.post<{ priorities: readonly PlannerPriority[] }>(
    PlannerPath.UPDATE_VERERIZI_PRIORITY_LIST,
  ).answers(PlannerPrioritiesAnswer);

  // --- Settings, calendar link and weather ---

  /** With an empty body it only fetches them. */
  vereriziSetting = this.post<PlannerSettingsAnswer>(PlannerPath.VERERIZI_SETTING).answers(PlannerSettingsAnswer);
  /**
   * `orNull` wraps the shape, so allow for a null result before reading the link.
   */
  vereriziSyncGoogleEvent = this.post<CalendarLinkRequest>(PlannerPath.VERERIZI_SYNC_GOOGLE_EVENTS).answers(
    orNull(CalendarLinkAnswer),
  );
  fetchWeatherInfo = this.post<WeatherRequest>(PlannerPath.FETCH_WEATHER_INFO).answers(WeatherAnswer);
}
