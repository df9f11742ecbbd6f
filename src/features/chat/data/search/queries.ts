import { and, eq, inArray, notInArray, or } from 'drizzle-orm';
import { contains, sortBy, take, type Clause } from '@/core/storage/database/clauses';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { sanitizeText } from '@/core/utils/text';
import { FolderTabType } from '../../constants/folders';
import { GroupType } from '../../constants/groupTypes';
import { ADD_CATEGORY, ALL_CATEGORY, GENERAL_CATEGORY } from '../../constants/postCategories';

/*
 * Query conditions for lists and searches. Search columns hold `sanitizeText` of their text, so the typed text is
 * sanitised too. A blank search text filters nothing.
 */

const holds = (column: Parameters<typeof contains>[0], typed: string | undefined) =>
  !!typed?.trim() && contains(column, sanitizeText(typed));

/** The group types in the default tab. */
const DEFAULT_TAB = [
  GroupType.PERSONAL,
  GroupType.NORMAL,
  GroupType.CALENDAR_EVENT,
  GroupType.OPEN_CHAT,
  GroupType.SUPPORT_FOLDER,
];
/** Chats of these types are in the default tab only if the person isn't their staff. */
const RUN_BY_STAFF = [GroupType.SUPPORT_FOLDER, GroupType.OPEN_CHAT];

export interface GroupFilter {
  textSearch?: string;
  /** A tab of the chat list, or the folder of a business. */
  folderId?: string;
  isStaff?: boolean;
  isBadgeCalculate?: boolean;
  limit?: number;
  group_type?: string;
}

function inFolder({ folderId, isStaff = false, isBadgeCalculate = false }: GroupFilter): Clause {
  const { group_type, is_staff, parent_id } = groupSchema;
  switch (folderId) {
    case undefined:
    case '':
      return null;
    case FolderTabType.CHANNEL_DEFAULT:
      return and(inArray(group_type, DEFAULT_TAB), or(notInArray(group_type, RUN_BY_STAFF), eq(is_staff, false)));
    case FolderTabType.CHANNEL_INDEX:
      return eq(group_type, GroupType.MYSELF_FOLDER);
    case FolderTabType.OPEN_CHAT:
      return [eq(group_type, GroupType.OPEN_CHAT), !isBadgeCalculate && eq(is_staff, isStaff)];
    case FolderTabType.FRIEND:
      return eq(group_type, GroupType.PERSONAL);
    default:
      return [eq(group_type, GroupType.SUPPORT_FOLDER), eq(parent_id, folderId), eq(is_staff, true)];
  }
}

/** The result isn't sorted. */
export const queryGroupsFiltered = (filter: GroupFilter = {}): Clause => [
  eq(groupSchema.is_hidden, false),
  !!filter.group_type && eq(groupSchema.group_type, filter.group_type),
  holds(groupSchema.search_origin_group, filter.textSearch),
  inFolder(filter),
  !!filter.limit && take(filter.limit),
];

export const queryMessageFiltered = ({ textSearch }: { textSearch?: string } = {}): Clause =>
  holds(messageSchema.search_origin_message, textSearch);

export interface PostFilter {
  creatorId?: string;
  textSearch?: string;
  category?: string;
  groupId?: string;
}

/** Choosing one of these in the category list shows all posts. */
const EVERY_CATEGORY = new Set([ADD_CATEGORY, ALL_CATEGORY, GENERAL_CATEGORY]);

/** Newest first. */
export const queryEventFilter = ({ textSearch, category, groupId, creatorId }: PostFilter = {}): Clause => [
  sortBy(eventGroupSchema.created_at, 'desc'),
  !!groupId && eq(eventGroupSchema.group_id, groupId),
  !!creatorId && eq(eventGroupSchema.creator_id, creatorId),
  holds(eventGroupSchema.search_origin_event, textSearch),
  !!category && !EVERY_CATEGORY.has(category) && eq(eventGroupSchema.category_id, category),
];
