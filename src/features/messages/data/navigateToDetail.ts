import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { tryDecode } from '@/core/network/shapes';
import { myEmitter } from '@/core/utils/emitter';
import { MessageType } from '@/features/chat/constants/messageTypes';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { AlbumData, Vote } from '../functions/contentShapes';

export function openVote({ group_id, content }: ChatMessage) {
  const voteId = tryDecode(Vote, content)?.event_id;
  if (voteId) navigate(ScreenConstant.VOTE_DETAIL_SCREEN, { voteId, groupId: group_id ?? '' });
}

export function openAlbum({ group_id, content }: ChatMessage) {
  const album = tryDecode(AlbumData, content.data);
  if (album?.id)
    navigate(ScreenConstant.ALBUM_DETAIL, { groupId: album.group_id ?? group_id ?? '', albumId: album.id });
}

/** A tap on a row opens the message's own screen. In a list of one member's messages, the others lead to the room. */
export function navigateToDetail(message: ChatMessage, isGroupMessages: boolean) {
  const { type, id, message_id } = message;
  const groupId = message.group_id ?? '';
  if (type === MessageType.POLL) return openVote(message);
  if (type === MessageType.ALBUM) return openAlbum(message);
  if (type === MessageType.EXTEND_MESSAGE) {
    return navigate(ScreenConstant.EXTEND_MESSAGE_DETAIL, { groupId, messageId: message_id || id });
  }
  if (isGroupMessages) return;
  // A room that isn't on the stack yet would miss the event, so the route names the message too.
  navigate(ScreenConstant.CHAT, { groupId, focusMessage: message_id });
  myEmitter.emit('SCROLL_TO_MESSAGE', message_id);
}
