import { code, flag, id, label, list, listOrNone, number, record, text, time, type Decoded } from '../shapes';
import { GroupSettings, memberFields } from './groups';
import { sharedLink } from './links';

/**
 * A tab of the chat list: a customer-service folder of a business, or "DEFAULT" or "INDEX", which only have `pinned`.
 */
export const FolderRecord = record(
  { id },
  {
    pinned: number,
    name: label,
    avatar: text,
    /** "PENDING", "ACTIVE", "EXPIRED" or "DELETED". */
    status: code,
    /** "FREE" or "PAID". */
    fee_type: code,
    expired_at: time,
    created_at: time,
    share_link: sharedLink,
    settings: GroupSettings,
    suggestions: list(text),
    can_update_member: flag,
    members: list(record({ member_id: id }, { ...memberFields, id })),
  },
);
export type FolderRecord = Decoded<typeof FolderRecord>;

export const FolderListAnswer = record({ groups: listOrNone(FolderRecord) });
export type FolderListAnswer = Decoded<typeof FolderListAnswer>;
