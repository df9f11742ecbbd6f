import CircleX from 'lucide-react-native/icons/circle-x';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import { useImperativeHandle, useRef, useState } from 'react';
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextInput, TextInputProps, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getFontScale } from '@/core/storage/settings';
import { digitsOf } from '@/core/utils/digits';
import { MyIconButton } from '../buttons/smallButtons';
import { getInputFontSize } from '../fontScale';
import { MyRow } from '../layout/containers';
import { useTypedText } from '../modals/typedText';
import { FontSizes, InputHeight, normalize, Spacing } from '../sizes';
import { MyCommonTextInput, MyTextSm } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { useAmountText } from './amountField';
import { keepCursor, setCursor } from './cursor';
import { FieldLabel, type FieldLabelProps } from './FieldLabel';
import { focusNextField } from './focusNextField';
import { useProblem } from './useProblem';

export interface TextInputHandle {
  /** Puts the cursor after the last character. */
  focus(): void;
  blur(): void;
  setSelection(start: number, end: number): void;
}

type PlatformProps = Pick<
  TextInputProps,
  | 'keyboardType'
  | 'autoCapitalize'
  | 'autoFocus'
  | 'blurOnSubmit'
  | 'onSubmitEditing'
  | 'onKeyPress'
  | 'onFocus'
  | 'onBlur'
  | 'onSelectionChange'
  | 'selection'
  | 'defaultValue'
>;

export interface TextInputViewProps extends PlatformProps, Omit<FieldLabelProps, 'length'> {
  value?: string | number | null;
  onTextChanged?: (text: string) => void;
  placeholder?: string;
  leftIcon?: ReactNode;
  leftIconContainerStyle?: StyleProp<ViewStyle>;
  isShowLine?: boolean;
  multiline?: boolean;
  ignoreMultilineHeight?: boolean;
  passwordVisibility?: boolean;
  isDisable?: boolean;
  isShowClearAll?: boolean;
  prefix?: string;
  prefixStyle?: StyleProp<TextStyle>;
  smallIconCountryCode?: ReactNode;
  renderRightComponent?: ReactNode;
  isBorderInput?: boolean;
  isFirst?: boolean;
  isNonMarginTop?: boolean;
  style?: StyleProp<ViewStyle>;
  inputContainerStyle?: StyleProp<ViewStyle>;
  textInputContainerStyle?: StyleProp<ViewStyle>;
  textInputStyle?: StyleProp<TextStyle>;
  onlyNumber?: boolean;
  /** Amounts: grouped, at most `maxValueNumber`, with `decimalScale` decimals. */
  isFormatNumber?: boolean;
  decimalScale?: number;
  maxValueNumber?: number;
  /** Ignored, as is `defaultNumberValue`. */
  isShowUnderline?: boolean;
  defaultNumberValue?: string | number;
  /** Lets password managers fill and save the field. Put it inside a `CredentialsForm`. */
  autoComplete?: 'username' | 'current-password' | 'new-password';
  /** What is wrong with the text. Screen readers say it with the field; a `FieldError` shows it. */
  error?: string;
  /** For a field without a label. */
  'aria-label'?: string;
  testID?: string;
  ref?: Ref<TextInputHandle>;
}

const ICON_SIZE = normalize(20);

/** Autofill is off unless a field opts in with `autoComplete`. */
const noAutofill = { importantForAutofill: 'no', autoComplete: 'off', textContentType: 'newPassword' } as const;

/** The input's displayed text and change handler, depending on the kind of field. */
function useFieldText(props: TextInputViewProps) {
  const { value, onTextChanged, onlyNumber = false, isFormatNumber = false } = props;
  const amount = useAmountText(props);
  const cleaning = useRef<ReturnType<typeof setTimeout>>(undefined);
  const report = (text: string) => {
    onTextChanged?.(text);
    // Report the raw text first and the digits afterwards, or the native input keeps showing the letters. Cancel the
    // pending cleanup, whose older text would undo the last keystroke.
    clearTimeout(cleaning.current);
    if (onlyNumber) cleaning.current = setTimeout(() => onTextChanged?.(digitsOf(text)), 0);
  };
  return {
    text: isFormatNumber ? amount.text : String(value ?? ''),
    onChangeText: isFormatNumber && onlyNumber ? amount.onChangeText : report,
    settle: isFormatNumber ? amount.settle : undefined,
  };
}

function LeftIcon({ leftIcon, leftIconContainerStyle, isShowLine = true }: TextInputViewProps) {
  const { color } = useTheme();
  if (!leftIcon) return null;
  return (
    <>
      <View style={[{ width: normalize(44), alignItems: 'center', justifyContent: 'center' }, leftIconContainerStyle]}>
        {leftIcon}
      </View>
      {isShowLine && (
        <View
          style={{
            width: normalize(1),
            height: '100%',
            minHeight: InputHeight,
            backgroundColor: color.interface[30],
          }}
        />
      )}
    </>
  );
}

