/*
 * Shows the picked targets as removable avatars, a quote of what will be sent, and the controls
 * for sending. The selection belongs to the parent: this code reads it and reports removals. A
 * press on send goes one of two ways: on the memo tab to the note editor, elsewhere straight to
 * shareTo. Both get leaveAndOpen, which closes this page and opens the chat of the last target.
 */
import { NavigationRouteContext } from '@react-navigation/core';
import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import X from 'lucide-react-native/icons/x';
import { use } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { closePages } from '@/core/navigation/formPages';
import { hitSlop, iconHitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { AvatarGroup } from '@/features/groups/components/AvatarGroup';
import { MessageInputQuote } from '@/features/messages/components/quotes/MessageInputQuote';
import type { ShareMessageScreenParams } from '../data/shareParams';
import { editBeforeSend, shareAsPost, shareTo } from '../data/shareRun';
import { contentOf, takesPosts, type ShareTarget } from '../functions/sharedCopies';
import { SendButtons } from './SendButtons';

interface ShareMessageBottomProps extends Pick<ShareMessageScreenParams, 'groupId' | 'link' | 'folderId' | 'message'> {
  selectedItems: readonly ShareTarget[];
  selectedTabId: string;
  isMemoTab: boolean;
  onRemoveItemSelected: (target: ShareTarget) => void;
}

/**
 * A picked target with a remove button over its corner. The name is part of the button's label, so
 * that a screen reader can tell several of them apart.
 */
function ShareBottomItemComponent({ target, onRemove }: { target: ShareTarget; onRemove: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View>
      <AvatarGroup group={target} size={normalize(40)} />
      <MyTouchableOpacity
        aria-label={`${t('btn_app_delete')} ${target.display_name ?? ''}`}
        hitSlop={hitSlop}
        onPress={onRemove}
        style={[styles.remove, { backgroundColor: color.interface[60] }]}
      >
        <X size={normalize(12)} color={color.text[0]} strokeWidth={3} />
      </MyTouchableOpacity>
    </View>
  );
}

/**
 * The send button for tabs without posts. It stays visible while nothing is picked, but greyed and
 * disabled.
 */
function SendIcon({ isDisabled, onPress }: { isDisabled: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      aria-label={t('btn_reaction_bottom_sheet_send')}
      disabled={isDisabled}
      hitSlop={iconHitSlop}
      onPress={onPress}
      style={[styles.send, { backgroundColor: isDisabled ? color.interface[30] : color.primary }]}
    >
      <SendHorizontal size={normalize(18)} color={isDisabled ? color.text[60] : color.primaryContrast} />
    </MyTouchableOpacity>
  );
}

/** The bottom of the share screen: who is picked, what they will get, and the buttons that send it. */
export function ShareMessageBottomComponent(props: ShareMessageBottomProps) {
  const { selectedItems, selectedTabId, isMemoTab, groupId, link, folderId, message } = props;
  const { color } = useTheme();
  // Read from the context, because useRoute throws where there is no route. Here page is just
  // undefined then.
  const page = use(NavigationRouteContext);
  const content = contentOf(message);
  // A link takes the place of the message's own text. The || also skips empty strings: with link
  // '' and message "Hi" the text is "Hi", and with both empty it is undefined.
  const text = link || content.message || undefined;
  const hasSelection = selectedItems.length > 0;
  const hasButtons = takesPosts(selectedTabId);

  /** A note's editor may still lie above this page. */
  function leaveAndOpen({ id }: ShareTarget) {
    // The page is closed by its key, since going back would remove just the topmost page. This
    // comes before the chat is opened, so that the chat doesn't land on top of the share screen.
    closePages([page?.key ?? '']);
    return navigateToChat({ groupId: id });
  }
  // On the memo tab nothing is sent yet: the editor opens, and leaveAndOpen waits until the notes
  // are sent. Its link field carries the text from above, which is the message's own when there is
  // no link. Both branches return at once if no target is picked.
  function send() {
    if (isMemoTab) editBeforeSend(selectedItems, { groupId, link: text, message }, leaveAndOpen);
    else
      void shareTo(
        selectedItems,
        { message, text, preview: content.webContent, noteTitle: content.title },
        leaveAndOpen,
      );
  }

  // Where posts are allowed, an empty view takes the icon's place in the quote, and the two
  // buttons appear below once somebody is picked. Until then that tab has no send control. The
  // quote gets the message with its content already parsed. The avatars' scroll view lets taps
  // through while the keyboard is up, so one tap removes a target.
  return (
    <View style={[styles.bottom, { borderColor: color.interface[30] }]}>
      {hasSelection && (
        <ScrollView horizontal keyboardShouldPersistTaps="always" contentContainerStyle={styles.chips}>
          {selectedItems.map(target => (
            <ShareBottomItemComponent
              key={target.id}
              target={target}
              onRemove={() => props.onRemoveItemSelected(target)}
            />
          ))}
        </ScrollView>
      )}
      <MessageInputQuote
        message={message && { ...message, content }}
        link={link}
        folderId={folderId}
        customRight={hasButtons ? <View /> : <SendIcon isDisabled={!hasSelection} onPress={send} />}
      />
      {hasSelection && hasButtons && (
        <SendButtons onSend={send} onPost={() => shareAsPost(selectedItems, message, content.message ?? '')} />
      )}
    </View>
  );
}

/**
 * The remove button's radius of 9 is half its side of 18, and the send button's 18 is half of 36,
 * so both are round.
 */
const styles = StyleSheet.create({
  bottom: { borderTopWidth: StyleSheet.hairlineWidth },
  chips: { gap: Spacing.md, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  remove: {
    ...globalStyles.center,
    position: 'absolute',
    top: -Spacing.xls,
    end: -Spacing.xls,
    width: normalize(18),
    height: normalize(18),
    borderRadius: normalize(9),
  },
  send: { ...globalStyles.center, width: normalize(36), height: normalize(36), borderRadius: normalize(18) },
});
