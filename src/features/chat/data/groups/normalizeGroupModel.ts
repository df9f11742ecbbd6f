import { reduceGroup } from '../../functions/reduceGroup';
import { getChatStore } from '../store/chatStore';
import { selectMembers } from '../store/chatStoreState';

/** A copy of a group or folder as the chat store keeps it: without its members, which are kept beside it. */
export const normalizeGroupModel = <T extends { id: string }>(group: T) =>
  reduceGroup(group, selectMembers(getChatStore(), group.id));
