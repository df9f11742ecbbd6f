/*
 * Reducers for the announcements of businesses and for the tablet's. The former are kept by status
 * and then by business id, with `listsOf` choosing the lists of a status; an unknown status or a
 * missing business id leaves them unchanged. The tablet's announcements form one flat list without
 * a business id as key. The state is changed in place, which relies on Redux Toolkit's drafts.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import type { ShopRecord } from '@/core/network/answers/business';
import { AnnouncementStatus } from '../../constants/announcements';
import type { BusinessState } from '../businessReducer';
import { putEntry, removeEntry, replaceEntry, withPage, type OfBusiness } from './lists';

type OfAnnouncements<Data> = OfBusiness<{ status: AnnouncementStatus; data: Data }>;

/** The lists of a status that comes from outside, or undefined. */
const listsOf = ({ announcements }: BusinessState, status: string): Record<string, ShopRecord[]> | undefined =>
  Object.hasOwn(announcements, status) ? announcements[status as AnnouncementStatus] : undefined;

export const announcements = {
  fetchAnnouncementsSuccess(
    state: BusinessState,
    { payload }: OfBusiness<{ status: AnnouncementStatus; data: ShopRecord[]; refreshing: boolean }>,
  ) {
    const { businessId, status, data, refreshing } = payload;
    const lists = listsOf(state, status);
    if (businessId && lists) lists[businessId] = withPage(lists[businessId], data, refreshing);
  },

  addAnnouncementSuccess(state: BusinessState, { payload }: OfAnnouncements<ShopRecord>) {
    const { businessId, status, data } = payload;
    const lists = listsOf(state, status);
    // The first announcement of a business creates its list; later ones go in front.
    if (businessId && lists) (lists[businessId] ??= []).unshift(data);
  },

  deleteAnnouncementSuccess(state: BusinessState, { payload }: OfAnnouncements<string | number>) {
    removeEntry(listsOf(state, payload.status)?.[payload.businessId ?? ''], payload.data);
  },

  /** `status` names the list. An announcement that has gone out moves from the pending ones to the others. */
  updateAnnouncementSuccess(state: BusinessState, { payload }: OfAnnouncements<ShopRecord>) {
    const { businessId, status, data } = payload;
    const listed = listsOf(state, status)?.[businessId ?? ''];
    // An announcement that the named list doesn't hold ends here, so the move below can't add it
    // to the others.
    if (!replaceEntry(listed, data)) return;
    if (status !== AnnouncementStatus.PENDING || data.status !== AnnouncementStatus.DONE) return;
    // For example, an entry listed under PENDING whose data says DONE leaves the pending list and
    // becomes the first of DONE.
    removeEntry(listed, data.id);
    (state.announcements.DONE[businessId!] ??= []).unshift(data);
  },

  updateTabletAnnounceSuccess(
    state: BusinessState,
    { payload: { dataList, isOverriding } }: PayloadAction<{ dataList: readonly ShopRecord[]; isOverriding?: boolean }>,
  ) {
    // Overriding takes a copy, as the payload is readonly and the state's list is changed later.
    if (isOverriding) state.tabletAnnounce = [...dataList];
    else for (const entry of dataList) putEntry(state.tabletAnnounce, entry);
  },

  deleteTabletAnnounceSuccess(state: BusinessState, { payload: { businessId, id } }: OfBusiness<{ id?: string }>) {
    if (businessId && id) state.tabletAnnounce = state.tabletAnnounce.filter(entry => entry.id !== id);
  },
};
