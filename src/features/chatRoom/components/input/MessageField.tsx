import type { Ref } from 'react';
import { StyleSheet, View, type TextInput, type TextInputKeyPressEvent, type TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getFontScale } from '@/core/storage/settings';
import { getInputFontSize, useFontScale } from '@/core/ui/fontScale';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyCommonTextInput } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { Platform } from '@/core/utils/platformInfo';

interface MessageFieldProps {
  ref: Ref<TextInput>;
  text: string;
  onChangeText: (text: string) => void;
  onFocus: () => void;
  /** Without it, Enter starts a new line in a browser too. */
  onEnter?: () => void;
}

const LONGEST_TEXT = 6000;

interface BrowserKey {
  key: string;
  keyCode?: number;
  shiftKey?: boolean;
  isComposing?: boolean;
}

/** Safari ends the composition before it reports the key, and then only this code tells. */
const IME_KEY_CODE = 229;

/** On a keyboard Enter sends and Shift+Enter starts a new line. An Enter that confirms IME input does neither. */
function isSendingKey({ nativeEvent }: TextInputKeyPressEvent) {
  const { key, keyCode, shiftKey, isComposing } = nativeEvent as BrowserKey;
  return !Platform.isNative && key === 'Enter' && !shiftKey && !isComposing && keyCode !== IME_KEY_CODE;
}

/** On a phone a multiline field grows with its text by default. A browser would start with two lines. */
const growing = Platform.isNative ? {} : { numberOfLines: 1, style: { fieldSizing: 'content' } as TextStyle };

/** The field in which a message is written. */
export function MessageField({ ref, text, onChangeText, onFocus, onEnter }: MessageFieldProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const fontSize = getInputFontSize(useFontScale().fontScale ?? getFontScale());
  return (
    <View style={[styles.frame, { backgroundColor: color.interface[20], borderColor: color.interface[30] }]}>
      <MyCommonTextInput
        ref={ref}
        multiline
        numberOfLines={growing.numberOfLines}
        maxLength={LONGEST_TEXT}
        value={text}
        onChangeText={onChangeText}
        onFocus={onFocus}
        onKeyPress={event => {
          if (!onEnter || !isSendingKey(event)) return;
          event.preventDefault();
          onEnter();
        }}
        placeholder={t('hint_chat_input')}
        placeholderTextColor={color.text[60]}
        aria-label={t('hint_chat_input')}
        style={[styles.field, growing.style, { fontSize, lineHeight: fontSize + 4 }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    flex: 1,
    justifyContent: 'center',
    minHeight: normalize(40),
    // The field's own padding scrolls away with a long text.
    paddingVertical: Spacing.xxs,
    borderWidth: 1,
    borderRadius: normalize(20),
  },
  field: { maxHeight: normalize(70), paddingHorizontal: Spacing.smd, paddingVertical: Spacing.xxxs },
});
