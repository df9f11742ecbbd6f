/*
 * Explains each permission in a scrolling list, then asks the system for them when the user
 * presses the button below it. The rows are drawn from one constant table. Pressing the button
 * runs the requests one after the other, ends the first run and moves on to the main screen. The
 * only state is whether that sequence is under way, which disables the button.
 */
import { useNavigation } from '@react-navigation/native';
import Bell from 'lucide-react-native/icons/bell';
import Camera from 'lucide-react-native/icons/camera';
import FolderDown from 'lucide-react-native/icons/folder-down';
import MapPin from 'lucide-react-native/icons/map-pin';
import UsersRound from 'lucide-react-native/icons/users-round';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { replaceWith } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { localNotifications } from '@/core/platform/localNotifications';
import { setIsFirstRunApp } from '@/core/storage/settings';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useReadingRow } from '@/core/ui/layout/useReadingRow';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMedium, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { requestAllPermissionsOnBoarding } from '@/core/utils/actions/permissions';
import { ChangeLanguageComponent } from '@/features/account/components/ChangeLanguageComponent';
import { FontSizeButton } from '@/features/account/components/FramedButton';

/**
 * `as const` keeps the titles and texts as literal keys, so that `t` can check them against the
 * translation tables. A title also serves as its row's React key and so must be unique.
 */
const explanations = [
  { Icon: Bell, title: 'title_app_permission_noti', text: 'title_app_permission_noti_desc' },
  { Icon: FolderDown, title: 'title_app_permission_file', text: 'title_app_permission_file_desc' },
  { Icon: UsersRound, title: 'title_app_permission_contacts', text: 'title_app_permission_contacts_desc' },
  { Icon: Camera, title: 'title_app_permission_camera', text: 'title_app_permission_camera_desc' },
  { Icon: MapPin, title: 'title_app_permission_location', text: 'title_app_permission_location_desc' },
] as const;

/**
 * `useReadingRow` is a hook although it is called inside a style array. An early return placed
 * above it would change the order of hooks between renders, which React doesn't allow.
 */
function Explanation({ Icon, title, text }: (typeof explanations)[number]) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={[styles.explanation, useReadingRow()]}>
      <View style={[styles.picture, { backgroundColor: color.primary }]}>
        <Icon size={normalize(22)} color={color.primaryContrast} />
      </View>
      <View style={styles.words}>
        <MyTextMedium enableScaleFont>{t(title)}</MyTextMedium>
        <MyTextSmGray enableScaleFont>{t(text)}</MyTextSmGray>
      </View>
    </View>
  );
}

/**
 * Declaration merging adds this route to the shared map of route parameters, so the entry lives
 * beside the screen that uses it.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.PERMISSION]: NoParams;
  }
}

/** The last onboarding step: explains the permissions, and offers the text size and language settings. */
export function GrantPermissionScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const navigation = useNavigation();
  // Stays true after a success, because the screen is then left. Only a failure sets it back.
  const [isAsking, setIsAsking] = useState(false);

  // Continues whether permissions are granted or refused. Only an error keeps the user here, to retry.
  const accept = async () => {
    // Set before the first await, so the button is disabled while the system's questions are open
    // and a second sequence can't be started from it.
    setIsAsking(true);
    try {
      // The requests run in sequence, so the system's questions about notifications are settled
      // before the others begin. If this one throws, the rest aren't asked until the user presses
      // again.
      await localNotifications.requestPermission();
      await requestAllPermissionsOnBoarding();
      // Comes after both requests: an error skips this line, so a guest who closes the app at that
      // point gets the onboarding again at the next start.
      setIsFirstRunApp(false);
      navigation.dispatch(replaceWith(ScreenConstant.MAIN));
    } catch (error) {
      // The error is only logged. The user sees the button become usable again, and pressing it
      // repeats the sequence from the notification request.
      console.warn('CheckPermission: the system could not be asked', error);
      setIsAsking(false);
    }
  };

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <View style={styles.top}>
        <FontSizeButton />
        <ChangeLanguageComponent />
      </View>
      <MyTextBold enableScaleFont role="heading" style={styles.title}>
        {t('title_app_permissions_title')}
      </MyTextBold>
      <ScrollView contentContainerStyle={styles.list}>
        {explanations.map(explanation => (
          <Explanation key={explanation.title} {...explanation} />
        ))}
        <View style={[styles.divider, { backgroundColor: color.interface[30] }]} />
        <MyTextSmGray enableScaleFont style={styles.note}>
          {t('title_app_permissions_note')}
        </MyTextSmGray>
      </ScrollView>
      <MyPrimaryButton
        hasMargin
        title={t('btn_app_permission_accept')}
        disable={isAsking}
        style={styles.button}
        onPress={accept}
      />
    </MySafeAreaView>
  );
}

/**
 * The picture's radius of 22 is half its side of 44, which makes it a circle. Change the three
 * numbers together.
 */
const styles = StyleSheet.create({
  top: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', padding: Spacing.md },
  title: { fontSize: FontSizes.xls, textAlign: 'center', paddingHorizontal: Spacing.md, marginBottom: Spacing.md },
  list: { paddingHorizontal: Spacing.xsl, paddingBottom: Spacing.md, gap: Spacing.md },
  explanation: { alignItems: 'center', gap: Spacing.md },
  picture: {
    width: normalize(44),
    height: normalize(44),
    borderRadius: normalize(22),
    alignItems: 'center',
    justifyContent: 'center',
  },
  words: { flexShrink: 1 },
  divider: { height: 1 },
  note: { textAlign: 'center' },
  button: { paddingVertical: Spacing.sm },
});
