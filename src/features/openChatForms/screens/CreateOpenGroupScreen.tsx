import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { SaveScreen } from '@/core/ui/layout/SaveScreen';
import { showToast, ToastType } from '@/core/utils/feedback';
import { useCreateGroup } from '@/features/groups/hooks/useCreateGroup';
import { SectionTitle, SwitchRow, type FormProps } from '../components/formParts';
import { ProfileFields } from '../components/ProfileFields';
import {
  DescriptionField,
  HoursFields,
  IdentityFields,
  LocationFields,
  MaxMemberField,
  TopicField,
} from '../components/roomFields';
import { createRequest, createRules, EMPTY_ROOM, lacksPlace, newRoomValues } from '../functions/openChatForm';
import { useProfileChoice } from '../hooks/useProfileChoice';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_OPEN_GROUP_SCREEN]: NoParams;
  }
}

const KEPT_AS = 'new open chat';
const MOST_MEMBERS = 10_000;

function PasswordEntry({ form, name, label }: FormProps & { name: 'password' | 'rePassword'; label: string }) {
  const { t } = useTranslation();
  return (
    <>
      <TextInputView
        value={form.values[name]}
        onTextChanged={form.change(name)}
        error={form.errorOf(name)}
        isRequired
        passwordVisibility
        autoCapitalize="none"
        label={label}
        placeholder={t('title_create_open_chat_placeholder')}
      />
      <FieldError text={form.errorOf(name)} />
    </>
  );
}

function PasswordFields({ form }: FormProps) {
  const { t } = useTranslation();
  return (
    <>
      <SwitchRow
        label={t('title_create_open_chat_setup_password')}
        note={t('title_create_open_chat_descrip_passwprd')}
        isOn={form.values.is_has_password}
        onToggle={form.change('is_has_password')}
      />
      {form.values.is_has_password && (
        <>
          <PasswordEntry form={form} name="password" label={t('title_create_open_chat_password')} />
          <PasswordEntry form={form} name="rePassword" label={t('title_create_open_chat_re_enter_password')} />
        </>
      )}
    </>
  );
}

export function CreateOpenGroupScreen() {
  const { t } = useTranslation();
  const { createGroup } = useCreateGroup();
  const [initial] = useState(newRoomValues);
  const form = useCheckedForm(EMPTY_ROOM, createRules, { start: initial, keptAs: KEPT_AS });
  const profiles = useProfileChoice(form.values.profile_id);

  // The room starts with the picture of the chosen profile. The account's own would give an anonymous owner away.
  const ownPicture = profiles.chosen?.avatar ?? '';
  const takePicture = useEffectEvent((avatar: string) => form.prefill({ avatar }));
  useEffect(() => takePicture(ownPicture), [ownPicture]);

  function complain() {
    // The map's switch starts on, and lies too far down to be seen.
    const desc = lacksPlace(form.values) ? t('hint_open_chat_place_or_off') : undefined;
    showToast({ type: ToastType.error, title: t('error_validate'), desc });
  }
  const save = () =>
    void form.submit(
      values => createGroup({ ...createRequest(values, profiles.chosen?.id), keptAs: KEPT_AS }),
      complain,
    );

  return (
    <SaveScreen title={t('title_create_open_chat')} onSave={save}>
      <MyKeyboardAwareScrollView>
        <IdentityFields form={form} nameLabel={t('title_create_open_chat_name_room')} />
        <MaxMemberField form={form} most={MOST_MEMBERS} />
        <DescriptionField form={form} />
        <TopicField form={form} />
        <SectionTitle title={t('title_create_open_group_screen_setup_general')} />
        <LocationFields form={form} />
        <PasswordFields form={form} />
        <HoursFields form={form} />
        <SectionTitle title={t('title_create_open_chat_setup_member_join')} />
        <ProfileFields form={form} profiles={profiles} label={t('title_create_open_chat_allow_member_join')} />
      </MyKeyboardAwareScrollView>
      <MySaveBottomButton onPress={save} />
    </SaveScreen>
  );
}
