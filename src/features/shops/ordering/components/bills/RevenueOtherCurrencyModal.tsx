/*
 * Lists revenue per currency, leaving out the business's default currency, with the full currency
 * name on one side and the formatted amount on the other. The data comes in complete through the
 * props and is filtered on each render; nothing is loaded or changed here. If no other currency
 * remains, the list is empty and only the header and the close button are left.
 */
import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ButtonBar } from '@/core/ui/buttons/ButtonBar';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyRow } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { SectionHeight, Spacing } from '@/core/ui/sizes';
import { MyTextSm, PrimaryPriceText } from '@/core/ui/text/textVariants';
import { formatPrice, getFullCurrencyByLanguage } from '@/core/utils/number';

interface Revenue {
  /** Such as "KRW". */
  currency: string;
  /**
   * Takes precedence over `total_money`, which is used only when this is null or undefined. Zero
   * counts as a value: with 0 here and 500 there, the row shows 0.
   */
  total_revenue?: number | null;
  total_money?: number | null;
}

interface RevenueProps {
  defaultCurrency?: string;
  /**
   * One entry per currency is expected, because the currency is the key of its row.
   */
  data: readonly Revenue[];
}

/**
 * Lets the modal registry know which props belong to this modal's name.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.REVENUE_OTHER_CURRENCY_MODAL]: RevenueProps;
  }
}

const close = () => closeModal(ModalName.REVENUE_OTHER_CURRENCY_MODAL);

/** What a business has taken in other currencies than its own. */
export function RevenueOtherCurrencyModal(props: RevenueProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const title = t('title_admin_bill_manager_other_revenue');
  // The comparison is exact. With "KRW" as the default, entries for "KRW", "USD" and "EUR" leave
  // the last two, in their given order. Without a default currency every entry stays.
  const others = props.data.filter(({ currency }) => currency !== props.defaultCurrency);
  return (
    <BaseModalComponent
      visible={props.visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <MyModalHeader hideLine title={title} needShortenTitle={false} hideRightComponent />
          <MyDivider />
          <ScrollView style={{ flexShrink: 1 }}>
            {others.map(({ currency, total_revenue, total_money }) => (
              <MyRow
                key={currency}
                style={{
                  minHeight: SectionHeight,
                  alignItems: 'center',
                  gap: Spacing.sm,
                  paddingHorizontal: Spacing.md,
                }}
              >
                <MyTextSm autolink={false} style={globalStyles.fill}>
                  {getFullCurrencyByLanguage(currency)}
                </MyTextSm>
                <PrimaryPriceText autolink={false}>
                  {formatPrice(total_revenue ?? total_money, currency)}
                </PrimaryPriceText>
              </MyRow>
            ))}
          </ScrollView>
        </>
      }
      componentFooter={
        <ButtonBar>
          <MySecondaryButton
            title={t('title_admin_bill_manager_other_revenue_close')}
            onPress={close}
            style={{ flex: 1, marginHorizontal: 0 }}
          />
        </ButtonBar>
      }
    />
  );
}
