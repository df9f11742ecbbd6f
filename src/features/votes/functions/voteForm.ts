import i18n from '@/core/i18n/i18n';
import type { Poll, Vote } from '@/core/network/answers/votes';
import type { OptionRequest, PollRequest } from '@/core/network/services/postRequests';
import { getDatePlusByDay, getISOString } from '@/core/utils/dates';
import { yupRequired } from '@/core/utils/formRules';
import { PollType } from '@/features/messages/constants/poll';

export const MAX_POLLS = 3;
export const MIN_OPTIONS = 2;
const DAYS_OPEN = 3;

export interface VoteValues {
  is_pinned: boolean;
  close_time: string;
  polls: PollRequest[];
}

export const emptyOptions = (): OptionRequest[] => [{ text: '' }, { text: '' }];

export const newPoll = (): PollRequest => ({
  type: PollType.CONTENT,
  title: '',
  options: emptyOptions(),
  settings: { allow_multiple_choices: false, is_anonymous: false, allow_others_to_add_choices: false },
});

export const newVote = (): VoteValues => ({
  is_pinned: false,
  close_time: getISOString(getDatePlusByDay(DAYS_OPEN)),
  polls: [newPoll()],
});

/** Keeps every field and id, which go back with the update. */
export const valuesToEdit = ({ is_pinned, close_time, polls }: Vote): VoteValues => ({
  is_pinned: !!is_pinned,
  close_time: close_time ?? newVote().close_time,
  polls,
});

const copyPoll = ({ title, type, options, settings }: Poll): PollRequest => ({
  title,
  type,
  options: options.map(({ text, image }) => ({ text, image: image ?? undefined })),
  settings: {
    allow_multiple_choices: !!settings?.allow_multiple_choices,
    is_anonymous: !!settings?.is_anonymous,
    allow_others_to_add_choices: !!settings?.allow_others_to_add_choices,
  },
});

/** Without ids and results, and with a new end. Pictures keep their ids, so they aren't uploaded again. */
export const valuesToCopy = ({ is_pinned, polls }: Vote): VoteValues => ({
  ...newVote(),
  is_pinned: !!is_pinned,
  polls: polls.map(copyPoll),
});

export const voteRules = {
  close_time: yupRequired('msg_create_vote_close_time_required'),
  polls: (polls: PollRequest[]) => polls.length > 0 || i18n.t('msg_create_vote_minimum_one_poll'),
  'polls.*.title': yupRequired('msg_create_vote_title_required'),
  'polls.*.options': (options: OptionRequest[]) =>
    options.length >= MIN_OPTIONS || i18n.t('msg_create_vote_minimum_two_options'),
  'polls.*.options.*.text': (text: string) => text !== '' || i18n.t('msg_create_vote_option_text_required'),
};
