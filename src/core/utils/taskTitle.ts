import type { Translate } from '@/core/i18n/i18n';

interface TitledItem {
  name?: string | null;
  title?: string | null;
  content?: string | null;
  event_type?: string | null;
}

export const getTaskOrEventTitleByType = (eventType: string | null | undefined, t: Translate) =>
  t(eventType === 'TASK' ? 'title_vererizi_task' : 'title_vererizi_event');

export const getTaskOrEventTitle = (item: TitledItem | null | undefined, t: Translate) =>
  getTaskOrEventTitleByType(item?.event_type, t);

/** What a task or event is called; one without any words of its own goes by its kind. */
export const getTaskTitle = (item: TitledItem | null | undefined, t: Translate): string =>
  item?.name || item?.title || item?.content || getTaskOrEventTitle(item, t);
