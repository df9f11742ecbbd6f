/*
 * Shows one voucher with its issuer and terms, and offers to save it when a link has led here. The
 * first load and a pull to refresh both go through load, whose callback stores the voucher and
 * shows the content, or sets the error state if there is nothing to show. A stored voucher then
 * sets off the effect that may open the saving dialog. The exported component uses the voucher's
 * id as key, so another id starts with fresh state.
 */
import Store from 'lucide-react-native/icons/store';
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { VoucherModel } from '@/core/network/answers/vouchers';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { useAuth } from '@/core/store/useAuth';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyRow } from '@/core/ui/layout/containers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { Refresher } from '@/core/ui/lists/Refresher';
import { useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { showError } from '@/core/utils/feedback';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { StatusVoucher } from '@/features/shops/business/constants/vouchers';
import { findArea } from '@/features/shops/business/functions/categories';
import { SaleOffComponent } from '@/features/shops/catalogue/components/SaleOffComponent';
import { EndBadge, Fact } from '@/features/shops/catalogue/components/VoucherDetailScreen';
import { getSaleOffDisplay, getValueConditionVoucher } from '@/features/shops/catalogue/functions/voucherTexts';
import { TitleBusinessName } from '../components/TitleBusinessName';
import { clientFetchVoucherDetail } from '../data/shoppingActions';
import { useClientSaveVoucherHooks } from '../hooks/useClientSaveVoucherHooks';

interface VoucherDetailProps {
  voucherId: string;
  /** A link has opened it, so the voucher is offered at once. */
  isFromDynamicLink?: boolean;
}

type Shop = VoucherModel['business'];

function Issuer({ business }: { business: Shop }) {
  // Selects just the area's name, so that a change elsewhere in the categories doesn't render the
  // issuer again.
  const area = useAppSelector(state => findArea(state.business.businessCategories, business?.business_areas)?.name);
  return (
    <MyRow style={styles.issuer}>
      <MyAvatar
        source={getImageUrl(business?.avatar)}
        size={normalize(40)}
        defaultAvatar={<Store color="#858585" />}
        defaultAvatarSize={normalize(20)}
      />
      <View style={styles.names}>
        <TitleBusinessName autolink={false} numberOfLines={1} style={styles.name}>
          {business?.name}
        </TitleBusinessName>
        <MyTextXsGray autolink={false} numberOfLines={1}>
          {area}
        </MyTextXsGray>
      </View>
    </MyRow>
  );
}

function Facts({ voucher }: { voucher: VoucherModel }) {
  const { t } = useTranslation();
  const { end_time, note } = voucher;
  // Condition and note are tested with !! below because an empty string would otherwise be
  // rendered itself, and React Native refuses bare text outside a text element.
  const condition = getValueConditionVoucher(voucher);
  return (
    <>
      <Issuer business={voucher.business} />
      <Fact
        label={t('title_voucher_detail_name')}
        text={voucher.discount_code}
        badge={<SaleOffComponent text={getSaleOffDisplay(voucher)} style={styles.badge} />}
      />
      <Fact
        label={t('title_voucher_detail_time_end')}
        text={end_time ? formatDateMMDDYYYYHHmm(end_time) : t('title_voucher_create_unlimited_time')}
        badge={<EndBadge endTime={end_time} />}
      />
      {!!condition && <Fact label={t('title_voucher_detail_condition')} text={condition} />}
      {!!note && <Fact label={t('title_voucher_detail_note')} text={note} />}
      {voucher.status === StatusVoucher.pending && (
        <MyErrorMessageComponent errorMessage={t('title_voucher_detail_not_use')} />
      )}
    </>
  );
}

function VoucherDetail({ voucherId, isFromDynamicLink = false }: VoucherDetailProps) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const isSignedIn = useAuth();
  const [voucher, setVoucher] = useState<VoucherModel>();
  // Set by refresh alone, so the first load shows no refresh sign. Each outcome of load clears it,
  // or the sign would keep turning.
  const [isRefreshing, setIsRefreshing] = useState(false);
  // Until a voucher has been loaded, onSaveVoucher does nothing. When the effect below runs, it is
  // already bound to the loaded one.
  const { onSaveVoucher } = useClientSaveVoucherHooks(voucher);
  // refresh is declared further down; as a function declaration it can be used before that point.
  const { screenState, setContentState, setErrorState, renderByState } = useMultipleStateHook(refresh);

  function load(id: string) {
    const callback = {
      onSuccess(answer: VoucherModel | string) {
        setIsRefreshing(false);
        // A string isn't a voucher to show. The voucher tested here is the one from the render
        // that began this load: undefined at the first load, which gives the error state, but set
        // when a loaded voucher is refreshed, which then stays on the screen.
        if (typeof answer === 'string') return voucher ? undefined : setErrorState();
        setVoucher(answer);
        setContentState();
      },
      onFailure(error: unknown) {
        const { message } = asFailure(error);
        setIsRefreshing(false);
        showError(message);
        // What has been loaded is still worth reading.
        if (!voucher) setErrorState(message);
      },
    };
    dispatch(clientFetchVoucherDetail({ voucherId: id, callback }));
  }
  function refresh() {
    setIsRefreshing(true);
    load(voucherId);
  }
  // load is made anew in each render. As a dependency of the effect it would fetch again after
  // each of them; as an effect event it is up to date without setting the effect off.
  const loadAtStart = useEffectEvent(load);
  useEffect(() => loadAtStart(voucherId), [voucherId]);

  // Neither a voucher that the answer marks as saved nor a pending one is offered.
  const isOnOffer = !!voucher && !voucher.is_saved && voucher.status !== StatusVoucher.pending;
  // Reads the sign-in and the link when a voucher arrives, without reacting to them: signing in
  // later doesn't open the dialog by itself.
  const offer = useEffectEvent(() => {
    if (isFromDynamicLink && isSignedIn && isOnOffer) onSaveVoucher();
  });
  // The first run finds no voucher and does nothing. A refresh that stores a new object runs it
  // again, so a voucher that is still unsaved is offered once more.
  useEffect(() => {
    if (voucher) offer();
  }, [voucher]);

  return (
    <TitledScreen title={t('title_client_voucher_detail')} showTitleIcon={false}>
      {renderByState(
        screenState,
        <ScrollView refreshControl={<Refresher refreshing={isRefreshing} onRefresh={refresh} />}>
          {voucher && <Facts voucher={voucher} />}
        </ScrollView>,
      )}
    </TitledScreen>
  );
}

/** A voucher, as customers see it. */
export const ClientVoucherDetailScreen = (props: VoucherDetailProps) => (
  <VoucherDetail key={props.voucherId} {...props} />
);

const styles = StyleSheet.create({
  issuer: { alignItems: 'center', gap: Spacing.sm, padding: Spacing.md },
  names: { flex: 1 },
  name: { textAlign: 'left' },
  badge: { alignSelf: 'center' },
});
