import CircleAlert from 'lucide-react-native/icons/circle-alert';
import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { normalize, Spacing } from '../sizes';
import { MyTextXsGray } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { ErrorBoundary } from './ErrorBoundary';

function FailedRow() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.row}>
      <CircleAlert size={normalize(14)} color={color.text[60]} />
      <MyTextXsGray style={styles.text}>{t('msg_app_item_not_shown')}</MyTextXsGray>
    </View>
  );
}

const renderFailedRow = () => <FailedRow />;

/** Calls `renderItem` below the boundary, so that an error in the function itself is caught too. */
const Row = <Info,>({ renderItem, info }: { renderItem: (info: Info) => ReactNode; info: Info }) => renderItem(info);

/** Gives each row an error boundary of its own. A failed row is tried again when it is recycled or its item changes. */
export function guardRows<Info extends { item: unknown }>(
  renderItem: ((info: Info) => ReactNode) | null | undefined,
): (info: Info) => ReactElement | null {
  return info =>
    renderItem ? (
      <ErrorBoundary where="row" resetKey={info.item} fallback={renderFailedRow}>
        <Row renderItem={renderItem} info={info} />
      </ErrorBoundary>
    ) : null;
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xls,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
  },
  text: { flexShrink: 1 },
});
