/*
 * Shows one form for three jobs: a new vote, a copy of an old one and an edit. `CreateVoteScreen`
 * reads the route, `VoteEditor` fetches the vote if there is a `voteId`, and `VoteForm` mounts
 * only when its starting values are known. From there on `editedId` decides: with it the form
 * updates that vote, without it the form creates one. The form holds the values, and each field
 * hands back a whole new value through `form.change`.
 */
import Clock from 'lucide-react-native/icons/clock';
import Plus from 'lucide-react-native/icons/plus';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { Vote } from '@/core/network/answers/votes';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { CheckBoxContainer } from '@/core/ui/forms/formKit';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { NotLoaded } from '@/core/ui/lists/NotLoaded';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm, getISOString, getMilliseconds, getNow } from '@/core/utils/dates';
import { showAlertDialog, showError, showErrorValidate } from '@/core/utils/feedback';
import { useConst } from '@/core/utils/hooks/useConst';
import { useMayPin } from '@/features/chat/hooks/useMembers';
import { PollActionType } from '@/features/messages/constants/poll';
import { VoteFormComponent } from '../components/VoteFormComponent';
import { fetchValues, refreshVotes } from '../data/changeVotes';
import {
  MAX_POLLS,
  newPoll,
  newVote,
  valuesToCopy,
  valuesToEdit,
  voteRules,
  type VoteValues,
} from '../functions/voteForm';
import { useFetchVoteDetail } from '../hooks/useFetchVotes';
import { useCreateVote, useUpdateVote } from '../hooks/useVoteOperations';

interface CreateVoteParams {
  groupId: string;
  /** The vote to edit or to copy, as `actionType` says. */
  voteId?: string;
  /**
   * With a `voteId`, only `UPDATE` edits; any other value, or none, gives a copy.
   */
  actionType?: PollActionType;
  /** A copy is another page than a half-finished edit of the same vote. */
  key?: string;
}

/**
 * Interfaces of the same name merge, so this adds the screen's parameters to the shared
 * `RouteParams`.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_VOTE_SCREEN]: CreateVoteParams;
  }
}

/**
 * Checks the picked time again, since the clock runs on while the picker is open: a pick of 10:05
 * that is confirmed at 10:06 gets an error, and the earlier value stays. A time equal to now is
 * refused too. What passes goes to `onChange` as an ISO string.
 */
