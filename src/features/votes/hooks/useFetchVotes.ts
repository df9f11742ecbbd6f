import { useIsFocused } from '@react-navigation/core';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import type { Vote } from '@/core/network/answers/votes';
import { isGone } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { interactions } from '@/core/platform/interactions';
import { showAlertDialog } from '@/core/utils/feedback';
import { useAnswer } from './useAnswer';

/** `volteList` is undefined until the first answer. */
export function useFetchVoteList(groupId: string) {
  const { answer, failure, fetchAgain, follow, setAnswer } = useAnswer(
    groupId,
    group_id => chatApi.fetchVoteList({ group_id }),
    {
      needLoading: true,
    },
  );
  return {
    volteList: answer?.events,
    hasFailed: !!failure,
    fetchVoteList: fetchAgain,
    followVotes: follow,
    setVoteList: (events: Vote[]) => setAnswer({ events }),
  };
}

/** If the vote has been deleted, an alert says so and closes the screen. */
export function useFetchVoteDetail(eventId: string | undefined) {
  const { t } = useTranslation();
  const isFocused = useIsFocused();
  const { answer, failure, fetchAgain, follow, setAnswer } = useAnswer(
    eventId,
    event_id => chatApi.fetchVoteDetail({ event_id }),
    {
      needLoading: true,
      isExpected: isGone,
    },
  );

  // A screen further down the stack waits until it is in front, or it would close another one.
  const isToBeClosed = isGone(failure) && isFocused;
  const tellDeleted = useEffectEvent(() =>
    showAlertDialog({
      title: t('title_voting_deteled_poll'),
      message: t('title_voting_deteled_poll_des'),
      buttons: [{ text: t('btn_alert_dialog_ok') }],
      onCloseCallback: goBack,
    }),
  );
  // The change of screens that uncovers this one closes alerts, so this one comes after it.
  useEffect(() => (isToBeClosed ? interactions.runAfter(() => tellDeleted()) : undefined), [isToBeClosed]);

  return {
    voteDetail: answer?.event,
    hasFailed: !!failure,
    fetchVoteDetail: fetchAgain,
    followVote: follow,
    setVoteDetail: (event: Vote) => setAnswer({ event }),
  };
}
