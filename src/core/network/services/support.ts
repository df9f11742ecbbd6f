import { Service } from './Service';

export const SupportPath = {
  CREATE_SUPPORT_REQUEST: 'support/support-request/create',
  UPDATE_SUPPORT_REQUEST: 'support/support-request/update',
  FETCH_SUPPORT_REQUEST_DETAIL: 'support/support-request/detail',
  CLIENT_FETCH_SUPPORT_REQUEST_LIST: 'support/support-request/list',
  CLIENT_SUPPORT_REQUEST_DELETE: 'support/support-request/delete',
  CLIENT_SUPPORT_REQUEST_UNREAD_REPLY: 'support/support-request/unread-reply-number',
  UPDATE_SUPPORT_REQUEST_READ_REPLY: 'support/support-request/read-reply',
} as const;

export class SupportApiImpl extends Service {
  createSupportRequest = this.post(SupportPath.CREATE_SUPPORT_REQUEST);
  updateSupportRequest = this.post(SupportPath.UPDATE_SUPPORT_REQUEST);
  fetchSupportRequestDetail = this.post(SupportPath.FETCH_SUPPORT_REQUEST_DETAIL);
  fetchClientSupportRequestList = this.post(SupportPath.CLIENT_FETCH_SUPPORT_REQUEST_LIST);
  deleteClientSupportRequest = this.post(SupportPath.CLIENT_SUPPORT_REQUEST_DELETE);
  getUnreadReplySupportRequest = this.call(SupportPath.CLIENT_SUPPORT_REQUEST_UNREAD_REPLY);
  readUnreadReplySupportRequest = this.post(SupportPath.UPDATE_SUPPORT_REQUEST_READ_REPLY);
}
