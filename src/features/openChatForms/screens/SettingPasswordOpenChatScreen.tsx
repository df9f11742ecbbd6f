import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { GroupSettings } from '@/core/network/answers/groups';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal, openModal } from '@/core/ui/modals/modalRegistry';
import { Spacing } from '@/core/ui/sizes';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { encodeMd5 } from '@/core/utils/passwordHash';
import { fetchGroupDetail, pullGroup } from '@/features/chat/data/groups/fetchGroups';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { useGroupUpdate } from '@/features/groupPages/hooks/useGroupUpdate';
import { SwitchRow } from '../components/formParts';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SETTING_PASSWORD_OPEN_CHAT_SCREEN]: { groupId: string };
  }
}

function PasswordSettings({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const { updateGroup } = useGroupUpdate();
  const { is_has_password: isOn, password: stored } = useGroup(groupId)?.settings ?? {};
  const hasPassword = !!isOn || !!stored;

  async function send(settings: GroupSettings) {
    await updateGroup({ group_id: groupId, settings });
    await fetchGroupDetail(groupId);
  }

  /** The stored password goes back with the switch, so it has to be the newest one. */
  async function toggle(is_has_password: boolean) {
    let password = stored;
    const isKnown = await underOverlay(
      () => pullGroup(groupId),
      newest => void (password = newest?.settings?.password),
    );
    if (isKnown) await send({ is_has_password, password });
  }

  const askForPassword = () =>
    openModal(ModalName.CONFIRM_PASSWORD_MODAL, {
      isOpenchat: true,
      getPassword({ password }) {
        closeModal(ModalName.CONFIRM_PASSWORD_MODAL);
        void send({ password: encodeMd5(password), is_has_password: true });
      },
    });

  return (
    <TitledScreen title={t('title_setting_open_chat_setup_pass_word')}>
      <SwitchRow
        label={t('title_setting_open_chat_setup_password')}
        note={t('title_setting_open_chat_descrip_passwprd')}
        isOn={!!isOn}
        onToggle={isWanted => (hasPassword ? void toggle(isWanted) : askForPassword())}
      />
      {hasPassword && (
        <MyPrimaryTextButton
          title={t('title_setting_password_open_Chat_setup_reset_password')}
          onPress={askForPassword}
          style={styles.reset}
        />
      )}
    </TitledScreen>
  );
}

/** The entry password of an open chat. The switch follows the stored room, so it moves only once the server agrees. */
export function SettingPasswordOpenChatScreen() {
  const params = useRouteParams(ScreenConstant.SETTING_PASSWORD_OPEN_CHAT_SCREEN, 'groupId');
  return params && <PasswordSettings groupId={params.groupId} />;
}

const styles = StyleSheet.create({ reset: { alignSelf: 'flex-start', margin: Spacing.md, marginTop: Spacing.xl } });
