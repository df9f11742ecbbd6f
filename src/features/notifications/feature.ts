import type { Feature } from '@/core/feature';
import { onAppLink } from '@/core/utils/actions/links';
import { openSupportLink } from './data/openSupportLink';
import { notificationWatchers } from './data/workers';

export const notificationsFeature = {
  atStart: { watchers: notificationWatchers, setUp: () => onAppLink(openSupportLink) },
} satisfies Feature;
