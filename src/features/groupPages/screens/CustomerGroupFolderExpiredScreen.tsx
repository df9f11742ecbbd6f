/*
 * Tells the person that a customer group folder has expired and offers a way home. The screen
 * takes no parameters and loads nothing: its texts are translations, and the bottom button calls
 * leaveForHome.
 */
import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { leaveForHome } from '@/core/navigation/formPages';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyContainerCenter, MySafeAreaView } from '@/core/ui/layout/containers';
import { WarningPicture } from '@/core/ui/pictures/signs';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CUSTOMER_GROUP_FOLDER_EXPIRED_SCREEN]: NoParams;
  }
}

/** Shown when a business's link leads to no chat any more. */
export function CustomerGroupFolderExpiredScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The header is given an X as its left picture but no press handler, so what a press there does
  // is up to MyHeader. The title slot is set to false because the heading stands in the middle of
  // the page instead.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        hideLine
        titleCustomComponent={false}
        leftCustomComponent={<X size={normalize(24)} color={color.text[100]} />}
      />
      <MyContainerCenter style={styles.notice}>
        <WarningPicture />
        <MyTextBold role="heading" style={[styles.text, styles.title]}>
          {t('tittle_customer_group_folder_expired')}
        </MyTextBold>
        <MyTextSmGray style={styles.text}>{t('tittle_customer_group_folder_expired_desc')}</MyTextSmGray>
      </MyContainerCenter>
      <MyPrimaryBottomButton title={t('btn_customer_group_folder_expired_home')} onPress={leaveForHome} />
    </MySafeAreaView>
  );
}

/**
 * The gap spaces the picture, heading and description, so they need no margins of their own. Both
 * texts share the centring, and the heading adds just its larger size.
 */
const styles = StyleSheet.create({
  notice: { gap: Spacing.sm, padding: Spacing.xxl },
  title: { fontSize: FontSizes.lg },
  text: { textAlign: 'center' },
});
