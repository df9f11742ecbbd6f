/*
 * Lets the user edit a text in a field over the current screen, with cancel and apply in a bar at
 * the top. The field is controlled: `useDialogText` supplies its text and setter, based on the
 * input, the visibility and the initial text. Each layout of the field is stored in a ref, so that
 * apply can pass on both the text and where it stood. Cancelling, or a close request from the
 * frame, drops the text without calling `onConfirm`.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LayoutRectangle, TextInput, TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { MySafeAreaView } from '../layout/containers';
import { KeyboardAvoidingView } from '../layout/keyboardViews';
import { FontSizes, HeaderSize, normalize, RadiusSizes, Spacing } from '../sizes';
import { MyCommonTextInput, MyTextSmWhite } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { ModalFrame } from './ModalFrame';
import { ModalName } from './modalNames';
import { closeModal } from './modalRegistry';
import { useTypedText } from './typedText';
import { useDialogText } from './useDialogText';

export interface TextPopUpProps {
  visible?: boolean;
  text?: string;
  /**
   * Serves as the placeholder and as the accessible label of both the field and the modal.
   */
  hint?: string;
  /**
   * The longest text that can be typed, in characters. Absent means no limit.
   */
  maxCount?: number;
  isMultipleLine?: boolean;
  /** Called with the text and the field's last layout within its parent. */
  onConfirm?: (text: string, layout?: LayoutRectangle) => void;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    TextPopUp: TextPopUpProps;
  }
}

/** A text input over the undimmed screen. Opened by its name, with these props. */
export function TextPopUp({ visible, text = '', hint, maxCount, isMultipleLine = false, onConfirm }: TextPopUpProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const input = useRef<TextInput>(null);
  const [typed, setTyped] = useDialogText(input, visible, text);
  useTypedText(typed);
  // A ref rather than state, because nothing drawn here depends on it and a new layout needn't
  // cause a render. It is undefined until the field is first laid out, which is why `onConfirm`
  // takes it as optional.
  const layout = useRef<LayoutRectangle>(undefined);

  const close = () => closeModal(ModalName.TEXT_POPUP);
  // An empty text closes the popup without calling `onConfirm`, so to the caller it looks the same
  // as a cancel. The text isn't trimmed: a single space counts as text and is passed on.
  const apply = () => {
    if (typed) onConfirm?.(typed, layout.current);
    close();
  };
  return (
    <ModalFrame visible={visible} onClose={close} label={hint}>
      <MySafeAreaView>
        <View style={styles.bar}>
          <MyTouchableOpacity onPress={close} style={styles.action}>
            <MyTextSmWhite>{t('btn_app_cancel')}</MyTextSmWhite>
          </MyTouchableOpacity>
          <MyTouchableOpacity onPress={apply} style={styles.action}>
            <MyTextSmWhite>{t('btn_app_apply')}</MyTextSmWhite>
          </MyTouchableOpacity>
        </View>
        <KeyboardAvoidingView behavior="padding" style={[globalStyles.fill, globalStyles.center]}>
          <MyCommonTextInput
            ref={input}
            aria-label={hint}
            value={typed}
            onChangeText={setTyped}
            placeholder={hint}
            placeholderTextColor={color.text[40]}
            maxLength={maxCount}
            multiline={isMultipleLine}
            onLayout={({ nativeEvent }) => {
              // Runs again whenever the field's size or place changes, for instance as it grows
              // with its text, so the ref holds the latest one.
              layout.current = nativeEvent.layout;
            }}
            style={[styles.field, { color: color.text[0] }]}
          />
        </KeyboardAvoidingView>
      </MySafeAreaView>
    </ModalFrame>
  );
}

/**
 * The cast on `field` is there because `fieldSizing` is a CSS property that React Native's text
 * style type doesn't list.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', justifyContent: 'space-between', height: HeaderSize, backgroundColor: 'black' },
  action: { justifyContent: 'center', paddingHorizontal: Spacing.md },
  // The background keeps it legible over any picture. `fieldSizing` makes the field grow with its text in browsers.
  field: {
    maxWidth: normalize(250),
    padding: Spacing.md,
    borderRadius: RadiusSizes.md,
    backgroundColor: 'rgba(0,0,0,0.5)',
    fontSize: FontSizes.xls,
    textAlign: 'center',
    fieldSizing: 'content',
  } as TextStyle,
});
