import { keepTrying } from '@/core/network/keepTrying';
import { globalVariable } from '@/core/utils/globalVariable';
import { fetchFolderList } from '../folders/fetchFolders';
import { pullGroupList } from '../groups/fetchGroups';
import { pullMessages } from '../messages/fetchMessages';

/** Pulls the list of chats and the open room's messages. */
export function catchUpChats() {
  void keepTrying('list of chats', pullGroupList);
  void keepTrying('open room', async () => {
    const { groupActive } = globalVariable;
    if (groupActive) await pullMessages(groupActive);
  });
}

export function catchUpAll() {
  catchUpChats();
  void fetchFolderList();
}
