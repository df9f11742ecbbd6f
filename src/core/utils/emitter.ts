type Handler = (payload: never) => void;

/** Brings news to whoever listens at that moment; nothing is kept for those who come later. */
class Emitter {
  private handlers = new Map<string, Handler[]>();

  addListener<Payload = unknown>(name: string, handler: (payload: Payload) => void): this {
    this.handlers.set(name, [...(this.handlers.get(name) ?? []), handler]);
    return this;
  }

  off<Payload = unknown>(name: string, handler: (payload: Payload) => void): this {
    const handlers = this.handlers.get(name) ?? [];
    const removed = handlers.lastIndexOf(handler);
    const left = handlers.filter((_, index) => index !== removed);
    if (left.length > 0) this.handlers.set(name, left);
    else this.handlers.delete(name);
    return this;
  }

  /** Every listener has run when this returns. One that fails neither stops the others nor the sender. */
  emit(name: string, payload?: unknown): void {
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

/** Travels in the `key` field of a payload. */
export const EmitActionConstant = {
  BACK_PRESS: 'BACK_PRESS',
} as const;
