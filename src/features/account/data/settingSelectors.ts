import type { RootState } from '@/app/store';

interface SupportRequest {
  id: string | number;
  [field: string]: unknown;
}

interface SupportState {
  supportRequestList?: readonly SupportRequest[];
  unreadReplyCount?: number;
}

const supportOf = ({ support }: RootState): SupportState => support;

export const supportRequestList = () => (state: RootState) => supportOf(state).supportRequestList;

export const getSupportRequest = (id: string | number) => (state: RootState) =>
  supportOf(state).supportRequestList?.find(request => request.id === id);

/** Answers of the support team that the person hasn't read. */
export const getUnreadReplyCount = () => (state: RootState) => supportOf(state).unreadReplyCount ?? 0;

/** The newest build that the server has spoken of. */
export const versionCode = (state: RootState) => state.profile.versionCode;
