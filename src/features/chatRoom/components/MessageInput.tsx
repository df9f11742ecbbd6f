import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import { useRef, useState } from 'react';
import { StyleSheet, View, type TextInput, type TextInputKeyPressEvent, type TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getUid } from '@/core/storage/signInKeys';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyCommonTextInput } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { Platform } from '@/core/utils/platformInfo';
import { submitMessage } from '@/features/chat/data/sending/sendMessage';
import { MessageModel } from '@/features/chat/functions/messageModel';

/** On a keyboard Enter sends and Shift and Enter begin a line. Enter also ends a syllable that is being put together. */
function isSendingKey({ nativeEvent }: TextInputKeyPressEvent) {
  const { key, shiftKey, isComposing } = nativeEvent as { key: string; shiftKey?: boolean; isComposing?: boolean };
  return !Platform.isNative && key === 'Enter' && !shiftKey && !isComposing;
}

/** Phones let a field grow with its text; a browser has to be told. */
const growing = Platform.isNative ? undefined : ({ fieldSizing: 'content' } as TextStyle);

/** The field in which a message is written. */
export function MessageInput({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const field = useRef<TextInput>(null);
  const [text, setText] = useState('');
  const isEmpty = text.trim() === '';

  const send = () => {
    if (isEmpty) return;
    setText('');
    // In a browser the button has taken the focus, and with it a touch screen's keyboard.
    if (!Platform.isNative) field.current?.focus();
    void submitMessage(MessageModel.generateTextMessage(groupId, getUid(), text));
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
          event.preventDefault();
          send();
        }}
        placeholder={t('hint_chat_input')}
        placeholderTextColor={color.text[60]}
        aria-label={t('hint_chat_input')}
        style={[styles.field, growing, { backgroundColor: color.interface[20], outlineColor: color.primary }]}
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
