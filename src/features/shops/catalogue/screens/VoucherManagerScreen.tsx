/*
 * Shows a business's vouchers on three pages under a row of tabs, below the advertising setting
 * and, for admins, a button that opens the creation of a voucher. A single position ties tabs and
 * pager together: pressing a tab sets it, and so does settling on a page after a swipe.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyAddButton } from '@/core/ui/buttons/bottomButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { SwipePager } from '@/core/ui/lazy/SwipePager';
import { Spacing } from '@/core/ui/sizes';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { TypeVoucher } from '@/features/shops/business/constants/vouchers';
import { hasShopScreens, openShopScreen } from '@/features/shops/business/data/shopScreens';
import { useAdmin } from '@/features/shops/business/hooks/useAdmin';
import { BusinessAdsVoucherSetting } from '../components/BusinessAdsVoucherSetting';
import { VoucherFinishedScreen, VoucherInComingScreen, VoucherUpComingScreen } from '../components/VoucherTab';

/**
 * Each entry holds a tab's name, the text key of its title and the component of its page. Tabs and
 * pages are both built from this list, so their order can't drift apart. The satisfies clause
 * checks the text keys, while as const keeps the exact names.
 */
const tabs = [
  ['VoucherUpComingScreen', 'title_voucher_manager_up_coming', VoucherUpComingScreen],
  ['VoucherInComingScreen', 'title_voucher_manager_in_coming', VoucherInComingScreen],
  ['VoucherFinishScreen', 'title_voucher_manager_finish', VoucherFinishedScreen],
] as const satisfies readonly (readonly [string, TextKey, typeof VoucherUpComingScreen])[];

/** All vouchers of a business. Its managers create, change and delete them here. */
export function VoucherManagerScreen({ businessId }: { businessId: string }) {
  const { t } = useTranslation();
  const isAdmin = useAdmin(businessId);
  // An index into tabs, from 0 to 2; the non-null assertion below relies on that range. Pressing
  // the tab VoucherFinishScreen, for example, finds index 2, and the pager moves to the third
  // page.
  const [position, setPosition] = useState(0);
  const create = () =>
    openShopScreen('VOUCHER_CREATE', {
      typeVoucher: TypeVoucher.VoucherForBusiness,
      businessId,
      isCreateVoucher: true,
    });
  return (
    <TitledScreen title={t('title_voucher_manager')}>
      <BusinessAdsVoucherSetting businessId={businessId} />
      {isAdmin && hasShopScreens() && (
        <MyAddButton title={t('btn_voucher_create')} onPress={create} style={styles.create} />
      )}
      <MyTabView
        filterTags={tabs.map(([type, key]) => ({ type, name: t(key) }))}
        filterTag={tabs[position]![0]}
        onTabPress={type => setPosition(tabs.findIndex(([name]) => name === type))}
      />
      <SwipePager position={position} onSettle={setPosition}>
        {tabs.map(([name, , Tab]) => (
          <View key={name} style={globalStyles.fill}>
            <Tab businessId={businessId} />
          </View>
        ))}
      </SwipePager>
    </TitledScreen>
  );
}

const styles = StyleSheet.create({ create: { marginHorizontal: Spacing.md, marginVertical: Spacing.sm } });