/** The app's text field. It is controlled by `value`. */
export function TextInputView({ ref, ...props }: TextInputViewProps) {
  const { value, multiline = false, passwordVisibility = false, isDisable = false, maxLength = 254 } = props;
  const { isShowClearAll = true, isBorderInput = true, textInputStyle, autoComplete } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  const input = useRef<TextInput>(null);
  const [isMasked, setIsMasked] = useState(true);
  const [isFocused, setIsFocused] = useState(false);
  const { text, onChangeText, settle } = useFieldText(props);
  const problem = useProblem(input, props.error);
  useTypedText(passwordVisibility ? '' : text);

  useImperativeHandle(ref, () => ({
    focus() {
      input.current?.focus();
      if (text) setCursor(input.current, text.length);
    },
    blur: () => input.current?.blur(),
    setSelection: (start, end) => setCursor(input.current, start, end),
  }));

  const keepsOwnText = value === undefined && props.defaultValue !== undefined;
  const canClear = isShowClearAll && !passwordVisibility && !isDisable && String(value ?? '') !== '';
  const baseSize = StyleSheet.flatten(textInputStyle)?.fontSize ?? FontSizes.sm;
  const fontSize = props.enableScaleFont ? getInputFontSize(getFontScale(), baseSize) : baseSize;
  const MaskIcon = isMasked ? EyeOff : Eye;

  return (
    <View
      style={[
        {
          marginHorizontal: Spacing.md,
          marginTop: props.isNonMarginTop ? 0 : props.isFirst ? Spacing.xs : Spacing.smd,
        },
        props.style,
      ]}
    >
      <FieldLabel {...props} maxLength={maxLength} length={String(value ?? '').length} />
      <MyRow style={{ alignItems: 'center' }}>
        <MyRow
          style={[
            {
              flex: 1,
              alignItems: 'center',
              borderWidth: isBorderInput ? normalize(1) : 0,
              borderColor: isFocused ? color.primary : color.interface[30],
              borderRadius: normalize(6),
            },
            props.inputContainerStyle,
          ]}
        >
          <LeftIcon {...props} />
          <MyRow
            style={[
              { flex: 1, alignItems: 'center', paddingHorizontal: Spacing.xsm, minHeight: InputHeight },
              props.textInputContainerStyle,
            ]}
          >
            {props.smallIconCountryCode}
            {props.prefix ? (
              <MyTextSm
                autolink={false}
                style={[{ paddingBottom: 0, marginTop: 0, marginEnd: Spacing.xxs }, props.prefixStyle]}
              >
                {props.prefix}
              </MyTextSm>
            ) : null}
            <MyCommonTextInput
              ref={input}
              {...problem}
              {...(autoComplete ? { autoComplete, importantForAutofill: 'yes' } : noAutofill)}
              aria-label={props['aria-label'] || props.label || props.placeholder}
              aria-disabled={isDisable}
              autoCapitalize={props.autoCapitalize}
              autoFocus={props.autoFocus}
              blurOnSubmit={props.blurOnSubmit}
              defaultValue={props.defaultValue}
              editable={!isDisable}
              keyboardType={props.keyboardType}
              maxLength={maxLength}
              multiline={multiline}
              placeholder={props.placeholder}
              placeholderTextColor={color.text[40]}
              secureTextEntry={passwordVisibility && isMasked}
              selection={props.selection}
              testID={props.testID}
              value={keepsOwnText ? undefined : text}
              onBlur={event => {
                setIsFocused(false);
                settle?.();
                props.onBlur?.(event);
              }}
              onChangeText={typed => {
                if (props.isFormatNumber) keepCursor(input.current);
                onChangeText(typed);
              }}
              onFocus={event => {
                setIsFocused(true);
                props.onFocus?.(event);
              }}
              onKeyPress={props.onKeyPress}
              onSelectionChange={props.onSelectionChange}
              onSubmitEditing={props.onSubmitEditing ?? (multiline ? undefined : () => focusNextField(input.current))}
              style={[
                {
                  flex: 1,
                  alignSelf: 'stretch',
                  minWidth: 0,
                  minHeight: normalize(34),
                  padding: 0,
                  color: color.text[100],
                  textAlignVertical: multiline ? 'top' : 'center',
                },
                // Keeps Arabic text next to the icon.
                Boolean(props.leftIcon) && { textAlign: 'left' },
                multiline && { paddingTop: Spacing.xsm },
                multiline && !props.ignoreMultilineHeight && { height: normalize(124) },
                textInputStyle,
                { fontSize },
              ]}
            />
            {passwordVisibility && (
              <MyIconButton
                aria-label={t(isMasked ? 'label_app_show_password' : 'label_app_hide_password')}
                icon={<MaskIcon size={ICON_SIZE} color={color.interface[60]} />}
                onPress={() => setIsMasked(!isMasked)}
                style={{ marginStart: Spacing.xxs, padding: Spacing.xxs }}
              />
            )}
            {canClear && (
              <MyIconButton
                aria-label={t('label_app_clear_text')}
                // Otherwise pressing Tab and then Space would clear this field.
                focusable={false}
                icon={<CircleX size={ICON_SIZE} color={color.interface[60]} />}
                onPress={() => props.onTextChanged?.('')}
                style={{ marginStart: Spacing.xxs }}
              />
            )}
          </MyRow>
        </MyRow>
        {props.renderRightComponent}
      </MyRow>
    </View>
  );
}
