/*
 * What stands at the bottom of the room is chosen here from four flags, tested in a fixed order. A
 * chat that can be written to gets the input, an expired folder or a running search gets an empty
 * strip, and a deleted or finished group gets a `Notice`. Finished groups also get a button that
 * reopens them.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useChatGroup, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { useReopenGroup } from '@/features/groupPages/hooks/useReopenGroup';
import { ChatInput, type ChatInputHandle } from './input/ChatInput';

/**
 * It takes the place of the input at the screen's lower edge, so the bottom inset is added to its
 * own padding: with an inset of 34 the padding is 34 plus `Spacing.md`.
 */
function Notice({ title, description, children }: { title: string; description: string; children?: ReactNode }) {
  const { color } = useTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.notice, { backgroundColor: color.background.primary, paddingBottom: bottom + Spacing.md }]}>
      <MyTextBoldSm autolink={false} style={styles.centred}>
        {title}
      </MyTextBoldSm>
      <MyTextXsGray style={styles.centred}>{description}</MyTextXsGray>
      {children}
    </View>
  );
}

interface ChatBottomProps {
  inputRef: Ref<ChatInputHandle>;
  isGroupFinished: boolean;
  isGroupDeleted: boolean;
  isGroupExpired: boolean;
  isSearching: boolean;
}

/** The input, or why there is none. */
export function ChatBottomComponent({
  inputRef,
  isGroupFinished,
  isGroupDeleted,
  isGroupExpired,
  isSearching,
}: ChatBottomProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const { groupId } = useChatStatic();
  const { group } = useChatGroup();
  const { reopenGroup } = useReopenGroup();

  const canWrite = !isGroupExpired && !isGroupDeleted && !isGroupFinished;
  // During a search the input is told to hide but stays mounted, so its state and `inputRef`
  // outlast the search.
  if (canWrite) return <ChatInput ref={inputRef} isHidden={isSearching} />;
  // Tested before deletion, so a group that is both expired and deleted shows no notice. The strip
  // keeps the list above the bottom inset.
  if (isGroupExpired || isSearching) return <View style={{ height: bottom }} />;
  if (isGroupDeleted) {
    const title = t('title_group_chat_deleted').format(group?.name ?? '');
    return <Notice title={title} description={t('title_group_chat_deleted_desc')} />;
  }
  // Only a finished group that is neither expired nor deleted gets this far.
  return (
    <Notice title={t('title_group_chat_finished')} description={t('title_group_chat_finished_desc')}>
      <MySecondaryButton
        title={t('btn_group_chat_finished_continue')}
        onPress={() => void reopenGroup(groupId)}
        style={styles.button}
      />
    </Notice>
  );
}

const styles = StyleSheet.create({
  notice: { gap: Spacing.xxs, padding: Spacing.md },
  centred: { textAlign: 'center' },
  button: { marginHorizontal: 0, marginTop: Spacing.xs },
});
