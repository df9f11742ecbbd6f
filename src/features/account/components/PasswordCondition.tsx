import type { StyleProp, TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface PasswordConditionProps {
  isInValid?: boolean;
  messageStyle?: StyleProp<TextStyle>;
}

/** The rule for passwords in one line, red once it has been broken. */
export function PasswordCondition({ isInValid = false, messageStyle }: PasswordConditionProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyText
      // A screen reader only says an alert that appears, not a text that becomes one.
      key={String(isInValid)}
      enableScaleFont
      role={isInValid ? 'alert' : undefined}
      style={[
        {
          fontSize: FontSizes.xs,
          color: isInValid ? color.accents.primary : color.text[80],
          marginHorizontal: Spacing.md,
          marginTop: Spacing.xls,
        },
        messageStyle,
      ]}
    >
      {t('title_password_all_condition')}
    </MyText>
  );
}
