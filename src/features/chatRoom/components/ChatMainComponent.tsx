/*
 * The whole room is put together here, and the state its parts share is held here. `useSearchMode`
 * feeds the header, the back button and the bottom part, while `inputRef` lets touches on the list
 * and the back button close what the input has open. The group and its folder decide which header
 * is shown, whether the messages are dimmed and which flags `ChatBottomComponent` gets.
 */
import ALargeSmall from 'lucide-react-native/icons/a-large-small';
import Bell from 'lucide-react-native/icons/bell';
import BellOff from 'lucide-react-native/icons/bell-off';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { globalStyles } from '@/core/ui/globalStyles';
import { InsetsView } from '@/core/ui/layout/containers';
import { Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getNow } from '@/core/utils/dates';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { useByClock } from '@/core/utils/hooks/useClock';
import { GroupFolderStatus } from '@/features/chat/constants/folders';
import { MuteType } from '@/features/chat/constants/groupTypes';
import { isCurrentFolderExpired } from '@/features/chat/functions/folderRules';
import { isGroupMySelf, isGroupTemporarilyFinished } from '@/features/chat/functions/groupKind';
import { isGroupShowNoti } from '@/features/chat/functions/groupMarks';
import { useChatGroup, useChatStatic, useChatUI } from '@/features/chat/hooks/useChatContext';
import { AnimatedHeader } from '@/features/groupPages/components/AnimatedHeader';
import { RoundIconButton } from '@/features/groupPages/components/RoundIconButton';
import { TabType } from '@/features/groupPages/constants/TabType';
import { useMuteGroup } from '@/features/groups/hooks/useGroupActions';
import { getFolderStatus } from '../functions/groupData';
import { getMissedWorkingStart } from '../functions/scheduling';
import { useSearchMode } from '../hooks/useSearchMode';
import { ChatBottomComponent } from './ChatBottomComponent';
import { ChatHeader } from './header/ChatHeader';
import type { ChatInputHandle } from './input/ChatInput';
import { MessageList } from './MessageList';

/**
 * Both buttons sit at the right of the group's tabs, so the person's own chat, which has no such
 * header, doesn't show them.
 */
function RoomButtons() {
  const { t } = useTranslation();
  const { groupId } = useChatStatic();
  const { group } = useChatGroup();
  const { draftGroup } = useRouteParams(ScreenConstant.CHAT);
  const { muteGroup } = useMuteGroup();
  // The bell shows the present state while the label names what a press does: with notifications
  // on, it is `Bell` with the label for muting, and the press mutes with `MuteType.FOREVER`.
  // Otherwise the press sends `MuteType.NONE`.
  const isOn = isGroupShowNoti(group);
  return (
    <View style={styles.buttons}>
      <RoundIconButton
        icon={ALargeSmall}
        label={t('title_font_size_setting')}
        onPress={() => navigate(ScreenConstant.SETTING_FONT_SIZE_SCREEN)}
      />
      {/* No back-end can mute a chat that hasn't begun. */}
      {group !== draftGroup && (
        <RoundIconButton
          icon={isOn ? Bell : BellOff}
          label={t(isOn ? 'label_chat_mute' : 'label_chat_unmute')}
          onPress={() => void muteGroup({ group_id: groupId, mute: isOn ? MuteType.FOREVER : MuteType.NONE }, group)}
        />
      )}
    </View>
  );
}

function WorkingTimeWarning() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { group } = useChatGroup();
  // The result depends on the time as well as on the group, so it is worked out by the clock and
  // the line can come or go while the room stays open. An empty start hides it.
  const start = useByClock(() => getMissedWorkingStart(group, getNow(), t));
  if (!start) return null;
  return (
    <MyTextXs style={[styles.notice, { backgroundColor: color.secondaryLight }]}>
      {t('title_group_chat_working_time_warning').format(start)}
    </MyTextXs>
  );
}

/** The room from top to bottom: the group's tabs, the header, notices, the messages and the input. */
export function ChatMainComponent() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { groupId } = useChatStatic();
  const { group, groupFolder } = useChatGroup();
  // The ref comes from the chat's context and not from this component. Setting it draws nothing
  // again, which suits a mark that is only read at the next touch.
  const { isHaveTouchDownButton: wasDownPressedRef } = useChatUI();
  const search = useSearchMode(groupId);
  const inputRef = useRef<ChatInputHandle>(null);
  const isMemo = isGroupMySelf(group);
  const isExpired = isCurrentFolderExpired(groupFolder);
  const ground = { backgroundColor: isMemo ? color.background.primary : color.background.secondary };

  // One press undoes one thing, the innermost first: with the input's extra panel open during a
  // search, the first press closes the panel, the second ends the search and the third leaves the
  // room.
  useBackHandlerWhenFocused(() => {
    if (inputRef.current?.isMoreOpen()) inputRef.current.dismiss();
    else if (search.isSearching) search.handleStopSearch();
    else goBack();
    // True tells the platform that the press has been dealt with, so its own way back doesn't run
    // on top of this one.
    return true;
  });

  // Runs at each touch-down on the list. A press on the down button spares the input once: the
  // press sets the mark, the next touch finds it, leaves the input open and clears it, and the
  // touch after that dismisses.
  const hideInput = () => {
    if (!wasDownPressedRef.current) inputRef.current?.dismiss();
    wasDownPressedRef.current = false;
  };

  // The expired notice is a child of the header, above the messages, which are dimmed to 0.4 in
  // that case. The header, the notices and the bottom part keep their full opacity.
  return (
    <View style={[globalStyles.fill, ground]}>
      {isMemo ? (
        <InsetsView />
      ) : (
        <AnimatedHeader
          group={group}
          tabIndex={TabType.MESSAGE}
          disableAnimated
          renderRightComponent={<RoomButtons />}
          style={[styles.tabs, ground]}
        />
      )}
      <ChatHeader {...search}>
        {isExpired && (
          <MyTextMediumSm
            style={[styles.notice, { color: color.accents.primary, backgroundColor: color.accents.primaryLight }]}
          >
            {t('title_chat_folder_expired')}
          </MyTextMediumSm>
        )}
      </ChatHeader>
      <View style={[globalStyles.fill, isExpired && styles.dimmed]}>
        <MessageList onDownPressed={() => (wasDownPressedRef.current = true)} eventHandler={hideInput} />
      </View>
      <WorkingTimeWarning />
      <ChatBottomComponent
        inputRef={inputRef}
        isGroupFinished={isGroupTemporarilyFinished(group)}
        isGroupDeleted={getFolderStatus(group) === GroupFolderStatus.DELETED}
        isGroupExpired={isExpired}
        isSearching={search.isSearching}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { position: 'relative' },
  buttons: { flexDirection: 'row', gap: Spacing.xs },
  notice: { textAlign: 'center', marginTop: 0, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  dimmed: { opacity: 0.4 },
});
