import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { launchScreen } from '@/core/platform/launchScreen';
import { ErrorBoundary } from '@/core/ui/errors/ErrorBoundary';
import { lightTheme } from '@/core/ui/theme/theme';

const renderCrash = (retry: () => void) => (
  <View style={styles.page}>
    <Text style={styles.text}>{i18n.t('msg_something_wrong')}</Text>
    <Pressable role="button" onPress={retry} style={styles.button}>
      <Text style={styles.buttonText}>{i18n.t('btn_splash_retry')}</Text>
    </Pressable>
  </View>
);

/**
 * Catches what no screen's boundary has caught. It stands outside all providers, so its fallback can't use the UI kit.
 */
export const CrashBoundary = ({ children }: { children: ReactNode }) => (
  <ErrorBoundary where="root" fallback={renderCrash} onError={() => launchScreen.hide()}>
    {children}
  </ErrorBoundary>
);

const { color } = lightTheme;

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 24 },
  text: { fontSize: 16, textAlign: 'center', color: color.text[80] },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 24,
    borderRadius: 8,
    backgroundColor: color.primary,
  },
  buttonText: { fontSize: 16, color: color.primaryContrast },
});
