/*
 * Text goes from the field into the draft held by `useDraft`, and from there into a new message
 * given to `submitMessage`. The send button and the Enter key share one `send`, which empties the
 * draft at once and puts the text back if the message couldn't be saved. Errors come back through
 * two callbacks, which divide the reports between them so that a full storage gets its own text.
 */
import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import { useRef } from 'react';
import { StyleSheet, View, type TextInput, type TextInputKeyPressEvent, type TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { DatabaseError } from '@/core/platform/database/types';
import { getUid } from '@/core/storage/signInKeys';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyCommonTextInput } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError } from '@/core/utils/feedback';
import { Platform } from '@/core/utils/platformInfo';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { MessageModel } from '@/features/chat/functions/messageModel';
import { useDraft } from '../hooks/useDraft';

/** On a keyboard Enter sends and Shift+Enter starts a new line. An Enter that confirms IME input does neither. */
function isSendingKey({ nativeEvent }: TextInputKeyPressEvent) {
  // React Native's type for this event declares only `key`. The other two come from the browser's
  // event and may be missing, which counts as not pressed.
  const { key, shiftKey, isComposing } = nativeEvent as { key: string; shiftKey?: boolean; isComposing?: boolean };
  return !Platform.isNative && key === 'Enter' && !shiftKey && !isComposing;
}

/** On a phone a multiline field grows with its text by default. */
const growing = Platform.isNative ? undefined : ({ fieldSizing: 'content' } as TextStyle);

/**
 * Both callbacks ask this, one to stay silent and the other to speak.
 */
const isStorageFull = (error: unknown) => error instanceof DatabaseError && error.problem === 'full';

/** The field in which a message is written. */
export function MessageInput({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const field = useRef<TextInput>(null);
  const { text, setText, clear, restore } = useDraft();
  // Trimming is for this test only: three spaces can't be sent, but " hi " goes out with its
  // spaces.
  const isEmpty = text.trim() === '';

  const send = () => {
    // Enter gets here without passing the button, so its `disable` isn't enough to stop an empty
    // message.
    if (isEmpty) return;
    // The field empties before the outcome is known. `text` still holds what this drawing had, so
    // the message and a later `restore` use the text that was sent, whatever has been typed since.
    clear();
    // In a browser the button has taken the focus, which closes a touch screen's keyboard.
    if (!Platform.isNative) field.current?.focus();
    void submitMessage(MessageModel.generateTextMessage(groupId, getUid(), text), {
      onNotSaved(error) {
        restore(text);
        // A full storage is left to `onFailure`, which has a more exact text for it. The words are
        // back in the field either way.
        if (!isStorageFull(error)) showError(t('error_view_file_error'));
      },
      onFailure(error) {
        if (isStorageFull(error)) showError(t('error_chat_storage_full'));
      },
    });
  };

  return (
    <View style={[styles.bar, { borderColor: color.interface[30] }]}>
      <MyCommonTextInput
        ref={field}
        multiline
        numberOfLines={1}
        value={text}
        onChangeText={setText}
        onKeyPress={event => {
          if (!isSendingKey(event)) return;
          // Otherwise the browser would also put a line break into the field.
          event.preventDefault();
          send();
        }}
        placeholder={t('hint_chat_input')}
        placeholderTextColor={color.text[60]}
        aria-label={t('hint_chat_input')}
        style={[styles.field, growing, { backgroundColor: color.interface[20] }]}
      />
      <MyIconButton
        aria-label={t('btn_photo_picker_send_now_message')}
        hasDebounce={false}
        disable={isEmpty}
        icon={<SendHorizontal size={normalize(24)} color={isEmpty ? color.interface[40] : color.primary} />}
        onPress={send}
        style={styles.send}
      />
    </View>
  );
}

/**
 * The field starts at 40 and grows to at most 120, both normalized, after which its text scrolls.
 * Aligning the bar to its end keeps the button beside the last line.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: Spacing.xs,
    borderTopWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: Spacing.sm,
    paddingVertical: Spacing.xs,
  },
  field: {
    flex: 1,
    minHeight: normalize(40),
    maxHeight: normalize(120),
    borderRadius: normalize(20),
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xsm,
  },
  send: { width: normalize(40), height: normalize(40), alignItems: 'center', justifyContent: 'center' },
});
