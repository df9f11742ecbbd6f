import { PlannerItem, PlannerPrioritiesAnswer } from '../answers/planner';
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

  changeEventStatus = this.post(PlannerPath.VERERIZI_EVENT_CHANGE_STATUS);
  eventCheckListChangeStatus = this.post(PlannerPath.VERERIZI_CHECKLIST_CHANGE_STATUS);
  createEventTask = this.post(PlannerPath.VERERIZI_EVENT_CREATE);
  deleteEventTask = this.post(PlannerPath.VERERIZI_EVENT_DELETE);
  getEventDetail = this.post<{ event_id: string }>(PlannerPath.VERERIZI_EVENT_DETAIL).answers(PlannerItem);
  getEventList = this.post(PlannerPath.VERERIZI_EVENT_LIST);
  getEventListByDate = this.post(PlannerPath.VERERIZI_EVENT_LIST_BY_DATE);
  reopenEventTask = this.post(PlannerPath.VERERIZI_EVENT_REOPEN);
  searchEventList = this.post(PlannerPath.VERERIZI_SEARCH_EVENT_LIST);
  vereriziEventSuggestion = this.post(PlannerPath.VERERIZI_EVENT_SUGGESTION);
  updateEventTask = this.post(PlannerPath.VERERIZI_EVENT_UPDATE);
  eventTimeUpdate = this.post(PlannerPath.VERERIZI_EVENT_TIME_UPDATE);
  eventWatcherAction = this.post(PlannerPath.VERERIZI_EVENT_WATCHER_ACTION);

  // --- Statuses and priorities ---

  changeEventTaskStatusPosition = this.post(PlannerPath.VERERIZI_EVENT_STATUS_CHANGE_POSITION);
  createEventTaskStatus = this.post(PlannerPath.VERERIZI_EVENT_STATUS_CREATE);
  deleteEventTaskStatus = this.post(PlannerPath.VERERIZI_EVENT_STATUS_DELETE);
  getEventStatusList = this.post(PlannerPath.VERERIZI_EVENT_STATUS_LIST);
  saveEventStatuses = this.post(PlannerPath.VERERIZI_SAVE_STATUS);
  updateEventTaskStatus = this.post(PlannerPath.VERERIZI_EVENT_STATUS_UPDATE);
  fetchVereriziPriorityList = this.call(PlannerPath.FETCH_VERERIZI_PRIORITY_LIST).answers(PlannerPrioritiesAnswer);
  updateEventPriorities = this.post(PlannerPath.UPDATE_VERERIZI_PRIORITY_LIST);

  // --- Settings, calendar link and weather ---

  vereriziSetting = this.post(PlannerPath.VERERIZI_SETTING);
  vereriziSyncGoogleEvent = this.post(PlannerPath.VERERIZI_SYNC_GOOGLE_EVENTS);
  fetchWeatherInfo = this.post(PlannerPath.FETCH_WEATHER_INFO);
}
