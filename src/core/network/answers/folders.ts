import type { ServerTime } from './envelope';
import type { GroupSettings, MemberRecord } from './groups';

/** A tab of the chat list. The fixed tabs "DEFAULT" and "INDEX" carry only these two fields. */
export interface FixedFolderRecord {
  id: string;
  pinned: number;
}

/** A customer-service folder of a business. */
export interface FolderRecord extends FixedFolderRecord {
  name: string;
  avatar: string;
  status: 'PENDING' | 'ACTIVE' | 'EXPIRED' | 'DELETED';
  fee_type: 'FREE' | 'PAID';
  expired_at: ServerTime;
  created_at: ServerTime;
  share_link: string;
  settings: GroupSettings;
  suggestions: string[];
  can_update_member: boolean;
  members: MemberRecord[];
}

export interface FolderListAnswer {
  groups: (FolderRecord | FixedFolderRecord)[];
}
