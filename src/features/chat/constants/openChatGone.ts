/** An open chat has been deleted, and the server has said so when somebody looked at it or wanted to join. */
export const OPEN_CHAT_GONE = 'OPEN_CHAT_GONE';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    [OPEN_CHAT_GONE]: { groupId: string };
  }
}
