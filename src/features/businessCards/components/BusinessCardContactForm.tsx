/*
 * Draws the contact part of the card form: four single text fields, then a list of phone numbers
 * and a list of addresses that can grow and shrink. Everything is stored in the shared `form`, the
 * single fields under their names and the rows under paths such as `addresses.1.detail_address`.
 * `useFieldList` supplies the rows' keys and the functions that add and remove rows. An address
 * can also be filled in from the map picker, which writes back through a callback.
 */
import MapPinned from 'lucide-react-native/icons/map-pinned';
import Plus from 'lucide-react-native/icons/plus';
import { Fragment } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { keyboard } from '@/core/platform/keyboard';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useFieldList } from '@/core/ui/forms/useFieldList';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MyPhoneInput } from '@/features/account/components/MyPhoneInput';
import { emptyAddress, newPhone, MOST_ADDRESSES, MOST_PHONES } from '../functions/cardForm';
import type { CardFormState } from './cardFormState';

/**
 * The most characters allowed in the contact's name and position, the e-mail address and the
 * homepage.
 */
const LONGEST = 80;

function AddButton({ title, onPress }: { title: string; onPress: () => void }) {
  const { color } = useTheme();
  return (
    <MyPrimaryTextButton
      title={title}
      icon={<Plus size={normalize(18)} color={color.secondary} />}
      onPress={onPress}
      style={styles.add}
    />
  );
}

/**
 * One input for each stored phone number, and a button for another until `MOST_PHONES` is reached.
 * The first row has no delete button, so the person cannot remove them all. The row's `error`
 * stands after the spread field props and so takes precedence over an error among them. An error
 * of the whole list is shown once, below the rows.
 */
function PhoneRows({ form }: { form: CardFormState }) {
  const { t } = useTranslation();
  // `rows.keys` tells React which row is which, while values and errors are found by position.
  // When the second of three rows is removed, the former third one is read and written under
  // `phone_numbers.1`.
  const rows = useFieldList(form, 'phone_numbers');
  return (
    <>
      {rows.keys.map((key, i) => (
        <Fragment key={key}>
          <MyPhoneInput
            label={`${t('title_business_card_create_phone_number')} (${i + 1}/${MOST_PHONES})`}
            placeholder={t('hint_business_card_create_phone_number')}
            phoneCode={form.values.phone_numbers[i]?.number.phoneCode}
            onPhoneCodeChanged={form.change(`phone_numbers.${i}.number.phoneCode`)}
            isShowDelete={i > 0}
            onDelete={() => rows.remove(i)}
            {...form.field(`phone_numbers.${i}.number.phone`)}
            error={form.errorOf(`phone_numbers.${i}`)}
          />
          <FieldError text={form.errorOf(`phone_numbers.${i}`)} />
        </Fragment>
      ))}
      <FieldError text={form.errorOf('phone_numbers')} />
      {rows.keys.length < MOST_PHONES && (
        <AddButton title={t('btn_business_card_create_phone_number')} onPress={() => rows.append(newPhone())} />
      )}
    </>
  );
}

/**
 * Each address has two parts: a text that can be typed, and a place from the map. As with the
 * phones, the first row cannot be deleted and the button disappears at the limit. Only the first
 * row is marked as required, and it alone shows the error of the whole list, so that the message
 * does not appear under each address.
 */
function AddressRows({ form }: { form: CardFormState }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const rows = useFieldList(form, 'addresses');

  function choosePlace(i: number) {
    keyboard.dismiss();
    // The `!` relies on `i` coming from a rendered row, so keys and values must have the same
    // length.
    const { place, detail_address } = form.values.addresses[i]!;
    // The picker starts from the place chosen earlier, together with the text as it is now in the
    // form. Without a place it gets the text alone.
    navigate(ScreenConstant.MAP_PICKER, {
      location: place ? { ...place, detail_address } : { detail_address },
      isChooseAddress: false,
      isCreateBusiness: true,
      needSearchPlace: true,
      // The picker's answer is split in two: `{ name: 'Park', detail_address: 'Gate 2' }` is
      // stored as `{ place: { name: 'Park' }, detail_address: 'Gate 2' }`. The whole row is
      // replaced, so text typed before is overwritten, with an empty string if the answer has
      // none. The row is the one at position `i` when the picker was opened.
      callback({ detail_address: title = '', ...found }) {
        form.change(`addresses.${i}`)({ place: found, detail_address: title });
      },
    });
  }

  return (
    <>
      {rows.keys.map((key, i) => {
        // Positions count from 0 and labels from 1, so the row at `i = 1` is labelled as number 2.
        // The place row repeats this label for screen readers, which could not otherwise tell
        // which address it belongs to.
        const label = `${t('title_business_card_create_address')} (${i + 1}/${MOST_ADDRESSES})`;
        // Missing until a place has been picked, even if text was typed. The row then shows its
        // hint.
        const place = form.values.addresses[i]?.place?.name;
        return (
          <Fragment key={key}>
            <TextInputView
              isShowCount
              isRequired={i === 0}
              label={label}
              placeholder={t('hint_business_card_create_address_name')}
              isShowDelete={i > 0}
              onDelete={() => rows.remove(i)}
              {...form.field(`addresses.${i}.detail_address`)}
            />
            <MySettingTwoLines
              aria-label={`${label}, ${place || t('hint_business_card_create_address_detail')}`}
              placeholder={t('hint_business_card_create_address_detail')}
              value={place}
              isShowArrow={false}
              leftIcon={<MapPinned size={normalize(20)} color={color.interface[80]} strokeWidth={1.75} />}
              errorMessage={i === 0 ? form.errorOf('addresses') : undefined}
              onPress={() => choosePlace(i)}
              style={styles.place}
            />
          </Fragment>
        );
      })}
      {rows.keys.length < MOST_ADDRESSES && (
        <AddButton title={t('btn_business_card_create_address')} onPress={() => rows.append(emptyAddress())} />
      )}
    </>
  );
}

/** Whom to ask for, and how and where to reach the business. */
export function BusinessCardContactForm({ form }: { form: CardFormState }) {
  const { t } = useTranslation();
  return (
    <>
      <TextInputView
        label={t('title_business_card_create_person_name')}
        placeholder={t('hint_business_card_create_person_name')}
        maxLength={LONGEST}
        {...form.field('contact_person_name')}
      />
      <TextInputView
        label={t('title_business_card_create_person_position')}
        placeholder={t('hint_business_card_create_person_position')}
        maxLength={LONGEST}
        {...form.field('contact_person_position')}
      />
      <TextInputView
        label={t('title_business_card_create_email')}
        placeholder={t('title_business_card_hint_email')}
        keyboardType="email-address"
        autoCapitalize="none"
        maxLength={LONGEST}
        {...form.field('email')}
      />
      <TextInputView
        label={t('title_business_card_create_homepage')}
        placeholder={t('hint_business_card_create_homepage')}
        keyboardType="url"
        autoCapitalize="none"
        maxLength={LONGEST}
        {...form.field('store_link')}
      />
      <PhoneRows form={form} />
      <AddressRows form={form} />
    </>
  );
}

const styles = StyleSheet.create({
  add: { alignSelf: 'flex-start', marginHorizontal: Spacing.md, marginTop: Spacing.smd },
  place: { marginTop: Spacing.xs },
});
