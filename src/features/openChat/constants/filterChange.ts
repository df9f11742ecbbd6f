/** A setting that shapes the lists of open chats has been saved. */
export const FILTER_CHANGE = 'FILTER_CHANGE';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    [FILTER_CHANGE]: NoPayload;
  }
}
