/*
 * Lays out the tab of points: a card with the total and a top-up button, and the transaction
 * history below it. It fetches nothing itself; the wallet, the error and both actions come from
 * the parent. One answer feeds both parts, the total from its wallet and the list from its
 * transactions.
 */
import CirclePlus from 'lucide-react-native/icons/circle-plus';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PointWalletAnswer } from '@/core/network/answers/wallet';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatNumber } from '@/core/utils/number';
import { PointCoin } from './PointCoin';
import { WalletTokenHistoryList } from './WalletTokenHistoryList';

interface WalletManagerComponentProps {
  /**
   * Undefined until an answer has arrived. It may be present together with an error, when a later
   * fetch failed.
   */
  wallet?: PointWalletAnswer;
  /** Why the latest state couldn't be fetched. */
  error?: string;
  goToWalletTopUp: () => void;
  onRefresh: () => void;
}

export function WalletManagerComponent({ wallet, error, goToWalletTopUp, onRefresh }: WalletManagerComponentProps) {
  // The dash below appears only if there is an error and no wallet at all. With an older wallet at
  // hand the last known total stays visible, and the error is left to the list.
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.fill}>
      <View style={[styles.card, { backgroundColor: color.primaryLight }]}>
        <View style={styles.balance}>
          <MyTextBold numberOfLines={1} adjustsFontSizeToFit style={styles.points}>
            {!wallet && error !== undefined ? '–' : formatNumber(wallet?.wallet?.total_token)}
          </MyTextBold>
          <PointCoin size={32} />
        </View>
        <MyTouchableOpacity
          accessibilityRole="button"
          style={[styles.topUp, { backgroundColor: color.background.primary }]}
          onPress={goToWalletTopUp}
        >
          <CirclePlus size={normalize(18)} color={color.primary} />
          <MyTextMediumSm numberOfLines={1} style={{ color: color.primary }}>
            {t('btn_wallet_token_topup')}
          </MyTextMediumSm>
        </MyTouchableOpacity>
      </View>
      <WalletTokenHistoryList data={wallet?.transactions} error={error} onRefresh={onRefresh} />
    </View>
  );
}

/**
 * The points may shrink and their row is capped at the card's width, so a large total gets a
 * smaller font and leaves room for the coin. The button's radius of 20 is half its minimum height
 * of 40, which gives it round ends. The outermost style fills the tab, so the list gets the height
 * below the card.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  card: {
    alignItems: 'center',
    gap: Spacing.sm,
    margin: Spacing.md,
    marginBottom: Spacing.xs,
    padding: Spacing.md,
    borderRadius: RadiusSizes.md,
  },
  balance: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, maxWidth: '100%' },
  points: { flexShrink: 1, fontSize: normalize(48) },
  topUp: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: normalize(40),
    maxWidth: '100%',
    paddingHorizontal: Spacing.md,
    borderRadius: normalize(20),
  },
});
