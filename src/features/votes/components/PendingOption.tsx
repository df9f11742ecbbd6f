import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { Poll } from '@/core/network/answers/votes';
import type { OptionRequest } from '@/core/network/services/postRequests';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { ButtonSize, Spacing } from '@/core/ui/sizes';
import { showError, showErrorValidate } from '@/core/utils/feedback';
import { hasOption, isDatePoll } from '@/features/messages/functions/pollOptions';
import { refreshVotes } from '../data/changeVotes';
import { pickDay } from '../data/pickDay';
import { useAddVoteOption } from '../hooks/useVoteOperations';
import { OptionField } from './OptionField';

/** The option that a member is adding to a poll. It stays until it has been added or is discarded. */
export function PendingOption({ voteId, poll, onClose }: { voteId: string; poll: Poll; onClose: () => void }) {
  const { t } = useTranslation();
  const { addVoteOption } = useAddVoteOption();
  const [option, setOption] = useState<OptionRequest>({ text: '', has_voted: false });

  const confirm = async () => {
    if (!option.text.trim()) return showErrorValidate();
    if (hasOption(poll, option.text)) return showError(t('error_vote_detail_text_not_be_duplicated'));
    const isAdded = await addVoteOption({ event_id: voteId, poll_id: poll.id, type: poll.type, options: [option] });
    refreshVotes();
    if (isAdded) onClose();
  };

  return (
    <View style={styles.editor}>
      <OptionField
        option={option}
        name={t('title_create_vote_option')}
        onPickDay={isDatePoll(poll) ? () => pickDay(text => setOption({ ...option, text })) : undefined}
        onChange={setOption}
        onRemove={onClose}
      />
      <View style={styles.buttons}>
        <MySecondaryButton
          title={t('btn_app_cancel')}
          heightType={ButtonSize.xs}
          style={styles.button}
          onPress={onClose}
        />
        <MyPrimaryButton
          title={t('btn_app_confirm')}
          heightType={ButtonSize.xs}
          style={styles.button}
          onPress={() => void confirm()}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { gap: Spacing.sm, marginTop: Spacing.xxs },
  buttons: { flexDirection: 'row', gap: Spacing.xl },
  button: { flex: 1, marginHorizontal: 0 },
});
