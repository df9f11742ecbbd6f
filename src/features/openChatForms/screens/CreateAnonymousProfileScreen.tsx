import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { AnonymousProfile } from '@/core/network/answers/anonymousProfiles';
import { localAddress } from '@/core/network/upload/vocabulary';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { SaveScreen } from '@/core/ui/layout/SaveScreen';
import { Spacing } from '@/core/ui/sizes';
import { yupRequired } from '@/core/utils/formRules';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';
import { ChangeAvatarComponent } from '../components/ChangeAvatarComponent';
import { useCreateAnonymousProfile } from '../hooks/useCreateAnonymousProfile';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_ANONYMOUS_PROFILE_SCREEN]: {
      /** Called before the screen closes. */
      callback?: (profile: AnonymousProfile) => unknown;
    };
  }
}

const EMPTY = { name: '', avatarLocal: [] as FileSelectedModel[] };
const KEPT_AS = 'new anonymous profile';
const rules = { name: yupRequired('invalid_create_anonymous_profile_name') };

export function CreateAnonymousProfileScreen() {
  const { callback } = useRouteParams(ScreenConstant.CREATE_ANONYMOUS_PROFILE_SCREEN);
  const { t } = useTranslation();
  const { createAnonymousProfile } = useCreateAnonymousProfile();
  const form = useCheckedForm(EMPTY, rules, { keptAs: KEPT_AS });
  const [picture] = form.values.avatarLocal;

  async function send(values: typeof EMPTY) {
    const answer = await createAnonymousProfile(values, KEPT_AS);
    if (answer) callback?.(answer.profile_anonymous);
    return !!answer;
  }
  const save = () => void form.submit(send);

  return (
    <SaveScreen title={t('title_create_anonymous_profile')} onSave={save}>
      <MyKeyboardAvoidingView bottomComponent={<MySaveBottomButton onPress={save} />}>
        <ChangeAvatarComponent
          avatarLocal={picture && localAddress(picture)}
          onAvatarLocalChange={file => form.change('avatarLocal')([file])}
          style={styles.avatar}
        />
        <TextInputView
          {...form.field('name')}
          isRequired
          isShowCount
          label={t('title_placeholder_name_anonymous_profile')}
          placeholder={t('hint_create_anonymous_profile_name')}
          maxLength={30}
        />
        <FieldError text={form.errorOf('name')} />
      </MyKeyboardAvoidingView>
    </SaveScreen>
  );
}

const styles = StyleSheet.create({ avatar: { marginVertical: Spacing.xsl } });
