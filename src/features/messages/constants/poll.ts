export const PollStatus = { OPEN: 'OPEN', CLOSED: 'CLOSED' } as const;
export type PollStatus = keyof typeof PollStatus;

/** What the options of a question are. No screen offers `IMAGE`. */
export const PollType = { CONTENT: 'CONTENT', DATE: 'DATE', IMAGE: 'IMAGE' } as const;
export type PollType = keyof typeof PollType;

/** The settings of a question. */
export const CHOICE_TYPE = {
  /** `allow_multiple_choices` */
  MULTIPLE: 'MULTIPLE',
  /** `is_anonymous` */
  ANONYMOUS: 'ANONYMOUS',
  /** `allow_others_to_add_choices` */
  ALLOW_OTHERS_CREATE: 'ALLOW_OTHERS_CREATE',
} as const;
export type CHOICE_TYPE = keyof typeof CHOICE_TYPE;

/** Why the vote form is opened with an existing vote: to edit it, or to start a new one from it. */
export const PollActionType = { UPDATE: 'UPDATE', COPY: 'COPY' } as const;
export type PollActionType = keyof typeof PollActionType;
