/*
 * Shows a full-page modal with a picture, a message and a retry button, whose press goes straight
 * to the caller. The frame's `onClose` does nothing, so a request to close it has no effect, and
 * the modal goes only when its owner hides it. The message doubles as the frame's label.
 */
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { ModalFrame } from '@/core/ui/modals/ModalFrame';
import { Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { NoConnectionPicture } from '../pictures/NoConnectionPicture';

/**
 * Registers the modal's props under its name by declaration merging, which lets the modal registry
 * check them.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    SPLASH_NETWORK_ERROR: SplashNetworkErrorProps;
  }
}

/**
 * Whoever shows the modal decides what a retry does. Pressing the button doesn't hide the modal by
 * itself.
 */
interface SplashNetworkErrorProps {
  visible?: boolean;
  onPress: () => void;
}

/** Covers the screen, until the user retries, when startup needs the server and can't reach it. */
export function SplashNetworkError({ visible, onPress }: SplashNetworkErrorProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const text = t('msg_splash_network_error');
  return (
    <ModalFrame visible={visible} onClose={() => {}} label={text}>
      <MySafeAreaView style={[styles.page, { backgroundColor: color.background.primary }]}>
        <NoConnectionPicture />
        <MyText style={styles.text}>{text}</MyText>
        <MyPrimaryTextButton title={t('btn_splash_retry')} onPress={onPress} />
      </MySafeAreaView>
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', justifyContent: 'center', padding: Spacing.xsl, gap: Spacing.md },
  text: { textAlign: 'center' },
});
