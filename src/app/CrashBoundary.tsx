import { Component, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { crashReports } from '@/core/platform/crashReports';
import { launchScreen } from '@/core/platform/launchScreen';
import { lightTheme } from '@/core/ui/theme/theme';

interface Props {
  children: ReactNode;
}

/** Catches what no screen has caught, reports it, and offers to draw everything anew. Stands outside all providers. */
export class CrashBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    crashReports.report(error, 'root');
    // It may have happened before there was anything to show.
    launchScreen.hide();
  }

  private readonly tryAgain = () => this.setState({ hasFailed: false });

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <View style={styles.page}>
        <Text style={styles.text}>{i18n.t('msg_something_wrong')}</Text>
        <Pressable role="button" onPress={this.tryAgain} style={styles.button}>
          <Text style={styles.buttonText}>{i18n.t('btn_splash_retry')}</Text>
        </Pressable>
      </View>
    );
  }
}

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
