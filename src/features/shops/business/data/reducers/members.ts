import type { BusinessMemberModel } from '@/core/network/answers/shopPeople';
import { isMe } from '@/core/storage/signInKeys';
import type { BusinessState } from '../businessReducer';
import type { OfBusinessId } from './lists';

type Id = string | null | undefined;

export const members = {
  getAllMemberManagerSuccess(
    state: BusinessState,
    { payload: { business_id, response } }: OfBusinessId<{ response: { members: BusinessMemberModel[] } }>,
  ) {
    state.loading = false;
    if (business_id) state.members[business_id] = response.members;
  },

  addBusinessMemberSuccess(
    state: BusinessState,
    { payload: { business_id, response } }: OfBusinessId<{ response: BusinessMemberModel[] }>,
  ) {
    state.loading = false;
    if (business_id) (state.members[business_id] ??= []).push(...response);
  },

  deleteBusinessMemberSuccess(
    state: BusinessState,
    { payload: { business_id, response } }: OfBusinessId<{ response: { removed_members: string[] } }>,
  ) {
    state.loading = false;
    const listed = state.members[business_id ?? ''];
    if (!listed) return;
    const removed = new Set(response.removed_members);
    state.members[business_id!] = listed.filter(({ member_id }) => !removed.has(member_id));
  },

  updateBusinessMemberSuccess(
    state: BusinessState,
    { payload: { business_id, member } }: OfBusinessId<{ member: BusinessMemberModel }>,
  ) {
    state.loading = false;
    const listed = state.members[business_id ?? ''] ?? [];
    const index = listed.findIndex(({ member_id }) => member_id === member.member_id);
    if (index >= 0) listed[index] = member;
  },

  updateBusinessWorkingMemberSuccess(
    state: BusinessState,
    { payload }: OfBusinessId<{ is_working: boolean; member_ids: readonly string[] }>,
  ) {
    state.loading = false;
    for (const member of state.members[payload.business_id ?? ''] ?? []) {
      if (payload.member_ids.includes(member.member_id)) member.is_working = payload.is_working;
    }
  },

  /** `isNeedUpdate` also changes the member's entry. The person's own role is that of the business, too. */
  updateBusinessMemberRoleSuccess(
    state: BusinessState,
    { payload }: OfBusinessId<{ member_id?: Id; role?: number | null; isNeedUpdate?: boolean }>,
  ) {
    const { business_id, member_id, role, isNeedUpdate } = payload;
    const listed = state.members[business_id ?? ''];
    if (!member_id || !listed?.length) return;
    const member = isNeedUpdate && listed.find(other => other.member_id === member_id);
    if (member) member.role = role;
    const business = state.business[business_id!];
    if (business && isMe(member_id)) business.role = role;
  },
};
