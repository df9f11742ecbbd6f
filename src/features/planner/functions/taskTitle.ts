import type { Translate } from '@/core/i18n/i18n';

interface TitledItem {
  name?: string | null;
  title?: string | null;
  content?: string | null;
  event_type?: string | null;
}

/** What a task or event is called; one without any words of its own goes by its kind. */
export const getTaskTitle = ({ name, title, content, event_type }: TitledItem, t: Translate): string =>
  name || title || content || t(event_type === 'TASK' ? 'title_vererizi_task' : 'title_vererizi_event');
