import { and, eq } from 'drizzle-orm';
import { firstValueFrom } from 'rxjs/internal/firstValueFrom';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { database } from '@/core/storage/database/database';
import { messageSchema } from '@/core/storage/tables/messages';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { withCreators } from '@/features/chat/data/members/observePeople';
import { listGroupImages } from '../functions/groupImages';
import { useRoomTraits } from './useRoomTraits';

function readMediaMessages(groupId: string, creatorId?: string) {
  const { group_id, type, creator_id } = messageSchema;
  const isMedia = and(eq(group_id, groupId), eq(type, MessageType.MEDIA));
  const query = database.query(messageSchema, isMedia, !!creatorId && eq(creator_id, creatorId));
  return firstValueFrom(withCreators(query.observe()));
}

/** Opens the viewer over all of a room's photos and videos. The list is read on the tap, so a bubble costs nothing. */
export function useGroupImages(groupId: string | null | undefined, creatorId?: string) {
  const { isOwner } = useRoomTraits();

  /** A forwarded file keeps its id, so `messageId` says which of its copies is meant. */
  async function onGoToPreview(fileId: unknown, messageId?: number) {
    if (!groupId) return;
    const images = listGroupImages(await readMediaMessages(groupId, creatorId), isOwner);
    const found = images.findIndex(
      image => image.id === fileId && (messageId === undefined || image.messageId === messageId),
    );
    if (images.length > 0) navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images, groupId, index: Math.max(found, 0) });
  }

  return { onGoToPreview };
}
