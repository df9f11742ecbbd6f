import i18n from '@/core/i18n/i18n';
import { goBack } from '@/core/navigation/navigation';
import type {
  AddOptionRequest,
  CreateVoteRequest,
  OptionRequest,
  PollRequest,
  UpdateVoteRequest,
  VotingRequest,
} from '@/core/network/services/postRequests';
import { chatApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showSuccess } from '@/core/utils/feedback';
import { uploadAll } from '@/features/posts/data/uploadAll';

// Each operation resolves to whether it succeeded. A failure has been shown by then.

/** Call it after every attempt to change a vote: a request that failed here may have reached the server. */
export const refreshVotes = () => myEmitter.emit(EmitEventConstant.REFRESH_VOTE, {});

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
async function saveVote(ask: () => Promise<boolean>, successKey: string, goesBack: boolean) {
  let isSaved = false;
  await underOverlay(ask, isAnswered => (isSaved = isAnswered), showFormError);
  if (!isSaved) return false;
  showSuccess(i18n.t(successKey));
  if (goesBack) goBack();
  return true;
}

export const createVote = (request: CreateVoteRequest, goesBack = true) =>
  saveVote(
    async () => chatApi.createVote({ ...request, polls: await Promise.all(request.polls.map(withPictures)) }),
    'msg_create_votes',
    goesBack,
  );

export const updateVote = ({ polls, ...request }: UpdateVoteRequest, goesBack = true) =>
  saveVote(
    async () => chatApi.updateVote({ ...request, polls: polls && (await Promise.all(polls.map(withPictures))) }),
    'msg_update_votes',
    goesBack,
  );

/** Replaces the person's earlier choice. */
export const voting = (request: VotingRequest) => underOverlay(() => chatApi.voting(request), undefined, showFormError);

export const addVoteOption = (request: AddOptionRequest) =>
  underOverlay(async () => chatApi.addVoteOption(await withPictures(request)), undefined, showFormError);
