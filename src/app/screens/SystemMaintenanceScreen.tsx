/*
 * Lays out a maintenance notice that arrives as a route parameter, between pictures that are part
 * of the app. Nothing is fetched or translated here, so the texts appear just as they were
 * received. The notice and its parts may be missing, in which case the pictures remain and the
 * texts are left empty.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { MaintenanceNotice } from '@/core/network/answers/envelope';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { CupPicture, FencePicture, RepairPicture } from '../pictures/MaintenancePictures';

/**
 * The notice may be absent or null, and both are accepted, so a caller can pass on what it
 * received without checking it first.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SYSTEM_MAINTENANCE]: { maintenance?: MaintenanceNotice | null };
  }
}

/** Shown during back-end maintenance. Its texts come from the back-end. */
export function SystemMaintenanceScreen() {
  const { color } = useTheme();
  const notice = useRouteParams(ScreenConstant.SYSTEM_MAINTENANCE).maintenance;
  // Read ahead because the bordered box depends on both. It is drawn when at least one has text:
  // with a time but no time title, the box shows an empty line above the time. With neither, it is
  // left out, so no empty frame appears.
  const [timeTitle, time] = [notice?.time_title, notice?.time];

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <ScrollView contentContainerStyle={styles.page}>
        <RepairPicture />
        <MyTextBold role="heading" style={styles.title}>
          {notice?.title}
        </MyTextBold>
        <MyText style={styles.text}>{notice?.sub_title}</MyText>
        {!!(timeTitle || time) && (
          <View style={[styles.box, { borderColor: color.interface[40] }]}>
            <MyText style={styles.text}>{timeTitle}</MyText>
            <MyTextBold style={styles.text}>{time}</MyTextBold>
          </View>
        )}
        <View style={styles.below}>
          <FencePicture />
          <CupPicture />
        </View>
      </ScrollView>
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: Spacing.xsl, gap: Spacing.md },
  title: { fontSize: FontSizes.xl, textAlign: 'center', textTransform: 'uppercase' },
  text: { textAlign: 'center' },
  box: { width: '100%', padding: Spacing.md, borderWidth: 1, borderRadius: 8, gap: Spacing.xxs },
  below: { flexDirection: 'row', alignItems: 'flex-end', gap: Spacing.xsl, marginTop: Spacing.md },
});
