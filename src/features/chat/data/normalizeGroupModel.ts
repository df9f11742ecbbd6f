import { reduceGroup } from '../functions/reduceGroup';
import { getChatStore } from './chatStore';
import { selectMembers } from './chatStoreState';

/** A copy of a group or folder as the chat store keeps it: without its members, which are kept beside it. */
export const normalizeGroupModel = <T extends { id: string }>(group: T) =>
  reduceGroup(group, selectMembers(getChatStore(), group.id));
