import type { ComponentType } from 'react';
import { unshownTypes, type ShownMessageType } from '@/features/chat/constants/messageTypes';
import { rowOfType } from '@/features/chat/functions/messageTraits';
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

const BUBBLES: Record<ShownMessageType, ComponentType<RowProps>> = {
  TEXT: MessageText,
  BOT_SUPPORT: MessageSupport,
  MEDIA: MessageMedia,
  DOCUMENT: MessageDocument,
  EXTEND_MESSAGE: MessageExtend,
  ALBUM: MessageAlbum,
  CONTACT_MESSAGE: MessageContact,
  PROFILE_MESSAGE: MessageProfile,
  POLL: MessageVote,
  LOCATION_MESSAGE: MessageLocation,
  BUSINESS_CARD: MessageBusinessCard,
  ADDRESS: MessageAddress,
  BANK_ACCOUNT: MessageBankAccount,
  HISTORY: MessageHistory,
  EVENT: MessageHistory,
};

/** The bubble for a message's type. One that is newer than the app says so. */
export function getMessageComponent(props: RowProps) {
  const { type } = props.message;
  if (Object.hasOwn(unshownTypes, type ?? '')) return null;
  const Bubble = rowOfType(BUBBLES, type) ?? MessageUnreadable;
  return <Bubble {...props} />;
}
