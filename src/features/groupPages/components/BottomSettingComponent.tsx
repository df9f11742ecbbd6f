import Ban from 'lucide-react-native/icons/ban';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Clock from 'lucide-react-native/icons/clock';
import EyeOff from 'lucide-react-native/icons/eye-off';
import Flag from 'lucide-react-native/icons/flag';
import LogOut from 'lucide-react-native/icons/log-out';
import MessageCircleX from 'lucide-react-native/icons/message-circle-x';
import Store from 'lucide-react-native/icons/store';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate, onGotoMain } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showAlertDialog } from '@/core/utils/feedback';
import { fetchProfile } from '@/features/friends/data/fetchProfiles';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { useBlockFriend } from '@/features/friends/hooks/useBlockFriend';
import { CreateFolderScreenType } from '@/features/groups/constants/folders';
import { confirm, confirmEnding, confirmLeaving } from '@/features/groups/data/confirm';
import { useDeleteGroup, useFinishGroup, useLeaveGroup } from '@/features/groups/hooks/useGroupActions';
import { AdvertiseShoppingMallScreenType } from '@/features/shoppingMall/constants/advertiseShoppingMall';
import { ReportType } from '@/features/support/constants/reportType';
import { getSettingRows, type SettingRow } from '../functions/pageFlags';
import { readWorkingTime } from '../functions/workingTimeValues';
import { Card } from './Card';
import type { SectionProps } from './GroupInfoComponent';
import { SettingItemComponent } from './SettingItemComponent';

interface BottomSettingProps extends SectionProps {
  /** The other person of a personal chat. */
  profile?: ProfileItem;
  /** Called before the person leaves, ends or deletes the chat, which closes it. */
  onLeave: () => void;
}

const looks: Record<SettingRow, { title: TextKey; icon: typeof Ban; isGrave?: boolean }> = {
  workingTime: { title: 'title_chat_option_item_working_time', icon: Clock },
  advertise: { title: 'title_setting_advertise_in_chat', icon: Store },
  report: { title: 'title_chat_option_item_report', icon: Flag },
  isolation: { title: 'title_chat_option_isolation_member', icon: EyeOff },
  leave: { title: 'title_chat_option_item_leave', icon: LogOut, isGrave: true },
  block: { title: 'btn_member_profile_block', icon: Ban, isGrave: true },
  endChat: { title: 'title_chat_option_item_end_chat', icon: MessageCircleX, isGrave: true },
  delete: { title: 'title_chat_option_item_delete', icon: Trash2, isGrave: true },
};

function useRowActions({
  groupId,
  group,
  flags,
  profile,
  onLeave,
}: BottomSettingProps): Record<SettingRow, () => void> {
  const { t } = useTranslation();
  const { leaveGroup } = useLeaveGroup();
  const { finishGroup } = useFinishGroup();
  const { deleteGroup } = useDeleteGroup();
  const { blockFriend } = useBlockFriend();

  const thenGoToMain = (action: (id: string) => Promise<unknown>) => async () => {
    onLeave();
    await action(groupId);
    onGotoMain();
  };
  async function block() {
    if (!profile) return;
    await blockFriend({ uid: profile.user_id });
    await fetchProfile(profile.user_id);
  }

  return {
    workingTime() {
      // A chat with a business keeps the hours of its folder, which only the folder's owner sets.
      if (flags.isFolderOwner && group?.parent_id)
        return navigate(ScreenConstant.CREATE_FOLDER, {
          groupId: group.parent_id,
          screenType: CreateFolderScreenType.EDIT,
        });
      if (group && flags.isAdmin && !flags.isGroupSupport)
        return navigate(ScreenConstant.WORKING_TIME_SCREEN, { group });
      const message = t('title_chat_option_item_working_time_alert');
      showAlertDialog({ message, buttonType: TwoButtonAtBottomType.RIGHT });
    },
    advertise: () =>
      navigate(ScreenConstant.ADVERTISE_SHOPPING_MALL_SETTING_SCREEN, {
        screenType: AdvertiseShoppingMallScreenType.CHAT,
        groupId,
      }),
    report: () => openModal(ModalName.REPORT, { reportType: ReportType.GROUP_CHAT_REPORT, reportId: groupId }),
    isolation: () => navigate(ScreenConstant.MEMBER_LIST_ISOLATION_SCREEN, { groupId }),
    leave: () => confirmLeaving(group ?? {}, thenGoToMain(leaveGroup)),
    block: () =>
      confirm(
        {
          title: 'title_user_block_user_title',
          message: 'title_user_block_user_confirm',
          cancel: 'btn_alert_dialog_cancel',
          ok: 'btn_alert_dialog_confirm',
        },
        block,
      ),
    endChat: () => confirmEnding(thenGoToMain(finishGroup)),
    delete: () => confirm({ message: 'title_delete_group_confirm' }, thenGoToMain(deleteGroup)),
  };
}

function WorkingTimeSummary({ group }: Pick<SectionProps, 'group'>) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { isOnWorkingTime, startTime, endTime, country } = readWorkingTime(group?.settings);
  return (
    <View style={styles.summary}>
      {isOnWorkingTime && <CountryFlag code={country} width={normalize(22)} height={normalize(16)} />}
      <MyTextSmGray autolink={false} numberOfLines={1}>
        {isOnWorkingTime ? `${startTime} ~ ${endTime}` : t('title_chat_option_item_working_time_off')}
      </MyTextSmGray>
      <ChevronRight size={normalize(20)} color={color.interface[60]} />
    </View>
  );
}

/** The last card of the option page. Its rows depend on the kind of group and on the person's role. */
export function BottomSettingComponent(props: BottomSettingProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const actions = useRowActions(props);
  const rows = getSettingRows(props.flags);
  if (rows.length === 0) return null;
  return (
    <Card>
      {rows.map((row, index) => {
        const { title, icon: Icon, isGrave } = looks[row];
        return (
          <SettingItemComponent
            key={row}
            title={t(title)}
            icon={<Icon size={normalize(24)} color={isGrave ? color.accents.primary : color.interface[60]} />}
            color={isGrave ? color.accents.primary : undefined}
            hideRightComponent={row !== 'workingTime'}
            rightComponent={<WorkingTimeSummary group={props.group} />}
            hasBorder={index < rows.length - 1}
            onPress={actions[row]}
          />
        );
      })}
    </Card>
  );
}

const styles = StyleSheet.create({ summary: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xls } });
