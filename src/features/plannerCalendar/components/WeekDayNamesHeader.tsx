import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/** The numbers of the names' texts, from Sunday. */
const NAMES = [7, 1, 2, 3, 4, 5, 6];

export function WeekDayNamesHeader() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const colorOf = (name: number) => {
    if (name === 7) return color.accents.primary;
    return name === 6 ? color.secondary : color.text[80];
  };
  return (
    <View style={[styles.row, { borderColor: color.interface[30] }]}>
      {NAMES.map(name => (
        <MyText key={name} autolink={false} numberOfLines={1} style={[styles.name, { color: colorOf(name) }]}>
          {t(`title_app_date_day_names_short_${name}`)}
        </MyText>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingVertical: Spacing.xxs, borderBottomWidth: 1 },
  name: { flex: 1, textAlign: 'center', fontSize: FontSizes.sm },
});
