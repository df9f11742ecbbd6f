import type { NoPayload } from '@/core/utils/emitter';

/** In the order of the menu. */
export const VoteActionType = { PIN: 'PIN', COPY: 'COPY', EDIT: 'EDIT', REPORT: 'REPORT', DELETE: 'DELETE' } as const;
export type VoteActionType = keyof typeof VoteActionType;

export const VoteTabType = { VOTED: 'VOTED', MEMBER: 'MEMBER', UN_VOTED: 'UN_VOTED' } as const;
export type VoteTabType = keyof typeof VoteTabType;

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** A vote may have changed: the list and the detail fetch again. */
    REFRESH_VOTE: NoPayload;
  }
}
