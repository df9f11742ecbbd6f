/** What the contact book is opened for. It only chooses the title. */
export const AddMemberByPhoneAction = {
  ADD_MEMBER_TO_GROUP: 'ADD_MEMBER_TO_GROUP',
  ADD_MEMBER_TO_BUSINESS: 'ADD_MEMBER_TO_BUSINESS',
  ADD_CUSTOMER_TO_BUSINESS: 'ADD_CUSTOMER_TO_BUSINESS',
} as const;
export type AddMemberByPhoneAction = keyof typeof AddMemberByPhoneAction;
