import { useNavigation, useRoute } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyContainerCenter, MySafeAreaView } from '@/core/ui/layout/containers';
import { Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { RepairPicture } from '../pictures/MaintenancePictures';

/** "MAP_POST_DETAIL_SCREEN" is shown as "Map post detail". */
function titleOf(routeName: string) {
  const key = Object.entries(ScreenConstant).find(([, name]) => name === routeName)?.[0] ?? routeName;
  const words = key
    .replace(/_SCREEN$/, '')
    .replaceAll('_', ' ')
    .toLowerCase();
  return words.charAt(0).toUpperCase() + words.slice(1);
}

/** Stands in for the screens of features that aren't built yet. A tab names its title. */
export function DevelopingScreen({ title }: { title?: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { name } = useRoute();
  const isTab = !useNavigation().canGoBack();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={title ? t(title) : titleOf(name)} hideLeftComponent={isTab} showTitleIcon={!isTab} />
      <MyContainerCenter style={styles.body}>
        <RepairPicture />
        <MyText style={[styles.text, { color: color.text[60] }]}>{t('msg_app_feature_developing')}</MyText>
      </MyContainerCenter>
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  body: { padding: Spacing.xsl, gap: Spacing.md },
  text: { textAlign: 'center' },
});
