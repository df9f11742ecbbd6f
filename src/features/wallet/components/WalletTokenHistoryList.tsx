/*
 * Shows the point history under a fixed heading with three columns, or an error with a way to try
 * again. The heading stays outside the scrolling list and shares its column styles with the rows.
 * Each new data array brings the list back to its top after a short wait.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PointTransaction } from '@/core/network/answers/wallet';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyPagedList, type MyPagedListHandle } from '@/core/ui/lists/MyPagedList';
import { ErrorView } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { historyColumns } from './historyColumns';
import { WalletHistoryItem } from './WalletHistoryItem';

interface WalletTokenHistoryListProps {
  /**
   * An empty array counts as data and gives an empty list, not the error.
   */
  data?: readonly PointTransaction[];
  /** Shown as long as there is no data. */
  error?: string;
  onRefresh: () => void;
}

/** New rows are measured before the list scrolls to them. */
const BEFORE_SCROLLING = 300;

/** The whole point history, which comes in one answer. */
export function WalletTokenHistoryList({ data, error, onRefresh }: WalletTokenHistoryListProps) {
  const { t } = useTranslation();
  const list = useRef<MyPagedListHandle<PointTransaction>>(null);

  // Runs when the array's identity changes, not its contents, so the parent should pass the same
  // array until there is a new answer. Otherwise the list would jump to the top while someone is
  // reading. The cleanup drops a scroll that is still waiting when newer data arrives or the list
  // goes away.
  useEffect(() => {
    if (!data) return undefined;
    const timer = setTimeout(() => list.current?.scrollToTop(), BEFORE_SCROLLING);
    return () => clearTimeout(timer);
  }, [data]);

  return (
    <View style={styles.fill}>
      <View style={[historyColumns.row, styles.heading]}>
        <MyTextMediumXs numberOfLines={2} style={historyColumns.content}>
          {t('title_wallet_token_history_column_content')}
        </MyTextMediumXs>
        <MyTextMediumXs numberOfLines={2} style={historyColumns.amount}>
          {t('title_wallet_token_history_column_amount')}
        </MyTextMediumXs>
        <MyTextMediumXs numberOfLines={2} style={historyColumns.remaining}>
          {t('title_wallet_token_history_column_remaining')}
        </MyTextMediumXs>
      </View>
      <MyDivider isDark />
      {!data && error !== undefined ? (
        <ErrorView message={error} onRefresh={onRefresh} />
      ) : (
        <MyPagedList
          ref={list}
          data={data}
          onRefresh={onRefresh}
          renderItem={({ item }) => <WalletHistoryItem item={item} />}
        />
      )}
    </View>
  );
}

/**
 * The heading's horizontal padding equals that of the rows. Change both together to keep the
 * columns in line.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  heading: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
});
