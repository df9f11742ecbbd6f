import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { GroupSettings } from '@/core/network/answers/groups';
import { isMe } from '@/core/storage/signInKeys';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { SaveScreen } from '@/core/ui/layout/SaveScreen';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { Spacing } from '@/core/ui/sizes';
import { pullGroup } from '@/features/chat/data/groups/fetchGroups';
import { fetchGroupMessage } from '@/features/chat/data/messages/fetchMessages';
import { useGroupOrGone, type DraftGroup } from '@/features/chat/hooks/useGroup';
import { useMembers } from '@/features/chat/hooks/useMembers';
import { SettingItemComponent } from '@/features/groupPages/components/SettingItemComponent';
import { useGroupUpdate } from '@/features/groupPages/hooks/useGroupUpdate';
import { Note, SectionTitle } from '../components/formParts';
import { ProfileFields } from '../components/ProfileFields';
import {
  DescriptionField,
  HoursFields,
  IdentityFields,
  LocationFields,
  MaxMemberField,
  TopicField,
} from '../components/roomFields';
import { EMPTY_ROOM, roomValues, settingRules, updateRequest, type OpenChatValues } from '../functions/openChatForm';
import { useMemberUpdateProfile } from '../hooks/useMemberUpdateProfile';
import { useProfileChoice } from '../hooks/useProfileChoice';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SETTING_OPEN_CHAT_SCREEN]: { groupId: string };
  }
}

const MOST_MEMBERS = 999_999_999;

/** `profileId` is the profile under which the person takes part now. */
function SettingsForm({ room, profileId }: { room: DraftGroup; profileId: string }) {
  const { t } = useTranslation();
  const { updateGroup } = useGroupUpdate();
  const { updateMemberProfile } = useMemberUpdateProfile();
  const newestSettings = useRef<GroupSettings | null>(undefined);
  const form = useCheckedForm(EMPTY_ROOM, settingRules, {
    record: roomValues(room, profileId),
    async fetchNewest() {
      const newest = await pullGroup(room.id);
      newestSettings.current = newest?.settings;
      return newest && roomValues(newest, profileId);
    },
    keptAs: `settings of ${room.id}`,
  });
  const profiles = useProfileChoice(form.values.profile_id);

  /** The screen stays open with its values until everything is saved. */
  async function send(values: OpenChatValues) {
    if (!(await updateGroup(updateRequest(room.id, values, newestSettings.current)))) return false;
    const { profile_id } = values;
    if (profile_id && profile_id !== profileId) {
      if (!(await updateMemberProfile({ group_id: room.id, profile_id }))) return false;
      void fetchGroupMessage(room.id, false, true);
    }
    return true;
  }
  const save = () => void form.submit(send);

  return (
    <SaveScreen title={t('title_setting_open_chat')} onSave={save}>
      <MyKeyboardAwareScrollView>
        <IdentityFields
          form={form}
          nameLabel={t('title_setting_open_chat_screen_name_room')}
          fallback={profiles.defaultProfile?.avatar}
        />
        <DescriptionField form={form} />
        <MaxMemberField form={form} most={MOST_MEMBERS} />
        <TopicField form={form} />
        <SectionTitle title={t('title_setting_open_chat_screen_setup_general')} />
        <LocationFields form={form} />
        <View style={styles.password}>
          <SettingItemComponent
            title={t('title_setting_open_chat_screen_setup_password')}
            hasBorder={false}
            onPress={() => navigate(ScreenConstant.SETTING_PASSWORD_OPEN_CHAT_SCREEN, { groupId: room.id })}
          />
        </View>
        <Note text={t('title_setting_open_chat_descrip_passwprd')} />
        <HoursFields form={form} hidesDays />
        <SectionTitle title={t('title_setting_open_chat_screen_setup_member_join')} />
        <ProfileFields form={form} profiles={profiles} label={t('title_setting_open_chat_screen_allow_member_join')} />
      </MyKeyboardAwareScrollView>
      <MySaveBottomButton title={t('btn_user_edit_save')} onPress={save} />
    </SaveScreen>
  );
}

export function SettingOpenChatScreen() {
  const groupId = useRouteParams(ScreenConstant.SETTING_OPEN_CHAT_SCREEN, 'groupId')?.groupId;
  const { t } = useTranslation();
  const { group: room, isGone } = useGroupOrGone(groupId);
  const me = useMembers(groupId).find(({ user }) => isMe(user?.original_id));
  if (!room || !me) {
    const notice = isGone && <EmptyScreen type={EmptyScreenType.NOT_PERMISSION} title="error_group_non_exist" />;
    return <TitledScreen title={t('title_setting_open_chat')}>{notice}</TitledScreen>;
  }
  return <SettingsForm key={room.id} room={room} profileId={me.member_id} />;
}

const styles = StyleSheet.create({ password: { marginTop: Spacing.xs, marginBottom: -Spacing.sm } });
