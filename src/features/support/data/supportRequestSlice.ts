/*
 * Keeps the loaded support requests and the number of unread replies. The workers dispatch these
 * reducers' actions once the server has answered, so the list follows confirmed changes. The
 * reducers change Immer drafts, which is why some of them edit the destructured list in place.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { SupportRequest, UnreadReplyAnswer } from '@/core/network/answers/support';
import { isPersonLeaving } from '@/core/store/personalData';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';

const initialState = { supportRequestList: [] as SupportRequest[], unreadReplyCount: 0 };

export const supportRequestSlice = createSlice({
  name: 'supportRequest',
  initialState,
  reducers: {
    fetchSupportRequestListSuccess(state, { payload }: PayloadAction<{ page: number; list: SupportRequest[] }>) {
      // The first page replaces the list, so a refresh drops old rows; page 2 and later ones are
      // added at the end.
      if (payload.page === DEFAULT_PAGE_NUMBER) state.supportRequestList = payload.list;
      else state.supportRequestList.push(...payload.list);
    },
    deleteSupportRequestSuccess(state, { payload }: PayloadAction<{ id: string }>) {
      state.supportRequestList = state.supportRequestList.filter(({ id }) => id !== payload.id);
    },
    updateSupportRequestUnreadReply(state, { payload }: PayloadAction<{ response: UnreadReplyAnswer }>) {
      state.unreadReplyCount = payload.response.unread_reply;
    },
    updateDetailRequestSupportSuccess({ supportRequestList }, { payload }: PayloadAction<{ request: SupportRequest }>) {
      // A known request keeps its place in the list. One that isn't loaded, with index -1, goes to
      // the top.
      const index = supportRequestList.findIndex(({ id }) => id === payload.request.id);
      if (index >= 0) supportRequestList[index] = payload.request;
      else supportRequestList.unshift(payload.request);
    },
    createRequestSupportSuccess({ supportRequestList }, { payload }: PayloadAction<{ request: SupportRequest }>) {
      supportRequestList.unshift(payload.request);
    },
    updateReadStatusSuccess({ supportRequestList }, { payload }: PayloadAction<{ id: string; isRead: boolean }>) {
      const request = supportRequestList.find(({ id }) => id === payload.id);
      // A request that isn't in the loaded pages is skipped.
      if (request) request.is_read_reply = payload.isRead;
    },
  },
  // Resets the list and the count together, so the next user doesn't see the previous one's
  // requests.
  extraReducers: builder => builder.addMatcher(isPersonLeaving, () => initialState),
});

export const {
  fetchSupportRequestListSuccess,
  deleteSupportRequestSuccess,
  updateSupportRequestUnreadReply,
  updateDetailRequestSupportSuccess,
  createRequestSupportSuccess,
  updateReadStatusSuccess,
} = supportRequestSlice.actions;
export const supportRequestReducer = supportRequestSlice.reducer;
