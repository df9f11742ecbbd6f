/** What must not compile. Only the type check reads this file. */
import { chatDB } from '@/core/network/services/registry';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';

chatDB.getBadgeCount();
// @ts-expect-error it finds nothing
chatDB.getGroup('7');
// @ts-expect-error albums are in the other store
getChatStore2().createOrUpdateAlbums([]);
// @ts-expect-error it always answers 0
getChatStore2().getMaxMessageId('7');
// @ts-expect-error as a callback it would do nothing either
['7'].forEach(getChatStore2().deleteAlbum);
