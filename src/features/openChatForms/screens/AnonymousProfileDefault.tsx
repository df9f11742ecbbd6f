/*
 * Edits one anonymous profile, which arrives as a route parameter. The form holds the name and a
 * newly picked picture, while the stored picture is read from the profile itself. Saving passes
 * through the form's check and then to `updateAnonymousProfile`, which uploads the picture before
 * it changes the profile.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { AnonymousProfile } from '@/core/network/answers/anonymousProfiles';
import { localAddress } from '@/core/network/upload/vocabulary';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { yupRequired } from '@/core/utils/formRules';
import { pickAvatar } from '@/features/groupPages/data/pickPicture';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';
import { EditableAvatar } from '../components/EditableAvatar';
import { fetchOwnProfile, useUpdateAnonymousProfile } from '../hooks/useUpdateAnonymousProfile';

/**
 * Adds this screen's parameters to the shared `RouteParams` type by declaration merging. It exists
 * for the type checker alone and adds nothing at run time.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ANONYMOUS_PROFILE_DEFAULT_SECREEN]: { profile: AnonymousProfile };
  }
}

/**
 * An empty list means that no new picture was picked, in which case saving uploads nothing. The
 * cast gives the list its element type, which an empty literal cannot supply.
 */
const EMPTY = { name: '', avatarLocal: [] as FileSelectedModel[] };
const rules = { name: yupRequired('invalid_create_open_chat_required') };

function ProfileForm({ profile }: { profile: AnonymousProfile }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { updateAnonymousProfile } = useUpdateAnonymousProfile();
  // The draft's name contains the profile's id, so drafts of different profiles do not mix.
  const form = useCheckedForm(EMPTY, rules, {
    record: profile,
    // The profile in the route is as old as the list it was opened from, so the form also gets a
    // way to read the current one.
    fetchNewest: () => fetchOwnProfile(profile.id),
    keptAs: `anonymous profile ${profile.id}`,
  });
  // Undefined until a picture is picked, and the stored one is shown meanwhile. `onEdit` replaces
  // the whole list, so a second pick takes the place of the first and one picture at most is
  // uploaded.
  const [picture] = form.values.avatarLocal;
  const stored = getImageUrl(profile.avatar);

  // `submit` hands over the values, whose keys are `name` and `avatarLocal`, so the spread does
  // not replace `id`. `void` drops the promise, as nothing here waits for the outcome.
  const save = () => void form.submit(values => updateAnonymousProfile({ id: profile.id, ...values }));
  const view = () =>
    navigate(ScreenConstant.MY_PREVIEWER_IMAGE, {
      images: [stored],
      canZoom: true,
      renderBottom: stored ? undefined : <View />,
    });

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        title={t('title_anonymous_profile_default_screen')}
        needShortenTitle={false}
        rightText={t('btn_save_anonymous_profile_default')}
        onRightPress={save}
      />
      <MyKeyboardAvoidingView>
        <EditableAvatar
          source={picture ? localAddress(picture) : stored}
          onView={view}
          onEdit={() => pickAvatar(file => form.change('avatarLocal')([file]))}
          style={styles.avatar}
        />
        <TextInputView
          value={form.values.name}
          onTextChanged={form.change('name')}
          error={form.errorOf('name')}
          isShowCount
          placeholder={t('title_placeholder_name_anonymous_profile')}
          maxLength={30}
        />
        <FieldError text={form.errorOf('name')} />
      </MyKeyboardAvoidingView>
    </MySafeAreaView>
  );
}

/** Changes the name and picture of an anonymous profile. */
export function AnonymousProfileDefault() {
  const params = useRouteParams(ScreenConstant.ANONYMOUS_PROFILE_DEFAULT_SECREEN, 'profile');
  // Nothing is rendered without the parameters. The key makes React build a new form when another
  // profile is opened in the same screen; otherwise the name and picture of the previous one would
  // carry over.
  return params && <ProfileForm key={params.profile.id} profile={params.profile} />;
}

const styles = StyleSheet.create({ avatar: { marginTop: Spacing.xsl } });
