/*
 * Shows the logo, the name and code of the running version, and below them either an update button
 * or a line saying that this is the latest. The choice compares the version code kept in the store
 * with that of the running app, and the button opens the download address.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useAppSelector } from '@/core/store/store';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { openUrl } from '@/core/utils/actions/links';
import { getDownloadUrl } from '@/core/utils/files/mediaUrls';
import { getAppVersionCode, getAppVersionName } from '@/core/utils/identity';
import { AppLogo } from '../components/AppLogo';
import { versionCode } from '../data/settingSelectors';
import { isNewerBuild } from '../functions/settingMenus';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.INTRODUCTION]: NoParams;
  }
}

/** Which version runs here, and the way to a newer one. */
export function IntroductionScreen() {
  const { t } = useTranslation();
  // The order of the arguments matters: the store's code first, the running app's second. The
  // selector subscribes the screen to the store, so the button can appear while the screen is
  // open.
  const isCanUpdate = isNewerBuild(useAppSelector(versionCode), getAppVersionCode());
  // The address is worked out at the press, not while drawing, and nothing waits for the outcome.
  const gotoUpdate = () => void openUrl(getDownloadUrl());
  return (
    <TitledScreen title={t('title_setting_introduction_screen')}>
      <View style={styles.body}>
        <AppLogo size={normalize(96)} />
        <MyTextSm>{t('title_setting_introduction_version').format(getAppVersionName(), getAppVersionCode())}</MyTextSm>
        {isCanUpdate ? (
          <MyPrimaryButton title={t('btn_setting_introduction_update')} onPress={gotoUpdate} style={styles.update} />
        ) : (
          <MyTextSmGray>{t('title_setting_introduction_last_version')}</MyTextSmGray>
        )}
      </View>
    </TitledScreen>
  );
}

/**
 * The body centres its children, so the button needs its own stretch to fill the width between the
 * paddings.
 */
const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: Spacing.sm, paddingTop: normalize(64), paddingHorizontal: Spacing.md },
  update: { alignSelf: 'stretch', marginTop: Spacing.md },
});
