import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getLastFetchGroupMessage } from '@/core/storage/settings';
import { MyContainerCenter } from '@/core/ui/layout/containers';
import { Spinner } from '@/core/ui/modals/Spinner';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { keepPullingMessages, lastPulls } from '@/features/chat/data/messages/fetchMessages';
import { useChatGroup, useChatStatic } from '@/features/chat/hooks/useChatContext';

/** Says `text` in a list without messages. Those of a chat that was never opened may still have to be fetched. */
export function EmptyRoom({ text }: { text: TextKey }) {
  const { t } = useTranslation();
  const { groupId } = useChatStatic();
  const { group } = useChatGroup();
  const lastPull = useStore(lastPulls, pulls => pulls[groupId]);
  const isMissing = !!group?.latest_message && lastPull !== 'done' && !getLastFetchGroupMessage(groupId);
  // A room that was restored after a reload, or opened right after its chat was created, was opened without a pull.
  const needsPull = isMissing && !lastPull;
  useEffect(() => {
    if (needsPull) void keepPullingMessages(groupId);
  }, [groupId, needsPull]);
  return (
    <MyContainerCenter>
      {isMissing && lastPull !== 'failed' ? (
        <Spinner />
      ) : (
        <MyTextSm style={styles.text}>{t(isMissing ? 'title_chat_room_offline' : text)}</MyTextSm>
      )}
    </MyContainerCenter>
  );
}

const styles = StyleSheet.create({ text: { textAlign: 'center', paddingHorizontal: Spacing.xl } });
