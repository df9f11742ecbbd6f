import House from 'lucide-react-native/icons/house';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { leaveForHome } from '@/core/navigation/formPages';
import { hitSlop } from '../buttons/hitSlop';
import { MyPressable, MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { MyRow } from '../layout/containers';
import { FontSizes, normalize, Spacing } from '../sizes';
import { beginningOf } from '../text/beginningOf';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';

const LONGEST = 22;
/** Titles of this length or more need a smaller font to fit on a small phone. */
const LONG = 28;

export interface TitleProps {
  title?: string;
  titleStyle?: StyleProp<ViewStyle>;
  titleTextStyle?: StyleProp<TextStyle>;
  onPress?: () => void;
  showTitleIcon?: boolean;
  titleIcon?: ReactNode;
  needShortenTitle?: boolean;
  disableLogoPress?: boolean;
}

/** Long titles would run under the buttons at the sides. */
export const shortenTitle = (title: string) => (title.length < LONGEST ? title : `${beginningOf(title, LONGEST)}...`);

export function Title(props: TitleProps) {
  const title = props.title ?? '';
  const { onPress, showTitleIcon = true, needShortenTitle = true } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  const shown = needShortenTitle ? shortenTitle(title) : title;
  const fontSize = shown.length < LONG ? FontSizes.md : FontSizes.sm;
  const Holder = onPress ? MyPressable : View;
  return (
    <MyRow style={[{ alignItems: 'center', flexShrink: 1 }, props.titleStyle]}>
      <Holder {...(onPress && { onPress })} style={{ flexShrink: 1 }}>
        <MyText
          autolink={false}
          role={title ? 'heading' : undefined}
          aria-label={title || undefined}
          numberOfLines={1}
          style={[{ ...globalStyles.fontWeightMedium, fontSize }, props.titleTextStyle]}
        >
          {shown}
        </MyText>
      </Holder>
      {title !== '' && showTitleIcon && (
        <MyTouchableOpacity
          aria-label={t('btn_customer_group_folder_expired_home')}
          disabled={props.disableLogoPress}
          hitSlop={hitSlop}
          onPress={leaveForHome}
          style={{ marginStart: Spacing.xxs }}
        >
          {props.titleIcon ?? <House size={normalize(20)} color={color.primaryDefault} />}
        </MyTouchableOpacity>
      )}
    </MyRow>
  );
}
