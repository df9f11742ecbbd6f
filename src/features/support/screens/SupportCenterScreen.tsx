import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { SUPPORT_URL } from '@/core/network/endpoints';
import { useAppSelector } from '@/core/store/store';
import { useActionCheckAuth } from '@/core/store/useAuth';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MySection, type MySectionProps } from '@/core/ui/rows/MySection';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXl } from '@/core/ui/text/textVariants';
import { getUnreadReplyCount } from '@/features/account/data/settingSelectors';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SUPPORT_CENTER]: NoParams;
  }
}

const Row = (props: Pick<MySectionProps, 'primaryText' | 'badge' | 'onPress'>) => (
  <>
    <MyDivider />
    <MySection {...props} hideSecondaryComponent={false} primaryTextStyle={styles.label} />
  </>
);

export function SupportCenterScreen() {
  const { t } = useTranslation();
  const unreadReplies = useAppSelector(getUnreadReplyCount());
  const whenSignedIn = useActionCheckAuth();
  return (
    <TitledScreen title={t('title_support_center')}>
      <MyTextMediumXl style={styles.greeting}>{t('title_support_center_hello')}</MyTextMediumXl>
      <Row
        primaryText={t('title_support_center_faq')}
        onPress={() => navigate(ScreenConstant.WEBVIEW, { title: t('title_faq'), url: SUPPORT_URL })}
      />
      <Row
        primaryText={t('title_support_center_require_to_supported')}
        badge={unreadReplies}
        onPress={() => whenSignedIn(() => navigate(ScreenConstant.SUPPORT_REQUEST_LIST))}
      />
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  greeting: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xsl },
  label: { ...globalStyles.fontWeightDefault, fontSize: FontSizes.md },
});
