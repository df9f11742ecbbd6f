/*
 * Puts a name and a QR code into one dashed box on a scrolling page. The two come from different
 * places: the name from the profile that useProfile reads, the link from getDynamicLink. The code
 * therefore does not wait for the profile, and while that is missing only the name is blank.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getDynamicLink } from '@/core/storage/signInKeys';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { MyQrComponent } from '@/features/qr/components/MyQrComponent';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MY_REFERRAL_CODE_SCREEN]: NoParams;
  }
}

/** The person's own link as a code that others can scan, and as an invitation to send. */
export function MyReferralCodeScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // No id is passed: the screen relies on the hook to answer with the person's own profile in that
  // case.
  const { profile } = useProfile(undefined, false);
  return (
    <TitledScreen title={t('title_search_friend_my_qr')}>
      <ScrollView contentContainerStyle={styles.page}>
        <View style={[styles.box, { borderColor: color.primary }]}>
          <MyTextMedium autolink={false} numberOfLines={2} style={styles.name}>
            {profile?.user?.name}
          </MyTextMedium>
          <MyQrComponent qrCodeString={getDynamicLink()} isShowButton />
        </View>
      </ScrollView>
    </TitledScreen>
  );
}

/**
 * The box fills a narrow screen and stops growing at normalize(340); on wider ones alignItems of
 * the page keeps it in the middle.
 */
const styles = StyleSheet.create({
  page: { padding: Spacing.xsl, alignItems: 'center' },
  box: {
    width: '100%',
    maxWidth: normalize(340),
    alignItems: 'center',
    gap: Spacing.md,
    padding: Spacing.xsl,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: 12,
  },
  name: { textAlign: 'center' },
});
