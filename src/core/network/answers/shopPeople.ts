import { code, flag, id, listOrNone, number, openRecord, record, type Decoded } from '../shapes';
import { UserRecord } from './profiles';

/** Somebody who works for a business. */
export const BusinessMemberModel = openRecord(
  { member_id: id },
  {
    /** A `RoleType`. */
    role: number,
    is_working: flag,
    user: UserRecord,
  },
);
export type BusinessMemberModel = Decoded<typeof BusinessMemberModel>;

export const MembersAnswer = record({ members: listOrNone(BusinessMemberModel) });
export type MembersAnswer = Decoded<typeof MembersAnswer>;

export const RemovedMembersAnswer = record({ removed_members: listOrNone(id) });
export type RemovedMembersAnswer = Decoded<typeof RemovedMembersAnswer>;

export const CustomerModel = openRecord(
  { user: UserRecord },
  {
    /** A `MyCustomerType`, set by the owner. */
    customer_type: code,
  },
);
export type CustomerModel = Decoded<typeof CustomerModel>;

/** A page of customers, and how many the owner has marked as loyal and as restricted. */
export const CustomersAnswer = openRecord(
  { customers: listOrNone(CustomerModel) },
  { loyal_customers: number, restricted_customers: number },
);
export type CustomersAnswer = Decoded<typeof CustomersAnswer>;
