/** For events without data. */
export type NoPayload = Record<string, never>;

/**
 * The payload type of every event, by name. An event can't be emitted or listened to until it is listed. A feature adds
 * its own:
 * `declare module '@/core/utils/emitter' { interface EventPayloads { REFRESH_VOTE: { voteId: string } } }`
 */
export interface EventPayloads {
  /** The sign-in has expired. */
  ACTION_LOGOUT: { key: 'LOGOUT' };
  CLOSE_MODAL: NoPayload;
  [EmitEventConstant.CLEAR_DATA_BASE]: NoPayload;
}

export type EventName = keyof EventPayloads;
export type EventHandler<Name extends EventName> = (payload: EventPayloads[Name]) => void;

type PayloadArgument<Name extends EventName> = undefined extends EventPayloads[Name]
  ? [payload?: EventPayloads[Name]]
  : [payload: EventPayloads[Name]];

type Handler = (payload: never) => void;

/** Delivers an event to the current listeners. Nothing is replayed for later ones. */
class Emitter {
  private handlers = new Map<string, Handler[]>();

  addListener<Name extends EventName>(name: Name, handler: EventHandler<Name>): this {
    this.handlers.set(name, [...(this.handlers.get(name) ?? []), handler]);
    return this;
  }

  off<Name extends EventName>(name: Name, handler: EventHandler<Name>): this {
    const handlers = this.handlers.get(name) ?? [];
    const removed = handlers.lastIndexOf(handler);
    const left = handlers.filter((_, index) => index !== removed);
    if (left.length > 0) this.handlers.set(name, left);
    else this.handlers.delete(name);
    return this;
  }

  /** Calls the listeners synchronously. An error in one is logged and affects neither the others nor the caller. */
  emit<Name extends EventName>(name: Name, ...[payload]: PayloadArgument<Name>): void {
    for (const handler of this.handlers.get(name) ?? []) {
      try {
        handler(payload as never);
      } catch (error) {
        console.error(`A listener of ${name} failed`, error);
      }
    }
  }
}

export const myEmitter = new Emitter();

export const EmitEventConstant = {
  ACTION_BLOCK: 'ACTION_BLOCK',
  NEW_MESSAGE: 'NEW_MESSAGE',
  ALPHABET_POPUP: 'ALPHABET_POPUP',
  UPLOAD_ALBUM_ID: 'UPLOAD_ALBUM_ID',
  REPLY_COMMENT: 'REPLY_COMMENT',
  DELETED_COMMENT: 'DELETE_COMMENT',
  REFRESH_CATEGORY: 'REFRESH_CATEGORY',
  SCROLL_FROM_MEDIA_STORAGE: 'SCROLL_FROM_MEDIA_STORAGE',
  MAP_POST_DELETED: 'MAP_POST_DELETED',
  MAP_POST_CREATE_UPDATE: 'MAP_POST_CREATE_UPDATE',
  REFRESH_VOTE: 'REFRESH_VOTE',
  REFRESH_WALLET: 'REFRESH_WALLET',
  SHIPPING_ADDRESS_CHANGED: 'SHIPPING_ADDRESS_CHANGED',
  BUSINESS_CARD_CHANGED: 'BUSINESS_CARD_CHANGED',
  CLEAR_DATA_BASE: 'CLEAR_DATA_BASE',
  ACCOUNT_SETTLEMENT_CHANGED: 'ACCOUNT_SETTLEMENT_CHANGED',
  STICKER_DATA_CHANGED: 'STICKER_DATA_CHANGED',
} as const;

/** Values for the `key` field of a payload. */
export const EmitActionConstant = {
  BACK_PRESS: 'BACK_PRESS',
} as const;
