import CirclePlus from 'lucide-react-native/icons/circle-plus';
import { Fragment } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { UserAddress } from '@/core/network/answers/addresses';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { formatCount } from '@/core/utils/number';
import { AddressItem } from '../components/AddressItem';
import { MOST_ADDRESSES } from '../functions/addressBook';
import { useTickedAddress } from '../hooks/useTickedAddress';
import { useUserAddressList } from '../hooks/useUserAddressList';

interface ChooseAddressParams {
  /** False to manage the addresses: a press opens one. */
  isChooseAddress?: boolean;
  onSubmitAddress?: (address: UserAddress) => void;
  selected?: UserAddress;
  /** Whose colours the screen takes. */
  businessId?: string | number;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHOOSE_ADDRESS_SCREEN]: ChooseAddressParams;
  }
}

/** The person's shipping addresses: to choose one, or to look after them. */
export function ChooseAddressScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.CHOOSE_ADDRESS_SCREEN);
  const { isChooseAddress = true, onSubmitAddress, selected, businessId } = params;
  const theme = useCustomTheme(businessId);
  const { color } = theme;
  const { addressList, addressDefault, isUnknown, refresh } = useUserAddressList();
  const { ticked, tick } = useTickedAddress(addressList, addressDefault, selected);

  function submit() {
    if (!ticked) return;
    myEmitter.emit(EmitEventConstant.SHIPPING_ADDRESS_CHANGED, { action: 'SELECTED', address: ticked });
    onSubmitAddress?.(ticked);
    goBack();
  }

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_choose_address')} />
      <View style={[styles.banner, { backgroundColor: color.primaryLight }]}>
        <MyTextMediumSm>
          {t('title_address_list_address_header').format(
            formatCount(isUnknown ? undefined : addressList.length),
            MOST_ADDRESSES,
          )}
        </MyTextMediumSm>
      </View>
      <ScrollView style={styles.fill} contentContainerStyle={globalStyles.flexGrow}>
        {addressList.length < MOST_ADDRESSES && (
          <>
            <MyTouchableOpacity
              accessibilityRole="button"
              style={styles.add}
              onPress={() => navigate(ScreenConstant.CREATE_USER_ADDRESS_SCREEN, { theme })}
            >
              <CirclePlus size={normalize(22)} color={color.primary} />
              <MyTextSm>{t('btn_choose_address_add_address')}</MyTextSm>
            </MyTouchableOpacity>
            <MyDivider />
          </>
        )}
        {isUnknown && <FailedRequest onRetry={() => void refresh()} />}
        {addressList.map((address, index) => (
          <Fragment key={address.id}>
            {index > 0 && <MyDivider />}
            <AddressItem
              address={address}
              businessId={businessId}
              isSelected={address.id === ticked?.id}
              onSelectAddress={isChooseAddress ? tick : undefined}
            />
          </Fragment>
        ))}
      </ScrollView>
      {isChooseAddress && (
        <MyPrimaryBottomButton
          title={t('btn_choose_address_next')}
          color={color.primary}
          titleColor={color.primaryContrast}
          disable={!ticked}
          onPress={submit}
        />
      )}
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  banner: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  add: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, padding: Spacing.md },
});