function CloseTimeField({ value, onChange }: { value: string; onChange: (time: string) => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const take = (picked: string) =>
    getMilliseconds(picked) > Date.now()
      ? onChange(getISOString(picked))
      : showError(t('error_time_vote_finish_selected'));
  return (
    <MySettingTwoLines
      isRequired
      label={t('title_create_vote_close_time')}
      value={formatDateMMDDYYYYHHmm(value)}
      rightIcon={<Clock size={normalize(20)} color={color.interface[60]} />}
      onPress={() =>
        openModal(ModalName.MY_CALENDAR_PICKER, {
          selected: value,
          minimumDate: getNow(),
          minuteInterval: 5,
          onTimePickerChange: take,
        })
      }
    />
  );
}

const EMPTY: VoteValues = { is_pinned: false, close_time: '', polls: [] };

interface VoteFormProps {
  groupId: string;
  title: string;
  /** The vote to edit or to copy. */
  vote?: Vote;
  editedId?: string;
}

function VoteForm({ groupId, title, vote, editedId }: VoteFormProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The inner choice picks the function, which is then called with `vote`. Without a vote the form
  // starts from `newVote`.
  const start = useConst(() => (vote ? (editedId ? valuesToEdit : valuesToCopy)(vote) : newVote()));
  // Edits and new votes get separate names: editing `v1` gives `vote v1`, copying it in group `g`
  // gives `vote in g like v1`, and a new vote there gives `vote in g like undefined`.
  const keptAs = `vote ${editedId ?? `in ${groupId} like ${vote?.id}`}`;
  const form = useCheckedForm(
    EMPTY,
    voteRules,
    editedId ? { record: start, fetchNewest: () => fetchValues(editedId), keptAs } : { start, keptAs },
  );
  const mayPin = useMayPin(groupId);
  const { createVote } = useCreateVote();
  const { updateVote } = useUpdateVote();
  const { is_pinned, close_time, polls } = form.values;
  const setPolls = form.change('polls');

  const save = () =>
    void form.submit(async values => {
      const request = { ...values, group_id: groupId };
      // Someone who may not pin sees no checkbox, so a new vote is sent unpinned whatever the form
      // holds. An edit sends `is_pinned` as it stands in the form.
      const isSaved = await (editedId
        ? updateVote({ ...request, event_id: editedId })
        : createVote({ ...request, is_pinned: mayPin && values.is_pinned }, keptAs));
      // Runs even when `isSaved` is falsy; only a rejection skips it.
      refreshVotes();
      return isSaved;
    }, showErrorValidate);

  // Keeps at least one poll, and asks before removing another. Removal goes by position: of A, B
  // and C, position 1 leaves A and C.
  const removePoll = (position: number) => {
    if (polls.length === 1) return showError(t('error_create_vote_minimum_one_poll'));
    showAlertDialog({
      title: t('title_delete_vote'),
      message: t('title_delete_vote_desc'),
      buttons: [
        { text: t('btn_app_cancel'), style: 'cancel' },
        { text: t('btn_delete_delete_vote'), onPress: () => setPolls(polls.filter((_, i) => i !== position)) },
      ],
    });
  };

  // `>=` also covers a vote that comes with more polls than the limit, where adding stays blocked.
  const isFull = polls.length >= MAX_POLLS;
  return (
    <TitledScreen title={title}>
      <MyKeyboardAvoidingView bottomComponent={<MySaveBottomButton onPress={save} />}>
        {mayPin && (
          <CheckBoxContainer>
            <MyCheckbox
              isChecked={is_pinned}
              rightText={t('title_create_vote_pin_vote')}
              onClick={form.change('is_pinned')}
            />
          </CheckBoxContainer>
        )}
        <CloseTimeField value={close_time} onChange={form.change('close_time')} />
        {polls.map((poll, i) => (
          <VoteFormComponent
            // oxlint-disable-next-line react/no-array-index-key -- new polls have no ids, and their fields are controlled
            key={i}
            poll={poll}
            number={i + 1}
            errorOf={field => form.errorOf(`polls.${i}.${field}`)}
            onChange={changed => setPolls(polls.map((each, place) => (place === i ? changed : each)))}
            onRemove={() => removePoll(i)}
          />
        ))}
        <MySecondaryButton
          title={t('btn_create_vote_add_vote')}
          icon={<Plus size={normalize(18)} color={color.text[isFull ? 60 : 80]} />}
          disable={isFull}
          style={{ marginVertical: Spacing.xl }}
          onPress={() => setPolls([...polls, newPoll()])}
        />
      </MyKeyboardAvoidingView>
    </TitledScreen>
  );
}

function VoteEditor({ groupId, voteId, actionType }: CreateVoteParams) {
  const { t } = useTranslation();
  const { voteDetail, hasFailed, fetchVoteDetail } = useFetchVoteDetail(voteId);
  const editedId = actionType === PollActionType.UPDATE ? voteId : undefined;
  const title = t(editedId ? 'title_create_vote_edit' : 'title_create_vote_create');
  // A new vote has nothing to fetch, and `useFetchVoteDetail` stays idle without an id, so the
  // form comes at once.
  if (!voteId || voteDetail) return <VoteForm groupId={groupId} title={title} vote={voteDetail} editedId={editedId} />;
  // Nobody should fill in a form that the vote then replaces.
  return (
    <TitledScreen title={title}>
      <NotLoaded hasFailed={hasFailed} onRetry={fetchVoteDetail} />
    </TitledScreen>
  );
}

export function CreateVoteScreen() {
  const params = useRouteParams(ScreenConstant.CREATE_VOTE_SCREEN, 'groupId');
  // A change of vote or action mounts a new editor, so the state of one form doesn't pass to the
  // next.
  return params && <VoteEditor key={`${params.voteId} ${params.actionType}`} {...params} />;
}
