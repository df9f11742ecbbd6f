import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { UserAddress } from '@/core/network/answers/addresses';
import { keyboard } from '@/core/platform/keyboard';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { normalize, Spacing } from '@/core/ui/sizes';
import type { Theme } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError, showErrorValidate } from '@/core/utils/feedback';
import { MyPhoneInput } from '@/features/account/components/MyPhoneInput';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { getUserNameByProfile } from '@/features/people/functions/userDisplayName';
import { SectionTitle, ShippingNoteView } from '../components/ShippingNoteView';
import { fetchAddress } from '../data/addressBook';
import { confirmDeleteAddress } from '../data/confirmDeleteAddress';
import {
  addressForm,
  addressParts,
  addressRules,
  addressToSave,
  asStored,
  EMPTY_ADDRESS,
  placeOf,
  type AddressForm,
  type AddressPlace,
} from '../functions/addressForm';
import { useUserAddress } from '../hooks/useUserAddress';

interface CreateUserAddressParams {
  /** The address to edit. */
  initialAddress?: UserAddress;
  theme?: Theme;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_USER_ADDRESS_SCREEN]: CreateUserAddressParams;
  }
}

function AddressEditor({ start, initialAddress, theme }: CreateUserAddressParams & { start: AddressForm }) {
  const { t } = useTranslation();
  const keptAs = `address ${initialAddress?.id}`;
  const form = useCheckedForm(
    EMPTY_ADDRESS,
    addressRules,
    initialAddress
      ? {
          record: start,
          async fetchNewest() {
            const newest = await fetchAddress(initialAddress.id);
            return newest && addressForm(newest, start.full_name);
          },
          asStored,
          together: addressParts,
          keptAs,
        }
      : { start, keptAs },
  );
  const { createAddress, updateAddress } = useUserAddress();
  const { place, detail_address, is_default } = form.values;

  function choosePlace() {
    keyboard.dismiss();
    const { name, latitude, longitude } = place;
    navigate(ScreenConstant.MAP_PICKER, {
      location: name ? { name, latitude, longitude, detail_address } : undefined,
      isEditUserAddress: true,
      callback(found: AddressPlace & { detail_address?: string | null }) {
        form.change('place')(placeOf(found));
        form.change('detail_address')(found.detail_address ?? '');
      },
    });
  }

  function toggleDefault() {
    if (initialAddress?.is_default) showError(t('invalid_create_address_confirm_cancel_default'));
    else form.change('is_default')(!is_default);
  }

  const save = () =>
    void form.submit(values => {
      const address = addressToSave(values);
      return initialAddress
        ? updateAddress({ ...address, address_id: initialAddress.id })
        : createAddress(address, keptAs);
    }, showErrorValidate);

  return (
    <MyKeyboardAvoidingView
      bottomComponent={<MySaveBottomButton theme={theme} title={t('btn_create_address_save')} onPress={save} />}
    >
      <SectionTitle>{t('title_address_shipping_delivery')}</SectionTitle>
      <TextInputView
        isRequired
        label={t('title_create_address_name')}
        placeholder={t('hint_create_address_name')}
        {...form.field('full_name')}
      />
      <FieldError text={form.errorOf('full_name')} />
      <MyPhoneInput
        isRequired
        label={t('title_create_address_phone')}
        placeholder={t('hint_create_address_phone')}
        phoneCode={form.values.phoneCode}
        onPhoneCodeChanged={form.change('phoneCode')}
        {...form.field('phone')}
      />
      <FieldError text={form.errorOf('phone')} />
      <MySettingTwoLines
        isRequired
        label={t('title_create_address_address')}
        placeholder={t('hint_create_address_address')}
        value={place.name}
        errorMessage={form.errorOf('place')}
        onPress={choosePlace}
      />
      <TextInputView
        label={t('title_create_address_address_detail')}
        placeholder={t('hint_create_address_address_detail')}
        {...form.field('detail_address')}
      />
      <MySwitchView
        theme={theme}
        label={t('title_create_address_set_default')}
        isOn={is_default}
        onToggle={toggleDefault}
        style={styles.row}
      />
      <MyDivider type={DividerType.md} />
      <ShippingNoteView
        {...form.values}
        theme={theme}
        errors={{ note: form.errorOf('note'), passCode: form.errorOf('passCode') }}
        setFieldValue={(name, value) => {
          form.change(name)(value as never);
          // What a choice demands is said at once.
          if (name === 'deliverType') form.leave('note')();
          if (name === 'needPassCode') form.leave('passCode')();
        }}
      />
    </MyKeyboardAvoidingView>
  );
}

/** A new address starts with what the person's profile says. */
function NewAddress({ theme }: { theme?: Theme }) {
  const { profile, isLoading } = useProfile(undefined, false);
  if (isLoading) return <View style={styles.empty} />;
  const known = { ...(profile?.address as AddressPlace | undefined), phone_number: profile?.phone };
  return <AddressEditor start={addressForm(known, getUserNameByProfile(profile ?? {}))} theme={theme} />;
}

function KnownAddress({ address, theme }: { address: UserAddress; theme?: Theme }) {
  const { profile } = useProfile(undefined, false);
  return (
    <AddressEditor
      start={addressForm(address, getUserNameByProfile(profile ?? {}))}
      initialAddress={address}
      theme={theme}
    />
  );
}

export function CreateUserAddressScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { initialAddress, theme } = useRouteParams(ScreenConstant.CREATE_USER_ADDRESS_SCREEN);
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        title={t(initialAddress ? 'title_update_address' : 'title_create_address')}
        rightLabel={t('btn_app_delete')}
        rightCustomComponent={initialAddress && <Trash2 size={normalize(22)} color={color.interface[80]} />}
        onRightPress={() => initialAddress && confirmDeleteAddress(initialAddress, goBack)}
      />
      {initialAddress ? <KnownAddress address={initialAddress} theme={theme} /> : <NewAddress theme={theme} />}
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  empty: { flex: 1 },
  row: { marginVertical: Spacing.md },
});
