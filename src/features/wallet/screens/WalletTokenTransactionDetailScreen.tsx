import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { PointTransaction } from '@/core/network/answers/wallet';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyImage } from '@/core/ui/images/MyImage';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { formatPrice } from '@/core/utils/number';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { renderTransactionIcon } from '../components/PointCoin';
import { WalletHistoryType } from '../constants/walletTypes';
import { formatTokenTransaction, getWalletTokenTransactionDescription } from '../functions/transactions';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.WALLET_TOKEN_TRANSACTION_DETAIL_SCREEN]: { transaction: PointTransaction };
  }
}

const PICTURE = normalize(20);

const InfoRow = ({ label, value, picture }: { label: string; value?: string | null; picture?: ReactNode }) => (
  <View style={styles.row}>
    <MyTextSmGray style={styles.label}>{label}</MyTextSmGray>
    <View style={styles.value}>
      {picture}
      <MyTextSm autolink={false} selectable style={styles.text}>
        {value}
      </MyTextSm>
    </View>
  </View>
);

const ThickDivider = () => <MyDivider type={DividerType.md} />;

function DepositRows({ transaction: { actor, content, display_code } }: { transaction: PointTransaction }) {
  const { t } = useTranslation();
  const avatar = getPhotoUrl(actor?.avatar);
  const icon = getPhotoUrl(content?.payment_method?.icon);
  return (
    <>
      <InfoRow
        label={t('title_admin_wallet_transaction_user_topup')}
        value={getUserDisplayName(actor)}
        picture={avatar ? <MyAvatar rounded size={PICTURE} source={{ uri: avatar }} /> : undefined}
      />
      <MyDivider />
      <InfoRow
        label={t('title_admin_wallet_transaction_detail_source')}
        value={content?.payment_method?.name}
        picture={icon ? <MyImage source={{ uri: icon }} style={styles.icon} /> : undefined}
      />
      <MyDivider />
      <InfoRow
        label={t('title_admin_wallet_transaction_detail_price')}
        value={formatPrice(content?.amount, content?.currency ?? undefined)}
      />
      <ThickDivider />
      <InfoRow label={t('title_admin_wallet_transaction_detail_transaction_code')} value={display_code} />
      <MyDivider />
    </>
  );
}

function Transaction({ transaction }: { transaction: PointTransaction }) {
  const { t } = useTranslation();
  const description = getWalletTokenTransactionDescription(transaction, t);
  return (
    <ScrollView>
      <View style={styles.amount}>
        {renderTransactionIcon(transaction, 66)}
        <MyTextBold style={{ fontSize: FontSizes.xl }}>{formatTokenTransaction(transaction)}</MyTextBold>
      </View>
      <ThickDivider />
      {description ? (
        <>
          <InfoRow label={t('title_wallet_token_history_detail_content')} value={description} />
          <ThickDivider />
        </>
      ) : null}
      {transaction.action === WalletHistoryType.DEPOSIT && <DepositRows transaction={transaction} />}
      <InfoRow
        label={t('title_wallet_token_history_detail_date')}
        value={formatDateMMDDYYYYHHmm(transaction.created_at)}
      />
      <MyDivider />
      <InfoRow label={t('title_wallet_token_history_detail_order_code')} value={transaction.id} />
    </ScrollView>
  );
}

/** One entry of the point history, as the list has it. */
export function WalletTokenTransactionDetailScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.WALLET_TOKEN_TRANSACTION_DETAIL_SCREEN, 'transaction');
  return (
    <TitledScreen title={t('title_wallet_token_history_detail')}>
      {params && <Transaction transaction={params.transaction} />}
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  amount: { alignItems: 'center', gap: Spacing.sm, paddingVertical: Spacing.xsl },
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: Spacing.md,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.smd,
  },
  label: { flexShrink: 1, maxWidth: '50%' },
  value: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end', alignItems: 'center', gap: Spacing.xs },
  text: { flexShrink: 1, textAlign: 'right' },
  icon: { width: PICTURE, height: PICTURE },
});
