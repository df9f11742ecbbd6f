/*
 * Tells the user that the app is open in another tab and offers to take it over here. The takeover
 * itself belongs to the caller, and this screen only tracks whether one is running so that it can
 * disable the button. It doesn't close itself: it stays until the caller stops rendering it.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { TwoTabsPicture } from '../pictures/TwoTabsPicture';

/** Shown in place of the app while another tab of the browser has it open. */
export function OpenElsewhereScreen({ onTakeOver }: { onTakeOver: () => Promise<unknown> }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const [isTaking, setIsTaking] = useState(false);

  // `finally` enables the button again after a failure as well as a success, so a failed takeover
  // can be retried. The flag is set before the call, which keeps the button disabled for the whole
  // attempt.
  const takeOver = () => {
    setIsTaking(true);
    void onTakeOver().finally(() => setIsTaking(false));
  };

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <ScrollView contentContainerStyle={styles.page}>
        <TwoTabsPicture />
        <MyTextBold role="heading" style={styles.title}>
          {t('title_app_open_elsewhere')}
        </MyTextBold>
        <MyText style={styles.text}>{t('msg_app_open_elsewhere')}</MyText>
        <MyPrimaryButton
          title={t('btn_app_open_elsewhere')}
          disable={isTaking}
          style={styles.button}
          onPress={takeOver}
        />
      </ScrollView>
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: Spacing.xsl, gap: Spacing.md },
  title: { fontSize: FontSizes.xl, textAlign: 'center' },
  text: { textAlign: 'center' },
  button: { width: normalize(220), marginTop: Spacing.xs },
});
