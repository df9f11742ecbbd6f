import type { RootState } from '@/app/store';

export const supportRequestList = () => (state: RootState) => state.support.supportRequestList;

export const getSupportRequest = (id: string) => (state: RootState) =>
  state.support.supportRequestList.find(request => request.id === id);

/** Answers of the support team that the person hasn't read. */
export const getUnreadReplyCount = () => (state: RootState) => state.support.unreadReplyCount;

/** The newest build that the server has spoken of. */
export const versionCode = (state: RootState) => state.profile.versionCode;
