import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { SUPPORT_URL } from '@/core/network/endpoints';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { QrCode } from '@/core/ui/images/QrCode';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextSecondary } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { openChatSupport } from '@/core/utils/actions/links';

const SUPPORT_CODE = process.env.EXPO_PUBLIC_TOVIK_SUPPORT || SUPPORT_URL;

/** The way out for somebody whom no code reaches: people who help, here or on another phone. */
export function SupportPanel() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.whole}>
      <MyLabel isRequired>{t('title_forgot_password_contact_support')}</MyLabel>
      <MyTouchableOpacity
        aria-label={t('title_forgot_password_chat_support')}
        onPress={() => void openChatSupport()}
        style={[styles.panel, { borderColor: color.interface[30] }]}
      >
        <QrCode text={SUPPORT_CODE} size={normalize(160)} quietZone={Spacing.xs}>
          <MyAvatar size={normalize(40)} />
        </QrCode>
        <MyTextSm style={styles.centred}>{t('title_forgot_password_scan_qr_and_click')}</MyTextSm>
        <MyTextSecondary>{t('title_forgot_password_chat_support')}</MyTextSecondary>
      </MyTouchableOpacity>
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { marginHorizontal: Spacing.md },
  panel: { alignItems: 'center', gap: Spacing.xs, padding: Spacing.md, borderWidth: 1, borderRadius: RadiusSizes.md },
  centred: { textAlign: 'center' },
});
