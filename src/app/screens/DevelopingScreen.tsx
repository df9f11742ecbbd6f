import { useRoute } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/** "MAP_POST_DETAIL_SCREEN" is shown as "Map post detail". */
function titleOf(routeName: string) {
  const key = Object.entries(ScreenConstant).find(([, name]) => name === routeName)?.[0] ?? routeName;
  const words = key.replace(/_SCREEN$/, '').replaceAll('_', ' ').toLowerCase();
  return words.charAt(0).toUpperCase() + words.slice(1);
}

/** Stands in for the screens of features that aren't built yet. */
export function DevelopingScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { name } = useRoute();
  return (
    <View style={[styles.page, { backgroundColor: color.background.primary }]}>
      <MyHeader title={titleOf(name)} />
      <View style={styles.body}>
        <MyText style={[styles.text, { color: color.text[60] }]}>{t('msg_app_feature_developing')}</MyText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: Spacing.lg },
  text: { textAlign: 'center' },
});
