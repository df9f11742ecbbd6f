import type { ShownMessageType } from '../constants/messageTypes';

export interface MessageTraits {
  /**
   * What is in its content. This decides what a copy for another chat or another app gets, and whether files have to be
   * uploaded first. "data" is for this chat alone.
   */
  holds: 'text' | 'media' | 'documents' | 'note' | 'person' | 'data';
  /** How a reply quotes it. "content" means by its first file, or else by its text. */
  quote: 'content' | 'extended' | 'album' | 'notice' | 'contact';
  /**
   * How its bubble stands in the room: as wide as its content, as wide as a bubble may be, "wide" across the room
   * without avatar, name and time, or "alone" without reactions either.
   */
  frame: 'fitting' | 'filling' | 'wide' | 'alone';
  /** Whether the search inside a room looks for its text. */
  isSearched: boolean;
}

const TRAITS: Record<ShownMessageType, MessageTraits> = {
  TEXT: { holds: 'text', quote: 'content', frame: 'fitting', isSearched: true },
  MEDIA: { holds: 'media', quote: 'content', frame: 'fitting', isSearched: false },
  DOCUMENT: { holds: 'documents', quote: 'content', frame: 'fitting', isSearched: false },
  HISTORY: { holds: 'data', quote: 'content', frame: 'alone', isSearched: false },
  EVENT: { holds: 'data', quote: 'notice', frame: 'alone', isSearched: false },
  POLL: { holds: 'data', quote: 'content', frame: 'wide', isSearched: false },
  BOT_SUPPORT: { holds: 'data', quote: 'content', frame: 'fitting', isSearched: false },
  EXTEND_MESSAGE: { holds: 'note', quote: 'extended', frame: 'fitting', isSearched: true },
  ALBUM: { holds: 'data', quote: 'album', frame: 'filling', isSearched: false },
  CONTACT_MESSAGE: { holds: 'person', quote: 'contact', frame: 'filling', isSearched: false },
  PROFILE_MESSAGE: { holds: 'person', quote: 'contact', frame: 'filling', isSearched: false },
  LOCATION_MESSAGE: { holds: 'data', quote: 'content', frame: 'fitting', isSearched: false },
  BUSINESS_CARD: { holds: 'data', quote: 'content', frame: 'alone', isSearched: false },
  ADDRESS: { holds: 'data', quote: 'content', frame: 'alone', isSearched: false },
  BANK_ACCOUNT: { holds: 'data', quote: 'content', frame: 'alone', isSearched: false },
};

/** The row of a table for a message's type. None for a type that isn't shown, or that is newer than the app. */
export const rowOfType = <Row>(rows: Record<ShownMessageType, Row>, type: string | null | undefined): Row | undefined =>
  type && Object.hasOwn(rows, type) ? rows[type as ShownMessageType] : undefined;

export const traitsOf = (type: string | null | undefined) => rowOfType(TRAITS, type);

export const searchedTypes = Object.keys(TRAITS).filter(type => traitsOf(type)?.isSearched);
