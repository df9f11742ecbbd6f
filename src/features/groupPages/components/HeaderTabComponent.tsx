import Menu from 'lucide-react-native/icons/menu';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Newspaper from 'lucide-react-native/icons/newspaper';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getBadgeCountOfGroup } from '@/features/chat/data/groups/unread';
import { navigateToChat, navigateToEventList, navigateToOptionChat } from '@/features/chat/data/opening/openChat';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { MapTabView, type MapTab } from '@/features/map/components/MapTabView';
import { TabType } from '../constants/TabType';

const ICON = normalize(20);

const openPage: Record<TabType, (groupId: string) => unknown> = {
  [TabType.EVENT]: groupId => navigateToEventList(groupId),
  [TabType.MESSAGE]: groupId => navigateToChat({ groupId }),
  [TabType.OPTION]: groupId => navigateToOptionChat({ groupId }),
};

/** Switches between a group's posts, messages and options. */
export function HeaderTabComponent({ tabIndex }: { tabIndex: TabType }) {
  // All three pages name their group as the room does.
  const { groupId = '', draftGroup } = useRouteParams(ScreenConstant.CHAT);
  const { t } = useTranslation();
  const { color } = useTheme();
  const hasUnread = getBadgeCountOfGroup(useGroup(groupId, draftGroup)) > 0;

  const tab = (key: TabType, label: string, Icon: typeof Menu, hasDot = false): MapTab => ({
    key,
    label,
    iconActive: <Icon size={ICON} color={color.primaryContrast} />,
    iconInactive: (
      <View>
        <Icon size={ICON} color={color.interface[60]} />
        {hasDot && <View testID="unread-dot" style={[styles.dot, { backgroundColor: color.accents.primary }]} />}
      </View>
    ),
  });

  return (
    <MapTabView
      tabs={[
        tab(TabType.EVENT, t('title_group_open_chat_blog'), Newspaper),
        tab(TabType.MESSAGE, t('title_group_open_chat_message'), MessageCircle, hasUnread),
        tab(TabType.OPTION, t('title_group_open_chat_option'), Menu),
      ]}
      initTabIndex={tabIndex}
      animatedChangeTab={false}
      // Opening the page that is shown would replace its parameters, such as the draft of a new chat.
      onTabChange={(index: TabType) => index !== tabIndex && openPage[index](groupId)}
      styleTab={styles.tab}
    />
  );
}

const styles = StyleSheet.create({
  tab: { paddingHorizontal: Spacing.xs },
  dot: {
    position: 'absolute',
    top: -1,
    end: -1,
    width: 8,
    height: 8,
    borderRadius: 4,
  },
});
