import type { TextKey } from '@/core/i18n/tables';
import { GroupType } from '@/features/chat/constants/groupTypes';
import { MessageState, type ShownMessageType } from '@/features/chat/constants/messageTypes';
import { rowOfType } from '@/features/chat/functions/messageTraits';
import type { RowProps } from '../components/rowProps';
import { MessageActionType } from '../constants/messageActionType';
import type { RoomTraits } from '../hooks/useRoomTraits';

const { CREATE_ANNOUNCEMENT, COPY, REPLY, SHARE, SHARE_AGAIN, DELETE, RECALL, SEND_NOW } = MessageActionType;
const { EDIT, TIME_EDIT, PLANNER, MEMO, BOOKMARK, UNBOOKMARK, HIDE, SHOW } = MessageActionType;

export const ACTION_TEXTS = {
  [SEND_NOW]: 'title_message_action_send_now',
  [COPY]: 'title_message_action_copy',
  [EDIT]: 'title_message_action_edit',
  [TIME_EDIT]: 'title_message_action_time_edit',
  [DELETE]: 'title_message_action_delete',
  [RECALL]: 'title_message_action_recall',
  [CREATE_ANNOUNCEMENT]: 'title_message_option_create_announcement',
  [REPLY]: 'title_message_action_reply',
  [SHARE]: 'title_message_action_share',
  [SHARE_AGAIN]: 'title_message_action_share_again',
  [PLANNER]: 'title_message_action_planner',
  [BOOKMARK]: 'btn_message_component_book_mark',
  [UNBOOKMARK]: 'btn_message_component_un_book_mark',
  [MEMO]: 'title_message_action_memo',
  [HIDE]: 'title_message_action_hide',
  [SHOW]: 'title_message_action_show',
} as const satisfies Record<string, TextKey>;

export type OfferedAction = keyof typeof ACTION_TEXTS;

export interface ActionFlags {
  type: string | null | undefined;
  state?: string | null;
  isSchedule?: boolean;
  isMySide?: boolean;
  /** The room is a memo chat. */
  isChatMyself?: boolean;
  bookmark?: boolean;
  isOpenChat?: boolean;
  isOwnerGroup?: boolean;
  isHide?: boolean | null;
}

/** The entries that depend on whose the message is, beside the flags. */
interface MenuFlags extends ActionFlags {
  bookmarking: OfferedAction;
  recallOwn: OfferedAction[];
  editOwn: OfferedAction[];
}
type Menu = (flags: MenuFlags) => OfferedAction[];

const personMenu: Menu = ({ bookmarking, recallOwn }) => [REPLY, SHARE, bookmarking, ...recallOwn];

/** A message's menu by its type. A type with `undefined` has none. */
const MENUS: Record<ShownMessageType, Menu | undefined> = {
  TEXT({ isSchedule, isMySide, isChatMyself, bookmarking, recallOwn, editOwn }) {
    if (isSchedule) return [SEND_NOW, PLANNER, COPY, EDIT, TIME_EDIT, SHARE, bookmarking, RECALL];
    if (isMySide && isChatMyself) return [MEMO, PLANNER, COPY, EDIT, SHARE, bookmarking, RECALL];
    return [REPLY, MEMO, PLANNER, CREATE_ANNOUNCEMENT, COPY, ...editOwn, SHARE, bookmarking, ...recallOwn];
  },
  MEDIA: ({ isSchedule, bookmarking, recallOwn }) =>
    isSchedule
      ? [SEND_NOW, PLANNER, CREATE_ANNOUNCEMENT, TIME_EDIT, SHARE, bookmarking, RECALL]
      : [REPLY, MEMO, PLANNER, CREATE_ANNOUNCEMENT, SHARE, bookmarking, ...recallOwn],
  DOCUMENT: ({ isSchedule, bookmarking, recallOwn }) =>
    isSchedule
      ? [PLANNER, SEND_NOW, TIME_EDIT, SHARE, bookmarking, RECALL]
      : [REPLY, MEMO, PLANNER, SHARE, bookmarking, ...recallOwn],
  HISTORY: undefined,
  EVENT: ({ isSchedule, isMySide, recallOwn }) =>
    isMySide && isSchedule ? [SEND_NOW, TIME_EDIT, RECALL] : [REPLY, SHARE_AGAIN, ...recallOwn],
  POLL: undefined,
  BOT_SUPPORT: undefined,
  EXTEND_MESSAGE({ isSchedule, isChatMyself, bookmarking, recallOwn, editOwn }) {
    if (isChatMyself) return [MEMO, PLANNER, EDIT, SHARE, DELETE, bookmarking];
    if (isSchedule) return [SEND_NOW, TIME_EDIT, RECALL];
    return [REPLY, MEMO, PLANNER, ...editOwn, SHARE, bookmarking, ...recallOwn];
  },
  ALBUM({ isSchedule, isMySide, state, bookmarking, recallOwn }) {
    if (isMySide && state === MessageState.STATE_SENDING) return [RECALL];
    return isMySide && isSchedule ? [SEND_NOW, REPLY, bookmarking, RECALL] : [REPLY, bookmarking, ...recallOwn];
  },
  CONTACT_MESSAGE: personMenu,
  PROFILE_MESSAGE: personMenu,
  LOCATION_MESSAGE: undefined,
  BUSINESS_CARD: undefined,
  ADDRESS: undefined,
  BANK_ACCOUNT: undefined,
};

function baseActions(flags: ActionFlags): OfferedAction[] | undefined {
  const menu = rowOfType(MENUS, flags.type);
  return menu?.({
    ...flags,
    bookmarking: flags.bookmark ? UNBOOKMARK : BOOKMARK,
    recallOwn: flags.isMySide ? [RECALL] : [],
    editOwn: flags.isMySide ? [EDIT] : [],
  });
}

/** In an open chat nobody recalls, save a message that the owner has hidden. */
function inOpenChat(base: OfferedAction[], { isOwnerGroup, isMySide, isHide }: ActionFlags): OfferedAction[] {
  const actions = base.filter(action => action !== RECALL);
  if (isOwnerGroup && !isMySide) return isHide ? [SHOW] : [...actions, HIDE];
  return !isOwnerGroup && isMySide && isHide ? [RECALL] : actions;
}

/** A message's menu, from top to bottom; undefined for a type that has none. */
export function getMessageAction(flags: ActionFlags): OfferedAction[] | undefined {
  const base = baseActions(flags);
  return flags.isOpenChat ? inOpenChat(base ?? [], flags) : base;
}

/** These name the message to the server by its number, which an unsent one doesn't have yet. */
const BY_NUMBER = new Set<OfferedAction>([REPLY, EDIT, TIME_EDIT, SEND_NOW, BOOKMARK, UNBOOKMARK, HIDE, SHOW]);

/** What can be done with a message in its room. Empty for a vote, for example, which has a page of its own. */
export const actionsOfRow = (
  { message, isSchedule, isMySide }: Pick<RowProps, 'message' | 'isSchedule' | 'isMySide'>,
  room: RoomTraits,
  bookmark = false,
): OfferedAction[] =>
  (
    getMessageAction({
      type: message.type,
      state: message.state,
      isHide: message.is_hide,
      isSchedule,
      isMySide,
      bookmark,
      isChatMyself: room.isMemo,
      isOpenChat: room.groupType === GroupType.OPEN_CHAT,
      isOwnerGroup: room.isOwner,
    }) ?? []
  ).filter(action => message.message_id !== 0 || !BY_NUMBER.has(action));
