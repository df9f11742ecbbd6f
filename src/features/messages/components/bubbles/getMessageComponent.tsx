import type { ComponentType } from 'react';
import { MessageType } from '@/features/chat/constants/messageTypes';
import type { RowProps } from '../rowProps';
import { MessageAddress, MessageBankAccount, MessageBusinessCard } from './cardBubbles';
import { MessageAlbum } from './MessageAlbum';
import { MessageDocument } from './MessageDocument';
import { MessageExtend } from './MessageExtend';
import { MessageHistory } from './MessageHistory';
import { MessageLocation } from './MessageLocation';
import { MessageMedia } from './MessageMedia';
import { MessageSupport } from './MessageSupport';
import { MessageText } from './MessageText';
import { MessageUnreadable } from './MessageUnreadable';
import { MessageVote } from './MessageVote';
import { MessageContact, MessageProfile } from './personBubbles';

const BUBBLES: Partial<Record<MessageType, ComponentType<RowProps>>> = {
  [MessageType.TEXT]: MessageText,
  [MessageType.BOT_SUPPORT]: MessageSupport,
  [MessageType.MEDIA]: MessageMedia,
  [MessageType.DOCUMENT]: MessageDocument,
  [MessageType.EXTEND_MESSAGE]: MessageExtend,
  [MessageType.ALBUM]: MessageAlbum,
  [MessageType.CONTACT_MESSAGE]: MessageContact,
  [MessageType.PROFILE_MESSAGE]: MessageProfile,
  [MessageType.POLL]: MessageVote,
  [MessageType.LOCATION_MESSAGE]: MessageLocation,
  [MessageType.BUSINESS_CARD]: MessageBusinessCard,
  [MessageType.ADDRESS]: MessageAddress,
  [MessageType.BANK_ACCOUNT]: MessageBankAccount,
  [MessageType.HISTORY]: MessageHistory,
  [MessageType.EVENT]: MessageHistory,
};

/** The bubble for a message's type. Some known types have none; one that is newer than the app says so. */
export function getMessageComponent(props: RowProps) {
  const type = props.message.type ?? '';
  const Bubble = Object.hasOwn(MessageType, type) ? BUBBLES[type as MessageType] : MessageUnreadable;
  return Bubble ? <Bubble {...props} /> : null;
}
