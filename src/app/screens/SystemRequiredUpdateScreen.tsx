import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { replace } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MyWebView } from '@/core/ui/web/MyWebView';
import { openDownloadApp } from '@/core/utils/actions/links';
import { UpdatePicture } from '../pictures/UpdatePicture';
import { setSkippedUpdateVersion } from './skippedVersion';
import { useLeaveOnBack } from './useLeaveOnBack';

type Params = { notice: { message?: string; isRequired?: boolean; version?: number | string } };

/** The notice is a piece of a page and brings no look of its own. */
const asPage = (notice: string, color: string) =>
  `<style>body { margin: 16px; font: ${FontSizes.sm}px/1.5 'Noto Sans KR', sans-serif; color: ${color}; }</style>${notice}`;

/** The only screen while the app is older than the back-end asks for. */
export function SystemRequiredUpdateScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { message = '', isRequired = true, version } = useRoute<RouteProp<Params>>().params ?? {};
  useLeaveOnBack();

  const skip = () => {
    if (version) setSkippedUpdateVersion(version);
    replace(ScreenConstant.MAIN);
  };

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <ScrollView contentContainerStyle={styles.page}>
        <UpdatePicture />
        <MyTextBold role="heading" style={styles.title}>
          {t('title_system_required_update_title')}
        </MyTextBold>
        {/* The texts carry each other's names: this pairing is the right one. */}
        <MyText style={styles.text}>
          {t(isRequired ? 'title_system_option_update_desc' : 'title_system_required_update_desc')}
        </MyText>
        <View style={[styles.notice, { borderColor: color.interface[30] }]}>
          <MyWebView
            title={t('title_system_required_update_title')}
            source={{ html: message ? asPage(message, color.text[80]) : '' }}
          />
        </View>
      </ScrollView>
      {/* On a small phone they would lie out of sight, below the notice. */}
      <View style={styles.buttons}>
        {!isRequired && (
          <MySecondaryButton title={t('btn_system_required_update_skip')} style={styles.skip} onPress={skip} />
        )}
        <MyPrimaryButton title={t('btn_system_required_update')} style={styles.update} onPress={openDownloadApp} />
      </View>
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: Spacing.md, gap: Spacing.md },
  title: { fontSize: FontSizes.xl, textAlign: 'center', textTransform: 'uppercase' },
  text: { textAlign: 'center' },
  notice: { width: '100%', height: normalize(400), borderWidth: 1, borderRadius: 8, overflow: 'hidden' },
  buttons: { flexDirection: 'row', paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm, gap: Spacing.sm },
  skip: { marginHorizontal: 0, paddingHorizontal: Spacing.md },
  update: { flex: 1 },
});
