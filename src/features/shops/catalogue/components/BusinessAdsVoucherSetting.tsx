/*
 * Shows the switch for displaying a business's vouchers nearby and, while that is on, a card with
 * their audience. The switch follows the tap at once, but the card follows only the stored
 * setting.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { MyDivider } from '@/core/ui/layout/dividers';
import { Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { hasShopScreens, openShopScreen } from '@/features/shops/business/data/shopScreens';
import { useAdmin } from '@/features/shops/business/hooks/useAdmin';
import { useAdminVoucherSetting } from '../hooks/useAdminVoucherSetting';
import { AdsVoucherItem } from './AdsVoucherItem';

/** Lets a business show its vouchers to people nearby. */
export function BusinessAdsVoucherSetting({ businessId }: { businessId?: string }) {
  const { t } = useTranslation();
  // People who don't manage the business see the switch but can't move it.
  const isAdmin = useAdmin(businessId);
  const { voucherSetting, updateVoucherSetting } = useAdminVoucherSetting(businessId);
  /** What has been asked for, until the server has answered. */
  const [wanted, setWanted] = useState<boolean>();
  // The stored state; settings that are missing count as off.
  const isOn = !!voucherSetting?.allow_display_nearby_voucher;

  const toggle = async (allow_display_nearby_voucher: boolean) => {
    // With false stored and true tapped, the switch is on from here while `isOn` is still false,
    // so the card waits.
    setWanted(allow_display_nearby_voucher);
    await updateVoucherSetting({ business_id: businessId ?? '', allow_display_nearby_voucher }, false);
    // Hands the switch back to the stored setting. A change that wasn't stored therefore moves it
    // back.
    setWanted(undefined);
  };
  // Passed to the card only if there are shop screens to open; otherwise the card can't be
  // pressed.
  const openSetting = () => openShopScreen('VOUCHER_ADS_SETTING_SCREEN', { businessId });

  return (
    <>
      <View style={styles.setting}>
        <MySwitchView
          label={t('title_voucher_manager_ads_setting')}
          isOn={wanted ?? isOn}
          disabled={!isAdmin}
          onToggle={allow => void toggle(allow)}
          style={styles.switch}
        />
        <MyTextXsGray>{t('title_voucher_manager_ads_setting_desc')}</MyTextXsGray>
        {isOn && <AdsVoucherItem adsVoucher={voucherSetting} onPress={hasShopScreens() ? openSetting : undefined} />}
      </View>
      <MyDivider type={DividerType.md} />
    </>
  );
}

const styles = StyleSheet.create({
  setting: { gap: Spacing.xs, padding: Spacing.md },
  switch: { paddingHorizontal: 0, gap: Spacing.sm },
});
