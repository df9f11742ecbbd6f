/*
 * Shows the person's profile and lets each part be edited from its own place. EditUserInfoScreen
 * reads the profile and passes it down; the name, picture and status parts send their own updates,
 * and the country row opens another screen. Name and status are typed in a modal opened through
 * askText, and useUnsavedText keeps what was typed until the stored text changes. What these parts
 * display is the stored value, so a change becomes visible once the profile delivers it.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Pencil from 'lucide-react-native/icons/pencil';
import QrCode from 'lucide-react-native/icons/qr-code';
import SquarePen from 'lucide-react-native/icons/square-pen';
import { StyleSheet, View } from 'react-native';
import { getCountryCode, getCountryName, getTimezoneByLanguage } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { keyboard } from '@/core/platform/keyboard';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { FormScreen } from '@/core/ui/layout/TitledScreen';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import type { MyInputModalProps } from '@/core/ui/modals/MyInputModal';
import { FontSizes, InputHeight, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError, showSuccess } from '@/core/utils/feedback';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { getDif } from '@/core/utils/objects';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { RealtimeClockComponent, tintedTile } from '../components/RealtimeClockComponent';
import { UserInfoForm } from '../components/UserInfoForm';
import type { ProfileChanges } from '../data/changeProfile';
import { useUpdateProfile, useUpdateStatus } from '../hooks/useProfileChanges';
import { useUnsavedText } from '../hooks/useUnsavedText';

/**
 * Limits the status both in the modal, as maxCount, and in the row, as maxLength; one constant
 * keeps the two in step.
 */
const STATUS_LENGTH = 44;

const askText = (props: MyInputModalProps) => openModal(ModalName.MY_INPUT_MODAL, props);

interface PartProps {
  profile: ProfileItem | undefined;
}

function PictureAndName({ profile }: PartProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { updateUserProfile } = useUpdateProfile();
  const name = getUserDisplayName(profile?.user);
  // While 'Ann' is stored and 'Anna' has been confirmed, the modal opens again with 'Anna'
  // although the screen still shows 'Ann'. A failed update therefore does not lose the typed name.
  // Once the stored name changes, the kept one is dropped.
  const [typedName, keepName] = useUnsavedText(name);

  // Name and picture are both saved through here. When getDif finds nothing that differs from the
  // stored name, no request is made and the saved message appears at once.
  const saveUserInfo = (changes: ProfileChanges) => {
    const different = getDif({ name }, changes) as ProfileChanges | undefined;
    if (different) void updateUserProfile(different);
    else showSuccess(t('msg_user_edit_saved'));
  };

  const choosePicture = () => {
    keyboard.dismiss();
    navigate(ScreenConstant.PHOTO_PICKER, {
      maxSelection: 3,
      bothGiftAndImage: false,
      selected: [],
      // The picker may hand back nothing or an empty list; the length check then ends the callback
      // and the present picture stays.
      callback: (avatarLocal?: readonly UploadFile[]) => avatarLocal?.length && saveUserInfo({ avatarLocal }),
    });
  };

  const editName = () =>
    askText({
      title: t('title_edit_user_info_profile_name'),
      text: typedName,
      // A blank name, such as three spaces, stops here and is neither kept nor sent. Any other is
      // kept before the request starts, so the modal can offer it again whatever becomes of the
      // request.
      onConfirm(typed) {
        if (!typed.trim()) return showError(t('invalid_user_edit_fullname_required'));
        keepName(typed);
        saveUserInfo({ name: typed });
      },
    });

  return (
    <View style={styles.person}>
      <MyTouchableOpacity aria-label={t('title_group_media_files_images')} onPress={choosePicture}>
        <MyAvatar isFastImage size={normalize(100)} source={getImageUrl(profile?.user?.avatar)} />
        <View style={[styles.mark, { backgroundColor: color.primary, borderColor: color.interface[0] }]}>
          <Pencil size={normalize(14)} color={color.primaryContrast} />
        </View>
      </MyTouchableOpacity>
      <View style={styles.nameLine}>
        <MyTextMedium autolink={false} numberOfLines={2} style={styles.name}>
          {name}
        </MyTextMedium>
        <MyIconButton
          aria-label={t('title_edit_user_info_profile_name')}
          icon={<SquarePen size={normalize(20)} color={color.interface[60]} />}
          onPress={editName}
        />
      </View>
    </View>
  );
}

