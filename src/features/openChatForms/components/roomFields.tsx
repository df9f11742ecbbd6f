/** The fields that the form of a new open chat and the settings of an existing one share. */
import Camera from 'lucide-react-native/icons/camera';
import { StyleSheet, View } from 'react-native';
import { getCountryName } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { keyboard } from '@/core/platform/keyboard';
import { FieldError } from '@/core/ui/forms/FieldError';
import { TitleInfo } from '@/core/ui/forms/formKit';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MyNumberInput } from '@/core/ui/inputs/MyNumberInput';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { normalize, Spacing } from '@/core/ui/sizes';
import { getPhotoUrl, getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { CoverPicture } from '@/features/groupPages/components/CoverPicture';
import { RoundIconButton } from '@/features/groupPages/components/RoundIconButton';
import { pickAvatar, pickCover } from '@/features/groupPages/data/pickPicture';
import { WorkingTimeFields } from '@/features/groups/components/WorkingTimeFields';
import { GroupTopicList } from '@/features/openChat/components/GroupTopicList';
import type { Place } from '../functions/openChatForm';
import { EditableAvatar } from './EditableAvatar';
import { SwitchRow, type FormProps } from './formParts';

interface IdentityFieldsProps extends FormProps {
  nameLabel: string;
  /** Shown while the room has no picture. */
  fallback?: string | null;
}

/**
 * The avatar and the cover each have a stored value and a picked one, and a pick changes just the
 * local field. The stored address stays in the form, so the requests can carry both.
 */
function Pictures({ form, fallback }: Omit<IdentityFieldsProps, 'nameLabel'>) {
  const { t } = useTranslation();
  const { avatar, avatarLocal, cover, coverLocal } = form.values;
  // The first non-empty value wins: the cropped pick, the pick as it was, the stored avatar, then
  // the fallback. `||` matters here, because a room without a picture holds '' and not null: with
  // avatar '' and fallback 'owl.png' the result is 'owl.png'.
  const picture = avatarLocal?.cropUri || avatarLocal?.uri || avatar || fallback;
  // Without a picture the expression stops at the empty value, so a tap opens no viewer.
  const view = () =>
    picture && navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: [getPhotoUrl(picture)], index: 0 });
  // A picked avatar is drawn through `getPhotoUrl`, as in the viewer, while a stored one is drawn
  // from its thumbnail. The cover has no fallback: it is the picked file or the stored address.
  return (
    <>
      <View>
        <CoverPicture source={coverLocal?.uri ?? getPhotoUrl(cover)} />
        <RoundIconButton
          icon={Camera}
          label={t('label_group_change_cover')}
          onPress={() => pickCover(form.change('coverLocal'), coverLocal)}
          style={styles.camera}
        />
      </View>
      <EditableAvatar
        source={avatarLocal ? getPhotoUrl(picture) : getThumbnailUrl(picture)}
        onView={view}
        onEdit={() => pickAvatar(form.change('avatarLocal'), avatarLocal)}
        style={styles.avatar}
      />
      <View style={styles.centred}>
        <FieldError text={form.errorOf('avatar')} />
      </View>
    </>
  );
}

/** What a room is known by: its pictures, name and country. */
export function IdentityFields({ form, nameLabel, fallback }: IdentityFieldsProps) {
  const { t } = useTranslation();
  const { name, country } = form.values;
  // The picker gets the present code and hands its answer to `callback`. Nothing in the form
  // changes if the person leaves without choosing.
  const chooseCountry = () =>
    navigate(ScreenConstant.CHOOSE_COUNTRY, {
      code: country,
      // `form.change('country')` returns a setter, which is called with the code alone, so the
      // rest of the picker's answer stays out of the form.
      callback: (chosen: { code: string }) => form.change('country')(chosen.code),
    });
  return (
    <>
      <Pictures form={form} fallback={fallback} />
      <TextInputView
        value={name}
        onTextChanged={form.change('name')}
        error={form.errorOf('name')}
        isRequired
        isShowCount
        label={nameLabel}
        placeholder={t('hint_open_chat_name')}
        maxLength={30}
      />
      <FieldError text={form.errorOf('name')} />
      <MySettingTwoLines
        isRequired
        label={t('title_user_edit_nation')}
        leftIcon={<CountryFlag code={country} />}
        value={getCountryName(country)}
        onPress={chooseCountry}
      />
    </>
  );
}

