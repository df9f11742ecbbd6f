/*
 * Shows a voucher's details in a modal: the business that issued it, its code with the discount,
 * its end and its condition. The voucher arrives whole as `item`, while the business is looked up
 * in the store by `businessId`. `Fact` lays out a labelled row with an optional badge, and
 * `EndBadge` decides for itself whether it has anything to show. The base modal and the footer
 * button close through the same function.
 */
import Store from 'lucide-react-native/icons/store';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { VoucherModel } from '@/core/network/answers/vouchers';
import { useAppSelector } from '@/core/store/store';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMediumSm, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYYHHmm } from '@/core/utils/dates';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { useByClock } from '@/core/utils/hooks/useClock';
import { businessDetailSelector } from '@/features/shops/business/data/selectors';
import { findArea } from '@/features/shops/business/functions/categories';
import {
  getSaleOffDisplay,
  getValueConditionVoucher,
  isVoucherExpired,
  isVoucherExpireSoon,
} from '../functions/voucherTexts';
import { AboutExpireComponent } from './AboutExpireComponent';
import { SaleOffComponent } from './SaleOffComponent';

interface VoucherDetailProps {
  item: VoucherModel;
  /**
   * Used only to find the issuer in the store; the voucher's own rows do not depend on it.
   */
  businessId?: string;
}

/**
 * Adds this modal's props to the registry's `ModalProps` under its name. `item` is required, so
 * the type does not allow the modal to be described without a voucher.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.ADMIN_VOUCHER_DETAIL]: VoucherDetailProps;
  }
}

const close = () => closeModal(ModalName.ADMIN_VOUCHER_DETAIL);

/**
 * Allows for a business that is not in the store: the name and area stay blank and the row
 * remains.
 */
function Issuer({ businessId }: { businessId?: string }) {
  const business = useAppSelector(businessDetailSelector(businessId));
  // Needs `business` from the selector above, so the order matters. It ends in the area's name, a
  // plain text, which compares equal from one run to the next even if the area object is a new
  // one.
  const area = useAppSelector(state => findArea(state.business.businessCategories, business?.business_areas)?.name);
  return (
    <View style={styles.issuer}>
      <MyAvatar
        source={getImageUrl(business?.avatar)}
        defaultAvatar={<Store color="#858585" />}
        defaultAvatarSize={normalize(20)}
      />
      <View style={styles.fill}>
        <MyTextBold autolink={false} numberOfLines={1} style={{ fontSize: FontSizes.lg }}>
          {business?.name}
        </MyTextBold>
        <MyTextXsGray autolink={false} numberOfLines={1}>
          {area}
        </MyTextXsGray>
      </View>
    </View>
  );
}

/** A voucher that has ended, or will within a day, says so. */
export function EndBadge({ endTime }: { endTime?: string | null }) {
  const { t } = useTranslation();
  const { accents } = useTheme().color;
  // Both checks go through the clock hook and stand before the early return, so the hooks keep
  // their order when the badge comes or goes.
  const endsSoon = useByClock(() => isVoucherExpireSoon(endTime));
  const isOver = useByClock(() => isVoucherExpired(endTime));
  // This gates both texts: `isOver` has a say only once `endsSoon` is true. The badge for an ended
  // voucher therefore relies on `isVoucherExpireSoon` holding for past times as well.
  if (!endsSoon) return null;
  // Used for the text and the border alike, so the two always match.
  const color = isOver ? accents.primary : accents.secondaryTertiary;
  return (
    <AboutExpireComponent
      title={t(isOver ? 'title_voucher_detail_expire' : 'title_voucher_detail_about_expire')}
      titleStyle={{ color }}
      viewStyle={{ borderColor: color }}
    />
  );
}

/**
 * The divider comes before the row, so a list of facts needs one more after its last row. The
 * badge sits beside the text and wraps below it when the line is too narrow.
 */
export function Fact({ label, text, badge }: { label: string; text?: string | null; badge?: ReactNode }) {
  return (
    <>
      <MyDivider />
      <View style={styles.fact}>
        <MyTextXsGray>{label}</MyTextXsGray>
        <View style={styles.value}>
          <MyTextMediumSm autolink={false} style={styles.shrink}>
            {text}
          </MyTextMediumSm>
          {badge}
        </View>
      </View>
    </>
  );
}

/** What the staff see of a voucher. */
export function VoucherDetailScreen({ visible, item, businessId }: VoucherDetailProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const { end_time } = item;
  // A voucher without an end time gets the text for unlimited time, so the row is never blank.
  const end = end_time ? formatDateMMDDYYYYHHmm(end_time) : t('title_voucher_create_unlimited_time');
  // An empty condition removes its row together with the divider above it. That keeps the lines
  // even: four dividers with a condition, three without, the last one closing the list in both
  // cases.
  const condition = getValueConditionVoucher(item);
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={item.name ?? undefined}
      componentContent={
        <>
          <Issuer businessId={businessId} />
          <Fact
            label={t('title_voucher_detail_name')}
            text={item.discount_code}
            badge={<SaleOffComponent text={getSaleOffDisplay(item)} style={styles.badge} />}
          />
          <Fact label={t('title_voucher_detail_time_end')} text={end} badge={<EndBadge endTime={end_time} />} />
          {!!condition && (
            <>
              <MyDivider />
              <View style={styles.fact}>
                <MyTextXsGray>{t('title_voucher_detail_condition')}</MyTextXsGray>
                <ScrollView style={styles.condition}>
                  <MyTextSm autolink={false}>{condition}</MyTextSm>
                </ScrollView>
              </View>
            </>
          )}
          <MyDivider />
        </>
      }
      componentFooter={<MyPrimaryBottomButton isHideDivider title={t('btn_voucher_manager_close')} onPress={close} />}
    />
  );
}

/**
 * `condition` limits the height of the condition's text, so a long one scrolls inside its row and
 * does not push the rest of the modal down. `shrink` lets a long value give way to its badge and
 * break over lines.
 */
const styles = StyleSheet.create({
  issuer: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: Spacing.md },
  fill: { flex: 1 },
  shrink: { flexShrink: 1 },
  fact: { gap: Spacing.xxs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  value: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: Spacing.xs },
  badge: { alignSelf: 'center' },
  condition: { maxHeight: normalize(100) },
});
