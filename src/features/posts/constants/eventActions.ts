/**
 * Holds the ids of post and comment menu actions, with union types derived from the values so both
 * stay in step.
 */
export const EventActionType = { PIN: 'PIN', EDIT: 'EDIT', REPORT: 'REPORT', DELETE: 'DELETE' } as const;
export type EventActionType = (typeof EventActionType)[keyof typeof EventActionType];

export const EventCommentActionType = { REPLY: 'REPLY', COPY: 'COPY', EDIT: 'EDIT', DELETE: 'DELETE' } as const;
export type EventCommentActionType = (typeof EventCommentActionType)[keyof typeof EventCommentActionType];
