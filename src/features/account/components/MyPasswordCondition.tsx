/*
 * Shows the two conditions for a password, each ticked or not, from a single result that the
 * parent works out. Nothing is checked here: the list maps that result to marks and colours.
 */
import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ValidPassWordType } from '../functions/passwordRules';

/**
 * Looks like a checkbox and is announced as one, but is read-only, as the typed password alone
 * changes it. A met condition gets a filled circle with the tick in the contrasting colour; an
 * open one is an unfilled outline.
 */
function Condition({ text, isMet }: { text: string; isMet: boolean }) {
  const { color } = useTheme();
  const Mark = isMet ? CircleCheck : Circle;
  const tint = isMet ? color.primary : color.text[60];
  return (
    <View role="checkbox" aria-checked={isMet} aria-readonly style={{ flexDirection: 'row', gap: Spacing.xls }}>
      <Mark size={normalize(16)} color={isMet ? color.primaryContrast : tint} fill={isMet ? tint : 'none'} />
      <MyTextXs style={{ flex: 1, color: tint }}>{text}</MyTextXs>
    </View>
  );
}

interface PasswordChecklistProps {
  errorType?: ValidPassWordType;
  style?: StyleProp<ViewStyle>;
}

/** The rule for passwords as a list to tick off while typing. */
export function MyPasswordCondition({ errorType, style }: PasswordChecklistProps) {
  const { t } = useTranslation();
  // Despite its name, errorType tells what is fulfilled: VALID ticks both rows, LENGTH just the
  // first, CHARACTER just the second, and undefined neither.
  const isMet = (own: ValidPassWordType) => errorType === ValidPassWordType.VALID || errorType === own;
  return (
    <View style={[{ gap: Spacing.xxs }, style]}>
      <MyTextSm>{t('title_password_condition')}</MyTextSm>
      <Condition text={t('title_password_condition_min_length')} isMet={isMet(ValidPassWordType.LENGTH)} />
      <Condition text={t('title_password_condition_format')} isMet={isMet(ValidPassWordType.CHARACTER)} />
    </View>
  );
}
