/*
 * Manages the members of a business and the customers it looks after. Member requests update the
 * member list and, when the signed-in person is concerned, also their own role or their access to
 * the business. To decide that, the member rows compare ids with `isMe`. Both customer lists are
 * stored by one action, told apart by `screen_type`, which is held back from the server. Business
 * and member ids are record fields, so requests about different people don't cancel each other.
 */
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { isMe } from '@/core/storage/signInKeys';
import type { Watcher } from '@/core/store/watchers';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_COUNT_ALL, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { RoleType } from '../../constants/roles';
import * as actions from '../businessActions';
import {
  addBusinessMemberError,
  addBusinessMemberSuccess,
  clearBusinessSuccess,
  deleteBusinessMemberError,
  deleteBusinessMemberSuccess,
  fetchBookedCustomerSuccess,
  getAllMemberManagerError,
  getAllMemberManagerSuccess,
  setCustomerTypeSuccess,
  updateBusinessMemberRoleError,
  updateBusinessMemberRoleSuccess,
  updateBusinessMemberSuccess,
} from '../businessSlice';
import { latestWorker } from './latestWorker';

const messageOf = (error: unknown) => asFailure(error).message;

export const watchMemberManager: readonly Watcher[] = [
  latestWorker(actions.getAllMemberManager, {
    reads: 'members',
    // `||` lets the defaults replace 0 as well as a missing value.
    call: ({ business_id, pageCount, pageNumber }) =>
      businessApis.getAllMemberManager({
        business_id,
        page_count: pageCount || DEFAULT_PAGE_COUNT_ALL,
        page_number: pageNumber || DEFAULT_PAGE_NUMBER,
      }),
    done(response, { business_id }) {
      // The person's own role is refreshed from the list when they are in it. If this page of
      // members doesn't include them, the stored role stays as it was.
      const me = response.members.find(({ member_id }) => isMe(member_id));
      return [
        getAllMemberManagerSuccess({ business_id, response }),
        ...(me ? [updateBusinessMemberRoleSuccess({ business_id, role: me.role, member_id: me.member_id })] : []),
      ];
    },
    failed: error => getAllMemberManagerError(messageOf(error)),
    skipsOnStart: true,
  }),
  latestWorker(actions.addBusinessMember, {
    changes: 'members',
    // `members` is part of the record's text, so adding `[a]` and then `[b]` to one business runs
    // both requests; a repeat of `[a]` cancels the first.
    call: ({ business_id, members }) => businessApis.addMemberManager({ business_id, members }),
    done: (response, { business_id }) => addBusinessMemberSuccess({ business_id, response }),
    failed: error => addBusinessMemberError(messageOf(error)),
    skipsOnStart: true,
  }),
  latestWorker(actions.deleteBusinessMember, {
    changes: 'members',
    call: ({ business_id, members }) => businessApis.deleteMemberManager({ business_id, members }),
    /** Whoever has left a business can't stay on its pages. */
    accepted({ business_id, members }) {
      // When others are removed, this step does nothing and `done` updates the list from the
      // answer.
      if (!members.some(isMe)) return undefined;
      // Leaves the business's pages before the action that clears its data is returned, so that
      // they aren't open on a business that is gone.
      navigate(ScreenConstant.MAIN);
      return clearBusinessSuccess({ business_id });
    },
    // The same test as in `accepted`, with the opposite outcome: exactly one of the two returns an
    // action, so a business that was just cleared doesn't get a member list again.
    done: (response, { business_id, members }) =>
      members.some(isMe) ? undefined : deleteBusinessMemberSuccess({ business_id, response }),
    failed: error => deleteBusinessMemberError(messageOf(error)),
    skipsOnStart: true,
  }),
  latestWorker(actions.updateBusinessMember, {
    changes: 'members',
    call: ({ business_id, member_id, is_working, business_role_id }) =>
      businessApis.updateBusinessMember({ business_id, member_id, is_working, business_role_id }),
    done(member, { business_id, member_id, business_role_id }) {
      // The id of a role that the owner has made says nothing about rights; the answer does.
      const isKnownRole = typeof business_role_id === 'number' && business_role_id in RoleType;
      const role = isKnownRole ? business_role_id : member.role;
      // The member list is updated in either case. The person's own role follows if they changed
      // themselves and a numeric role is known.
      return [
        updateBusinessMemberSuccess({ business_id, member }),
        ...(isMe(member_id) && typeof role === 'number'
          ? [updateBusinessMemberRoleSuccess({ business_id, role, member_id })]
          : []),
      ];
    },
    failed: error => updateBusinessMemberRoleError(messageOf(error)),
    skipsOnStart: true,
  }),
];

export const watchCustomerCare: readonly Watcher[] = [
  latestWorker(actions.fetchBookedCustomer, {
    // `screen_type` is taken out of what is sent, but it is a record field: lists of two screens
    // load side by side, while a newer page for the same screen cancels the older request.
    call: ({ request: { screen_type: _screen, ...request } }) =>
      businessApis.fetchBookedCustomer({ ...request, page_count: DEFAULT_PAGE_COUNT }),
    done: (data, { request: { business_id, page_number, screen_type } }) =>
      fetchBookedCustomerSuccess({ data, businessId: business_id, pageNumber: page_number, screenType: screen_type }),
    skipsOnStart: true,
  }),
  latestWorker(actions.fetchBoomedCustomer, {
    // `customer_type` is held back here too. The page count is written after the spread, so it
    // overrides one in the request.
    call: ({ request: { screen_type: _screen, customer_type: _type, ...request } }) =>
      businessApis.fetchBoomedCustomer({ ...request, page_count: DEFAULT_PAGE_COUNT }),
    // Uses the same action as the booked customers, so `screenType` is what keeps the two lists
    // apart in the store.
    done: (data, { request: { business_id, page_number, screen_type } }) =>
      fetchBookedCustomerSuccess({ data, businessId: business_id, pageNumber: page_number, screenType: screen_type }),
    skipsOnStart: true,
  }),
  latestWorker(actions.fetchBookerCustomerDetail, {
    call: ({ request }) => businessApis.fetchCustomerDetail(request),
    skipsOnStart: true,
  }),
  latestWorker(actions.setCustomerType, {
    call: ({ request }) => businessApis.setCustomerType(request),
    // Both the old and the new type come from the payload, as the answer isn't read. The caller
    // must therefore pass the type that the customer had before the change.
    accepted: ({ request: { uid, business_id }, new_customer_type, old_customer_type, screen_type }) =>
      setCustomerTypeSuccess({ uid, businessId: business_id, new_customer_type, old_customer_type, screen_type }),
    skipsOnStart: true,
  }),
];
