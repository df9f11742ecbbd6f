/*
 * Presents an update notice with a button that leads to the download and, when the update is
 * optional, another that skips it. Message, obligation and version all come from the route's
 * parameters. Skipping stores the version before leaving for the main screen, and the startup
 * decision later compares that stored value with the version on offer. The notice itself is HTML,
 * shown in a web view of fixed height inside the scrolling page.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { leaveForMain } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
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

/** The notice is an unstyled HTML fragment. */
const asPage = (notice: string, color: string) =>
  `<style>body { margin: 16px; font: ${FontSizes.sm}px/1.5 'Noto Sans KR', sans-serif; color: ${color}; }</style>${notice}`;

/**
 * The version may be a number or a string, and it is stored in whichever form it came.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SYSTEM_REQUIRED_UPDATE]: { message?: string; isRequired?: boolean; version?: number | string };
  }
}

/** Asks for a newer app version. */
export function SystemRequiredUpdateScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // An empty message gives the web view an empty source rather than a page that holds only the
  // style block.
  const { message = '', isRequired = false, version } = useRouteParams(ScreenConstant.SYSTEM_REQUIRED_UPDATE);

  // Works for one version only: after skipping 125, the user isn't offered 125 again, but is
  // offered 126.
  const skip = () => {
    // Without this check, a notice that carries no version would overwrite an earlier choice with
    // undefined.
    if (version) setSkippedUpdateVersion(version);
    // Runs even when no version was stored, so the button leads on in either case.
    leaveForMain();
  };

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <ScrollView contentContainerStyle={styles.page}>
        <UpdatePicture />
        <MyTextBold role="heading" style={styles.title}>
          {t('title_system_required_update_title')}
        </MyTextBold>
        {/* The two keys' names are swapped in the tables; this pairing is correct. */}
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
      {/* Outside the scroll view, or a small phone would show them only after scrolling. */}
      <View style={styles.buttons}>
        {!isRequired && (
          <MySecondaryButton title={t('btn_system_required_update_skip')} style={styles.skip} onPress={skip} />
        )}
        <MyPrimaryButton title={t('btn_system_required_update')} style={styles.update} onPress={openDownloadApp} />
      </View>
    </MySafeAreaView>
  );
}

/**
 * `overflow: 'hidden'` clips the web view to the box's rounded corners. With `flex: 1` the update
 * button takes the width that the skip button leaves, or the whole row when there is none.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: Spacing.md, gap: Spacing.md },
  title: { fontSize: FontSizes.xl, textAlign: 'center', textTransform: 'uppercase' },
  text: { textAlign: 'center' },
  notice: { width: '100%', height: normalize(400), borderWidth: 1, borderRadius: 8, overflow: 'hidden' },
  buttons: { flexDirection: 'row', paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm, gap: Spacing.sm },
  skip: { marginHorizontal: 0, paddingHorizontal: Spacing.md },
  update: { flex: 1 },
});