/**
 * The value stays the typed text until `infoOf` turns it into a number, so the field can be empty
 * during typing. `most` is handed to the input alone; the rule in `createRules` looks only at the
 * lower end.
 */
export function MaxMemberField({ form, most }: FormProps & { most: number }) {
  const { t } = useTranslation();
  return (
    <>
      <MyNumberInput
        value={form.values.max_member}
        onTextChanged={form.change('max_member')}
        error={form.errorOf('max_member')}
        isRequired
        label={t('title_max_group_member')}
        maxValueNumber={most}
        style={styles.field}
      />
      <FieldError text={form.errorOf('max_member')} />
    </>
  );
}

/**
 * Neither rule set has an entry for the description, so its limit of 200 characters lives in this
 * input, and an empty text is accepted.
 */
export function DescriptionField({ form }: FormProps) {
  const { t } = useTranslation();
  return (
    <TextInputView
      {...form.field('description')}
      multiline
      isShowCount
      isShowClearAll={false}
      label={t('title_open_group_chat_description')}
      placeholder={t('hint_open_group_chat_description')}
      maxLength={200}
    />
  );
}

/**
 * A new room starts with a topic already selected. An existing room without one starts with '',
 * which `roomValues` puts in for a missing topic.
 */
export function TopicField({ form }: FormProps) {
  const { t } = useTranslation();
  return (
    <>
      <TitleInfo isRequired>{t('title_open_chat_topic')}</TitleInfo>
      <GroupTopicList selected={form.values.topic} onSelected={form.change('topic')} />
    </>
  );
}

/**
 * The map picker calls the address `detail_address`, while the form and the stored place call it
 * `address_detail`. This type keeps the two spellings apart, and `take` translates between them.
 */
type PickedPlace = Omit<Place, 'address_detail'> & { name?: string; detail_address?: string };

/**
 * The switch changes `enable_location` alone. Turning it off hides the row but leaves
 * `origin_location` in the form, so turning it on again shows the same place. While it is off,
 * `lacksPlace` asks for no address.
 */
export function LocationFields({ form }: FormProps) {
  const { t } = useTranslation();
  const { enable_location, origin_location } = form.values;

  function take({ latitude, longitude, country, province, district, detail_address, name }: PickedPlace) {
    // A place without a street address is known by its name: detail_address '' and name 'City
    // Park' give 'City Park'. If both are missing, the address is undefined and the form still
    // counts as lacking a place.
    const address_detail = detail_address || name;
    // The place is rebuilt from named fields and replaces the old one whole. Spreading the
    // picker's answer instead would send its other keys to the server with the request, and
    // merging could leave the old district beside new coordinates.
    form.change('origin_location')({ latitude, longitude, country, province, district, address_detail });
  }
  // A place without an address, such as the { address_detail: '' } of a new room, is passed as
  // undefined, so the picker gets no half-filled location to start from.
  function choose() {
    keyboard.dismiss();
    navigate(ScreenConstant.MAP_PICKER, {
      location: origin_location.address_detail ? origin_location : undefined,
      isEditUserAddress: true,
      showAddressDetail: false,
      callback: take,
    });
  }

  return (
    <>
      <SwitchRow
        label={t('title_create_open_chat_setup_location')}
        note={t('title_create_open_chat_descrip_location')}
        isOn={enable_location}
        onToggle={form.change('enable_location')}
      />
      {enable_location && (
        <MySettingTwoLines
          isRequired
          label={t('title_create_open_chat_select_location')}
          placeholder={t('hint_create_open_chat_select_location')}
          value={origin_location.address_detail}
          errorMessage={form.errorOf('origin_location')}
          onPress={choose}
        />
      )}
    </>
  );
}

/**
 * `onChange` delivers just the settings that changed, so they are laid over the present ones. The
 * order of the spreads matters: reversed, the old values would win. A new object is made, and the
 * shared defaults are never altered.
 */
export const HoursFields = ({ form, hidesDays }: FormProps & { hidesDays?: boolean }) => (
  <WorkingTimeFields
    hidesDays={hidesDays}
    values={form.values.workingTime}
    onChange={change => form.change('workingTime')({ ...form.values.workingTime, ...change })}
  />
);

const styles = StyleSheet.create({
  camera: { position: 'absolute', end: Spacing.sm, bottom: Spacing.xsm },
  avatar: { marginTop: -normalize(40) },
  centred: { alignItems: 'center' },
  field: { marginTop: Spacing.smd },
});
