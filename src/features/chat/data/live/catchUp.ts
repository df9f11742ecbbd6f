import { keepTrying } from '@/core/network/keepTrying';
import { globalVariable } from '@/core/utils/globalVariable';
import { fetchFolderList } from '../folders/fetchFolders';
import { pullGroupList } from '../groups/fetchGroups';
import { forgetPulls, keepPullingMessages } from '../messages/fetchMessages';

/** Pulls the list of chats and the open room's messages. */
export function catchUpChats() {
  forgetPulls();
  void keepTrying('list of chats', pullGroupList);
  const { groupActive } = globalVariable;
  if (groupActive) void keepPullingMessages(groupActive);
}

export function catchUpAll() {
  catchUpChats();
  void fetchFolderList();
}
