import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { PointPack } from '@/core/network/answers/wallet';
import { TERMS_URL } from '@/core/network/endpoints';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { FieldError } from '@/core/ui/forms/FieldError';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextBoldSm, MyTextMediumSm, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showErrorValidate, showToast, ToastType } from '@/core/utils/feedback';
import { makeTextLink } from '@/core/utils/markup';
import { formatNumber, formatPrice } from '@/core/utils/number';
import { AnnouncementChannelSelect } from '../components/AnnouncementChannelSelect';
import { ChannelSource } from '../constants/announcementChannels';
import { formatPoint, POINT_UNIT } from '../functions/formatPoint';
import { useBusinessDeposit } from '../hooks/useBusinessDeposit';
import { useFetchWalletBalance } from '../hooks/useFetchWalletBalance';
import { useIAPCustom } from '../hooks/useIAPCustom';
import { useWalletPreviewPointDeposit } from '../hooks/useWalletPreviewPointDeposit';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** Without `isFromClientWallet`, the points are for this business's wallet. */
    [ScreenConstant.WALLET_TOP_UP_SCREEN]: { businessId?: string; isFromClientWallet?: boolean };
  }
}

interface PackButtonsProps {
  packs: readonly PointPack[];
  currency?: string;
  chosen?: PointPack;
  onChoose: (pack: PointPack) => void;
}

function PackButtons({ packs, currency, chosen, onChoose }: PackButtonsProps) {
  const { color } = useTheme();
  return (
    <View role="radiogroup" style={styles.packs}>
      {packs.map((pack, index) => {
        const isChosen = pack.amount === chosen?.amount;
        return (
          <MyTouchableOpacity
            key={pack.product_id ?? index}
            role="radio"
            aria-checked={isChosen}
            style={[
              styles.pack,
              {
                borderColor: isChosen ? color.primary : color.interface[30],
                backgroundColor: isChosen ? color.primaryLight : color.background.primary,
              },
            ]}
            onPress={() => onChoose(pack)}
          >
            <MyTextMediumSm style={isChosen && { color: color.primary }}>
              {formatPrice(pack.amount, currency)}
            </MyTextMediumSm>
          </MyTouchableOpacity>
        );
      })}
    </View>
  );
}

/** Packs of points, for the person's own wallet or for that of a business. */
export function WalletTopUpScreen() {
  const { businessId, isFromClientWallet = false } = useRouteParams(ScreenConstant.WALLET_TOP_UP_SCREEN);
  const { t } = useTranslation();
  const { color } = useTheme();
  const { previewDeposit, error, fetchWalletPreviewPointDeposit } = useWalletPreviewPointDeposit();
  const businessPoints = useFetchWalletBalance(businessId, !isFromClientWallet);
  const { products, handlePurchaseIAP, findProducts } = useIAPCustom();
  const { requestDeposit } = useBusinessDeposit(businessId);
  const [choice, setChoice] = useState<PointPack>();

  const { deposit_list: packs = [], currency } = previewDeposit?.deposit_info ?? {};
  const unit = currency ?? undefined;
  const pack = choice ?? packs[0];

  // `showError` says nothing about the connection, and the button would seem dead.
  const sayNotConnected = () => showToast({ type: ToastType.error, title: t('error_app_connect_to_server') });

  async function buy(productId?: string | null) {
    const isOnSale = Boolean(productId) && (products.length > 0 || (await findProducts()));
    if (productId && isOnSale) await handlePurchaseIAP(productId);
    else sayNotConnected();
  }

  function pay() {
    if (!previewDeposit) sayNotConnected();
    else if (!pack) showErrorValidate();
    else if (isFromClientWallet) void buy(pack.product_id);
    else requestDeposit(pack);
  }

  if (!previewDeposit && error !== undefined) {
    return (
      <TitledScreen title={t('title_wallet_topup')}>
        <FailedRequest message={error} onRetry={() => void fetchWalletPreviewPointDeposit()} />
      </TitledScreen>
    );
  }
  return (
    <TitledScreen title={t('title_wallet_topup')}>
      <ScrollView style={styles.fill} contentContainerStyle={styles.body}>
        <View style={[styles.balance, { backgroundColor: color.background.secondary }]}>
          <MyTextSm style={styles.shrinking}>{t('title_wallet_topup_current_balance')}</MyTextSm>
          <MyTextBold>
            {formatPoint(isFromClientWallet ? previewDeposit?.wallet?.total_token : businessPoints)}
          </MyTextBold>
        </View>
        <MyTextBoldSm>{t('title_wallet_topup_v_title')}</MyTextBoldSm>
        <MyTextBold numberOfLines={1} adjustsFontSizeToFit style={styles.points}>
          {`${formatNumber(pack?.token)} (${POINT_UNIT})`}
        </MyTextBold>
        <FieldError
          text={pack && (pack.amount ?? 0) <= 0 ? t('invalid_business_wallet_top_up_empty_amount') : undefined}
        />
        <PackButtons packs={packs} currency={unit} chosen={pack} onChoose={setChoice} />
        {!isFromClientWallet && (
          <>
            <AnnouncementChannelSelect
              ignoreFetch
              enableSelection={false}
              title={t('title_announcement_create_channel_select')}
              source={ChannelSource.ANNOUNCEMENT}
              channels={previewDeposit?.noti_channel_info ?? undefined}
            />
            <MyDivider />
          </>
        )}
      </ScrollView>
      <View style={[styles.bottom, { borderColor: color.line }]}>
        <View style={styles.amount}>
          <MyTextSm style={styles.shrinking}>{t('title_wallet_topup_payment_amount')}</MyTextSm>
          <MyTextBold>{formatPrice(pack?.amount, unit)}</MyTextBold>
        </View>
        <MyTextXsGray
          markup={t('title_wallet_top_up_confirm').format(
            makeTextLink(t('title_wallet_top_up_confirm_policy'), TERMS_URL),
          )}
        />
      </View>
      <MyPrimaryBottomButton isHideDivider title={t('btn_wallet_top_up')} onPress={pay} />
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  shrinking: { flexShrink: 1 },
  body: { gap: Spacing.md, padding: Spacing.md },
  balance: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: Spacing.md,
    padding: Spacing.md,
    borderRadius: RadiusSizes.md,
  },
  points: { fontSize: FontSizes.xxxl, textAlign: 'center' },
  packs: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.xs },
  pack: {
    flexGrow: 1,
    flexBasis: '30%',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: normalize(44),
    paddingHorizontal: Spacing.xs,
    borderWidth: normalize(1),
    borderRadius: RadiusSizes.md,
  },
  bottom: { gap: Spacing.xs, paddingTop: Spacing.sm, paddingHorizontal: Spacing.md, borderTopWidth: normalize(1) },
  amount: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: Spacing.md },
});
