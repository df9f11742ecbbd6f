import i18n from '@/core/i18n/i18n';
import { changeOnce, createOnce } from '@/core/network/createOnce';
import type {
  AddOptionRequest,
  CreateVoteRequest,
  OptionRequest,
  PollRequest,
  UpdateVoteRequest,
  VotingRequest,
} from '@/core/network/services/postRequests';
import { chatApi } from '@/core/network/services/registry';
import { isMe } from '@/core/storage/signInKeys';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showSuccess } from '@/core/utils/feedback';
import { getOptionTitle, hasOption } from '@/features/messages/functions/pollOptions';
import { uploadAll } from '@/features/posts/data/uploadAll';
import { valuesToEdit } from '../functions/voteForm';

// Each operation resolves to whether it succeeded. A failure has been shown by then.

/** Call it after every attempt to change a vote: a request that failed here may have reached the server. */
export const refreshVotes = () => myEmitter.emit(EmitEventConstant.REFRESH_VOTE, {});

/** What there is to edit in a vote now. */
export async function fetchValues(event_id: string) {
  const { event } = await chatApi.fetchVoteDetail({ event_id });
  return event && valuesToEdit(event);
}

async function withPicture(option: OptionRequest): Promise<OptionRequest> {
  if (!option.image) return option;
  const [image] = await uploadAll([option.image]);
  return { ...option, image };
}

const withPictures = async <Holder extends Pick<PollRequest, 'options'>>(holder: Holder): Promise<Holder> => ({
  ...holder,
  options: await Promise.all(holder.options.map(withPicture)),
});

/** An empty answer is no success. */
async function saveVote(ask: () => Promise<boolean>, successKey: string) {
  let isSaved = false;
  await underOverlay(ask, isAnswered => (isSaved = isAnswered));
  if (isSaved) showSuccess(i18n.t(successKey));
  return isSaved;
}

/** What a vote is recognised by when the server lists it. A server may trim texts and write dates its own way. */
const outlineOf = (polls: readonly PollRequest[]) =>
  JSON.stringify(
    polls.map(poll => [poll.title.trim(), poll.options.map(({ text }) => getOptionTitle(poll, text).trim())]),
  );

/** Votes are not stored, so what exists is asked for before the first attempt as well. */
function createVoteOnce(request: CreateVoteRequest, keptAs: string | undefined) {
  const { group_id } = request;
  const whatOf = ({ polls }: { polls: readonly PollRequest[] }) => `vote in ${group_id}: ${outlineOf(polls)}`;
  const fetchVotes = async () => (await chatApi.fetchVoteList({ group_id })).events;
  let copyId = '';
  return createOnce({
    what: whatOf(request),
    keptAs,
    readKnown: async () => (await fetchVotes()).map(({ id }) => id),
    create: () => chatApi.createVote(request),
    async find(isNew) {
      copyId = (await fetchVotes()).find(vote => isMe(vote.creator?.id) && isNew(vote, whatOf(vote)))?.id ?? '';
      return copyId !== '';
    },
    update: () => chatApi.updateVote({ ...request, event_id: copyId }),
  });
}

/** `keptAs` is the name of the form's draft. */
export const createVote = (request: CreateVoteRequest, keptAs?: string) =>
  saveVote(
    async () => createVoteOnce({ ...request, polls: await Promise.all(request.polls.map(withPictures)) }, keptAs),
    'msg_create_votes',
  );

export const updateVote = ({ polls, ...request }: UpdateVoteRequest) =>
  saveVote(
    async () => chatApi.updateVote({ ...request, polls: polls && (await Promise.all(polls.map(withPictures))) }),
    'msg_update_votes',
  );

/** Replaces the person's earlier choice. */
export const voting = (request: VotingRequest) => underOverlay(() => chatApi.voting(request));

/** The caller makes sure that the poll has no such option yet. */
function addOptionOnce(request: AddOptionRequest) {
  const { event_id, poll_id, options } = request;
  const texts = options.map(({ text }) => text);
  return changeOnce({
    what: `option in ${poll_id}: ${JSON.stringify(texts)}`,
    send: () => chatApi.addVoteOption(request).then(() => true),
    async find() {
      const poll = (await chatApi.fetchVoteDetail({ event_id })).event?.polls.find(({ id }) => id === poll_id);
      return poll && texts.every(text => hasOption(poll, text));
    },
  });
}

export const addVoteOption = (request: AddOptionRequest) =>
  underOverlay(async () => addOptionOnce(await withPictures(request)));
