import { reduceGroup } from '../../functions/reduceGroup';
import { getChatStore } from '../store/chatStore';
import { selectMembers } from '../store/chatStoreState';

/** A copy of a group or folder as the persisted store keeps it: without its members, which are stored separately. */
export const normalizeGroupModel = <T extends { id: string }>(group: T) =>
  reduceGroup(group, selectMembers(getChatStore(), group.id));
