import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import CircleX from 'lucide-react-native/icons/circle-x';
import Search from 'lucide-react-native/icons/search';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { useRef, useState } from 'react';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { StyleProp, TextInputProps, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { hitSlop } from '../buttons/hitSlop';
import { MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { MyRow } from '../layout/containers';
import { FontSizes, HeaderSize, normalize, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { MyCommonTextInput } from '../text/textVariants';
import type { Theme } from '../theme/theme';
import { useTheme } from '../theme/ThemeProvider';
import { LeftIconType, OnTextChangeType, SearchType } from './searchTypes';

interface MySearchProps {
  searchType?: SearchType;
  value?: string;
  initialValue?: string;
  leftIcon?: string;
  onLeftIconClick?: () => void;
  leftText?: string;
  placeholder?: string;
  placeholderColor?: string;
  isTextBold?: boolean;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  keyboardType?: TextInputProps['keyboardType'];
  returnKeyType?: TextInputProps['returnKeyType'] | null;
  autoFocus?: boolean;
  editable?: boolean;
  /** Debounced: called two seconds after the last change. */
  onTextChange?: (text: string, reason: OnTextChangeType) => void;
  /** Called immediately on the return key, instead of `onTextChange`. */
  onSubmitEditing?: TextInputProps['onSubmitEditing'];
  onFocusChange?: (isFocused: boolean) => void;
  hideClear?: boolean;
  isShowFilter?: boolean;
  isFiltered?: boolean;
  onFilter?: () => void;
  leftInputIcon?: ReactNode;
  theme?: Theme;
}

const QUIET_TIME = 2000;
const ICON_SIZE = normalize(20);
/** No slop on the left, where it would overlap the clear button. */
const FILTER_SLOP = { ...hitSlop, left: 0 };

/** Keeps the text in local state, and resets it whenever the `value` prop changes. */
function useSearchText({ value = '', initialValue, onTextChange }: MySearchProps) {
  const [state, setState] = useState({ value, text: initialValue || value });
  if (state.value !== value) setState({ value, text: value });
  const pending = useRef<ReturnType<typeof setTimeout>>(undefined);
  const report = (text: string, reason: OnTextChangeType) => {
    clearTimeout(pending.current);
    pending.current = setTimeout(() => onTextChange?.(text, reason), QUIET_TIME);
  };
  return {
    text: state.text,
    report,
    change(text: string, reason: OnTextChangeType) {
      setState({ value, text });
      report(text, reason);
    },
  };
}

function FilterButton({ isFiltered, onFilter, editable = true }: MySearchProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const size = normalize(30);
  return (
    <MyTouchableOpacity
      aria-label={t('title_filter_search')}
      aria-pressed={isFiltered}
      disabled={!editable}
      hitSlop={FILTER_SLOP}
      onPress={onFilter}
    >
      <View style={[globalStyles.center, { width: size, height: size, marginStart: -normalize(5) }]}>
        <SlidersHorizontal size={ICON_SIZE} color={isFiltered ? color.primary : color.interface[60]} />
      </View>
    </MyTouchableOpacity>
  );
}

/** The field above every list that can be searched. */
export function MySearch(props: MySearchProps) {
  const { searchType = SearchType.COMPONENT, leftIcon = LeftIconType.typeSearch, editable = true, theme } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  const { text, change, report } = useSearchText(props);
  const [isFocused, setIsFocused] = useState(false);
  const { primary } = theme?.color ?? color;

  const changeFocus = (hasFocus: boolean) => {
    setIsFocused(hasFocus);
    props.onFocusChange?.(hasFocus);
  };
  const onLeftPress = () => {
    if (props.onLeftIconClick) props.onLeftIconClick();
    else if (leftIcon === LeftIconType.typeBack) goBack();
    if (leftIcon !== LeftIconType.none) change('', OnTextChangeType.BACK);
  };
  const hasArrow = leftIcon !== LeftIconType.typeSearch && leftIcon !== LeftIconType.none;

  return (
    <MyRow
      style={[
        {
          height: HeaderSize,
          alignItems: 'center',
          justifyContent: 'center',
          marginHorizontal: Spacing.md,
          backgroundColor: 'white',
        },
        props.style,
      ]}
    >
      {searchType === SearchType.HEADER && (
        <MyTouchableOpacity
          aria-label={t('label_app_back')}
          hitSlop={hitSlop}
          onPress={onLeftPress}
          style={{ paddingEnd: Spacing.xxs }}
        >
          {hasArrow && <ArrowLeft size={normalize(24)} color={color.text[100]} />}
        </MyTouchableOpacity>
      )}
      {props.leftText ? (
        <MyText style={{ fontSize: FontSizes.sm, marginStart: Spacing.sm }}>{props.leftText}</MyText>
      ) : null}
      <MyRow
        pointerEvents={editable ? 'auto' : 'none'}
        style={{
          flex: 1,
          alignItems: 'center',
          paddingHorizontal: Spacing.xls,
          borderWidth: 1,
          borderRadius: normalize(18),
          borderColor: isFocused ? primary : color.interface[30],
        }}
      >
        {props.leftInputIcon ?? <Search size={ICON_SIZE} color={primary} />}
        <MyCommonTextInput
          aria-label={props.placeholder || t('title_app_search')}
          autoFocus={props.autoFocus}
          editable={editable}
          keyboardType={props.keyboardType}
          maxLength={128}
          placeholder={props.placeholder ?? ''}
          placeholderTextColor={props.placeholderColor ?? '#A6A6AA'}
          returnKeyType={props.returnKeyType === null ? 'default' : (props.returnKeyType ?? 'search')}
          value={text}
          onBlur={() => changeFocus(false)}
          onChangeText={typed => change(typed, typed ? OnTextChangeType.TEXT_CHANGE : OnTextChangeType.EMPTY)}
          onFocus={() => changeFocus(true)}
          onSubmitEditing={
            props.onSubmitEditing ?? (event => report(event.nativeEvent.text, OnTextChangeType.IS_SUBMIT))
          }
          style={[
            props.isTextBold === false ? undefined : globalStyles.fontWeightBold,
            {
              flex: 1,
              minWidth: 0,
              // Beside the magnifier, in Arabic too.
              textAlign: 'left',
              height: normalize(36),
              paddingVertical: 0,
              marginStart: Spacing.xxs,
              color: color.text[100],
            },
            props.textStyle,
          ]}
        />
        {text !== '' && !props.hideClear && (
          <MyTouchableOpacity
            aria-label={t('label_app_clear_text')}
            disabled={!editable}
            hitSlop={hitSlop}
            onPress={() => change('', OnTextChangeType.CLEAR_TEXT)}
            style={[globalStyles.center, { minWidth: normalize(24), aspectRatio: 1 }]}
          >
            <CircleX size={ICON_SIZE} color={color.interface[60]} />
          </MyTouchableOpacity>
        )}
        {props.isShowFilter && <FilterButton {...props} />}
      </MyRow>
    </MyRow>
  );
}
