import type { SupportRequest } from '@/core/network/answers/support';

/** Only a reply can be unread. */
export const isReadRequestSupport = (request?: SupportRequest): boolean =>
  !request?.replied_at || !!request.is_read_reply;
