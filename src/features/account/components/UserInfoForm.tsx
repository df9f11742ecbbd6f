import Cake from 'lucide-react-native/icons/cake';
import Info from 'lucide-react-native/icons/info';
import Mail from 'lucide-react-native/icons/mail';
import MapPin from 'lucide-react-native/icons/map-pin';
import Phone from 'lucide-react-native/icons/phone';
import UserRound from 'lucide-react-native/icons/user-round';
import { Fragment, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { keyboard } from '@/core/platform/keyboard';
import { isMe } from '@/core/storage/signInKeys';
import { MyCalendarPickerForm, SettingCalendarType } from '@/core/ui/forms/MyCalendarPickerForm';
import { useReadingRow } from '@/core/ui/layout/useReadingRow';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import type { MyActionSheetProps } from '@/core/ui/modals/MyActionSheet';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { DatePickerType } from '@/core/utils/datePickerType';
import { formatDateDefaultServer, getDate } from '@/core/utils/dates';
import { useToday } from '@/core/utils/hooks/useClock';
import { formatPhone } from '@/core/utils/phone';
import { GenderType } from '@/features/friends/constants/gender';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { getGenderModelList, getGenderName } from '@/features/friends/functions/genderNames';
import { getDateOfBirthStr } from '@/features/friends/functions/getDateOfBirthStr';
import type { FieldOn } from '@/features/people/constants/personFields';
import { useUpdateProfile } from '../hooks/useProfileChanges';

interface FormValues {
  birthday: string;
  gender: number;
  address: { name?: string };
}

/** What is chosen shows at once, and gives way to the stored profile as soon as that changes. */
function useChoices(profile: ProfileItem | undefined) {
  const [form, setForm] = useState<{ of?: ProfileItem; chosen: Partial<FormValues> }>({ chosen: {} });
  const chosen = form.of === profile ? form.chosen : {};
  const values: FormValues = {
    birthday: profile?.birthday ?? '',
    gender: profile?.gender ?? GenderType.NONE,
    address: profile?.address ?? {},
    ...chosen,
  };
  return { values, change: (more: Partial<FormValues>) => setForm({ of: profile, chosen: { ...chosen, ...more } }) };
}

/** The rows of the own profile that lead to a picker or a screen. Every choice is sent at once. */
export function UserInfoForm({ profile }: { profile?: ProfileItem }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { updateUserProfile } = useUpdateProfile();
  const { values, change } = useChoices(profile);
  const icon = { size: normalize(20), color: color.interface[80] };
  const readingRow = useReadingRow();
  const today = getDate(useToday());
  const email = profile?.email;

  const save = (changes: Partial<FormValues>) => {
    change(changes);
    void updateUserProfile(changes);
  };

  const onChooseAddress = () =>
    navigate(ScreenConstant.MAP_PICKER, {
      location: values.address,
      isEditUserAddress: true,
      titleMapSelected: t('title_user_edit_address_user_location_selected'),
      titleAddressLocation: t('title_user_edit_address_user_location_not_selected'),
      needSearchPlace: true,
      callback: (address: FormValues['address']) => save({ address }),
    });

  const onDatePickerConfirm = (day: string) => save({ birthday: formatDateDefaultServer(day) });
  const onChangePhone = () => navigate(ScreenConstant.CHANGE_PHONE_NUMBER);
  const handleChangeEmail = () => navigate(ScreenConstant.CHANGE_EMAIL_SCREEN, { isChangeEmail: Boolean(email) });

  const onChooseGender = () => {
    keyboard.dismiss();
    const genders = getGenderModelList(t).map(({ type, name }) => ({ id: type, name }));
    const sheet: MyActionSheetProps<(typeof genders)[number]> = {
      title: t('title_user_choose_gender'),
      datas: genders,
      itemsSelected: genders.filter(({ id }) => id === values.gender),
      colorSelected: color.primaryLight,
      onPress: chosen => chosen && save({ gender: chosen.id }),
    };
    openModal(ModalName.MY_ACTION_SHEET, sheet);
  };

  const isMine = isMe(profile?.id);
  /** From top to bottom. */
  const rows: Record<FieldOn<'form'>, ReactNode> = {
    address: isMine && (
      <MySettingTwoLines
        label={t('title_user_edit_address')}
        placeholder={t('hint_user_information_address')}
        value={values.address.name}
        leftIcon={<MapPin {...icon} />}
        isShowArrow={false}
        onPress={onChooseAddress}
      />
    ),
    phone: isMine && (
      <MySettingTwoLines
        label={t('title_user_edit_phone_number')}
        placeholder={t('hint_register_phone_number')}
        value={formatPhone(profile?.phone)}
        leftIcon={<Phone {...icon} />}
        isShowArrow={false}
        onPress={onChangePhone}
      />
    ),
    email: isMine && (
      <>
        <MySettingTwoLines
          label={t('title_user_edit_email')}
          placeholder={t('hint_user_edit_email')}
          value={email}
          leftIcon={<Mail {...icon} />}
          isShowArrow={false}
          onPress={handleChangeEmail}
        />
        {!email && (
          <View style={[styles.hint, readingRow]}>
            <Info size={normalize(14)} color={color.text[60]} />
            <MyTextXsGray style={styles.hintText}>{t('title_user_edit_email_description')}</MyTextXsGray>
          </View>
        )}
      </>
    ),
    birthday: (
      <MyCalendarPickerForm
        settingType={SettingCalendarType.TwoLine}
        mode={DatePickerType.calendar}
        label={t('title_user_edit_date_of_birth')}
        value={values.birthday}
        defaultValue={getDateOfBirthStr()}
        maximumDate={today}
        leftIcon={<Cake {...icon} />}
        onTimePickerChange={onDatePickerConfirm}
        style={styles.birthday}
      />
    ),
    gender: (
      <MySettingTwoLines
        label={t('title_user_edit_gender')}
        value={getGenderName(values.gender)}
        leftIcon={<UserRound {...icon} />}
        isShowArrow={false}
        onPress={onChooseGender}
      />
    ),
  };

  return (
    <View>
      {Object.entries(rows).map(([field, row]) => (
        <Fragment key={field}>{row}</Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  hint: {
    alignItems: 'center',
    gap: Spacing.xxs,
    marginHorizontal: Spacing.md,
    marginTop: Spacing.xls,
  },
  hintText: { flex: 1 },
  birthday: { marginTop: Spacing.smd },
});
