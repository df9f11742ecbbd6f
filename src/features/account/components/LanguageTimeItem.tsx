import { StyleSheet, View } from 'react-native';
import { getTimezoneByLanguage, type LanguageData } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { RealtimeClockComponent, tintedTile } from './RealtimeClockComponent';

interface LanguageTimeItemProps {
  item: LanguageData;
  /** Languages go by their own names, countries by their names in the app's language. */
  isLanguageScreen?: boolean;
  /** The row's language code, for its time. */
  country?: string;
  isSelected?: boolean;
}

/** What a row of a chooser for languages or countries says. The chosen country also tells its time. */
export function LanguageTimeItem({ item, isLanguageScreen, country, isSelected }: LanguageTimeItemProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.item}>
      <View style={styles.line}>
        <CountryFlag code={item.code} />
        <MyTextSm autolink={false} style={styles.name}>
          {isLanguageScreen ? item.title : t(item.nation ?? '')}
        </MyTextSm>
      </View>
      {isSelected && !isLanguageScreen && (
        <View style={styles.line}>
          <MyTextXsGray numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
            {t('title_setting_language_current_national_time')}
          </MyTextXsGray>
          <RealtimeClockComponent timezone={getTimezoneByLanguage(country)} textStyle={tintedTile} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  item: { flex: 1, gap: Spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  name: { flexShrink: 1 },
  label: { flexShrink: 1 },
});