/** Before there is a profile, the country of the app's language. */
function CountryRow({ profile }: PartProps) {
  const { language } = useTranslation();
  const { color } = useTheme();
  const country = profile?.country || language;
  // Flag and country name go by the converted code, while getTimezoneByLanguage takes the
  // unconverted value, so the two variables cannot be swapped. With no profile and the language
  // 'ko', the clock's time zone is looked up with 'ko' and the flag with getCountryCode('ko').
  const code = getCountryCode(country);
  return (
    <MyTouchableOpacity
      onPress={() => navigate(ScreenConstant.CHOOSE_NATION_SCREEN)}
      style={[styles.country, { borderColor: color.interface[30] }]}
    >
      <CountryFlag code={code} />
      <MyTextSm numberOfLines={1} style={styles.countryName}>
        {getCountryName(code)}
      </MyTextSm>
      <RealtimeClockComponent timezone={getTimezoneByLanguage(country)} textStyle={tintedTile} />
      <ChevronRight size={normalize(20)} color={color.interface[60]} />
    </MyTouchableOpacity>
  );
}

function StatusRow({ profile }: PartProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { updateStatus } = useUpdateStatus();
  const content = profile?.profile_status_overview?.status?.content;
  // content is not certain to be a string; anything else, undefined included, becomes '' so that
  // the modal and the field get text.
  const status = typeof content === 'string' ? content : '';
  const [typedStatus, keepStatus] = useUnsavedText(status);
  const handleEditStatus = () =>
    askText({
      title: t('title_profile_status'),
      text: typedStatus,
      isMultipleLine: true,
      isShowCount: true,
      maxCount: STATUS_LENGTH,
      // Unlike the name, an empty status is accepted, which is how a status can be cleared. It is
      // also sent without a comparison, so confirming an unchanged text still makes a request.
      onConfirm(typed) {
        keepStatus(typed);
        void updateStatus({ content: typed });
      },
    });
  // The input only displays the stored status. With pointerEvents set to none, a tap passes
  // through it to the touchable around it, which opens the modal; otherwise the input could take
  // the touch itself.
  return (
    <MyTouchableOpacity onPress={handleEditStatus}>
      <View pointerEvents="none">
        <TextInputView
          isDisable
          multiline
          ignoreMultilineHeight
          isShowCount
          maxLength={STATUS_LENGTH}
          label={t('title_profile_status')}
          placeholder={t('hint_edit_user_status')}
          value={status}
          textInputStyle={[styles.status, { color: color.text[100] }]}
        />
      </View>
    </MyTouchableOpacity>
  );
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.EDIT_USER_INFO]: NoParams;
  }
}

/** The person's own profile. There is nothing to save: each change is sent when it is confirmed. */
export function EditUserInfoScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { profile } = useProfile();
  return (
    <FormScreen title={t('title_user_edit_info')}>
      <PictureAndName profile={profile} />
      <MyIconButton
        aria-label={t('title_search_friend_my_qr')}
        icon={<QrCode size={normalize(28)} color={color.interface[80]} />}
        onPress={() => navigate(ScreenConstant.MY_REFERRAL_CODE_SCREEN, {})}
        style={styles.qrCode}
      />
      <CountryRow profile={profile} />
      <StatusRow profile={profile} />
      <UserInfoForm profile={profile} />
      <View style={styles.end} />
    </FormScreen>
  );
}

/**
 * The radius of mark is half its width and height, which makes it a circle, laid over the lower
 * end corner of the picture. qrCode is absolute as well, so it takes no room in the column and the
 * person part is laid out as if it were not there. start and end follow the reading direction.
 */
const styles = StyleSheet.create({
  qrCode: { position: 'absolute', top: Spacing.md, start: Spacing.md },
  person: { alignItems: 'center', gap: Spacing.xs, paddingTop: Spacing.xl, paddingHorizontal: Spacing.md },
  mark: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    width: normalize(28),
    height: normalize(28),
    borderRadius: normalize(14),
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, maxWidth: '100%' },
  name: { fontSize: FontSizes.xl, flexShrink: 1, textAlign: 'center' },
  country: {
    minHeight: InputHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    marginHorizontal: Spacing.md,
    marginTop: Spacing.md,
    paddingHorizontal: Spacing.xs,
    borderWidth: 1,
    borderRadius: normalize(6),
  },
  countryName: { flex: 1 },
  status: { height: normalize(70) },
  end: { height: Spacing.xsl },
});
