import MessageCircle from 'lucide-react-native/icons/message-circle';
import Send from 'lucide-react-native/icons/send';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { normalize, Spacing } from '@/core/ui/sizes';
import { BulletText } from '@/core/ui/text/BulletLine';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { TranslateSetting } from '../functions/translateSetting';

interface TranslateSettingProps {
  translate_setting?: TranslateSetting;
  /** Told the whole setting as the person wants it; the owner changes `translate_setting`. */
  onSettingChanged: (setting: TranslateSetting) => void;
}

const choices: readonly (readonly [keyof TranslateSetting, TextKey, typeof Send])[] = [
  ['apply_translate_sent_message', 'title_translate_setting_apply_translate_sent_message', Send],
  ['apply_translate_received_message', 'title_translate_setting_apply_translate_received_message', MessageCircle],
];

/** What translation costs and does, and, where it is on, which messages it takes. */
export function TranslateSettingComponent({ translate_setting, onSettingChanged }: TranslateSettingProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View>
      <View style={[styles.description, { backgroundColor: color.background.secondary }]}>
        <BulletText>{t('title_translate_setting_description')}</BulletText>
      </View>
      {translate_setting?.apply_translate_message &&
        choices.map(([flag, text, Icon]) => (
          <MyCheckbox
            key={flag}
            leftIcon={<Icon size={normalize(20)} color={color.interface[80]} />}
            leftText={t(text)}
            isChecked={translate_setting[flag] === true}
            onClick={isChecked => onSettingChanged({ ...translate_setting, [flag]: isChecked })}
            style={styles.choice}
          />
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  description: { padding: Spacing.md, gap: Spacing.xxs },
  choice: { minHeight: normalize(48), paddingHorizontal: Spacing.md },
});
