/*
 * Draws one point transaction as a pressable row with its date, amount and remaining balance, and
 * its description on a second line. The three upper cells use the column styles that the list's
 * heading uses too, so the numbers stand under their titles. A press hands the whole transaction
 * to the detail screen, not just an id.
 */
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { PointTransaction } from '@/core/network/answers/wallet';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { getInt } from '@/core/utils/values';
import { formatPoint } from '../functions/formatPoint';
import { formatTokenTransaction, getWalletTokenTransactionDescription, isSpent } from '../functions/transactions';
import { historyColumns } from './historyColumns';

/** One flat row: a fast scroll renders hundreds of them a second. */
export function WalletHistoryItem({ item }: { item: PointTransaction }) {
  const { t } = useTranslation();
  // The amount's colour comes from isSpent: the accent for spending, the secondary colour for the
  // rest. The amount and the balance stay on one line, so a long number is cut off rather than
  // breaking the columns.
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      accessibilityRole="button"
      style={[styles.row, { borderColor: color.line }]}
      onPress={() => navigate(ScreenConstant.WALLET_TOKEN_TRANSACTION_DETAIL_SCREEN, { transaction: item })}
    >
      <MyTextXsGray style={historyColumns.content}>{formatDateMMDDYYYYHHmm(item.created_at)}</MyTextXsGray>
      <MyTextMediumSm
        numberOfLines={1}
        style={[historyColumns.amount, { color: isSpent(item) ? color.accents.primary : color.secondary }]}
      >
        {formatTokenTransaction(item)}
      </MyTextMediumSm>
      <MyTextSm numberOfLines={1} style={historyColumns.remaining}>
        {formatPoint(getInt(item.remaining_token_balance))}
      </MyTextSm>
      <MyTextSm autolink={false} style={styles.description}>
        {getWalletTokenTransactionDescription(item, t)}
      </MyTextSm>
    </MyTouchableOpacity>
  );
}

/**
 * The description's full width can't fit beside the cells, so wrapping puts it on a line of its
 * own without an extra view. Removing flexWrap would squeeze it in as a fourth column. The
 * horizontal padding has to match that of the list's heading, or the columns shift.
 */
const styles = StyleSheet.create({
  row: {
    ...historyColumns.row,
    flexWrap: 'wrap',
    rowGap: Spacing.xxs,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderBottomWidth: normalize(1),
  },
  // It belongs to the date above it, also in Arabic.
  description: { width: '100%', textAlign: 'left' },
});
