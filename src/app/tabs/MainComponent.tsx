import { createBottomTabNavigator, type BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import type { EventArg, NavigationState } from '@react-navigation/native';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Map from 'lucide-react-native/icons/map';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import UsersRound from 'lucide-react-native/icons/users-round';
import type { ComponentType } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getTabNameByIndex, navigate } from '@/core/navigation/navigation';
import { ScreenConstant, type ScreenName } from '@/core/navigation/screenConstant';
import { getLastTabIndex, saveLastTabIndex } from '@/core/storage/settings';
import { globalStyles } from '@/core/ui/globalStyles';
import { FontSizes, normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatMaxNumber } from '@/core/utils/number';
import { useMainBadge } from '@/features/chat/hooks/useMainBadge';
import { DevelopingScreen } from '../screens/DevelopingScreen';
import { FriendSearchScreen } from '@/features/friends/screens/FriendSearchScreen';
import { ChatListScreen } from '@/features/groups/screens/ChatListScreen';
import { MoreScreen } from '../more/MoreScreen';
import { useFriendsTabPress } from './useFriendsTabPress';
import { useMainWork } from './useMainWork';

const Tab = createBottomTabNavigator();

const ICON_SIZE = normalize(22);
/** Room for the picture and one line below it, beside what the device itself covers. */
const BAR_HEIGHT = normalize(60);

interface MainTab {
  name: ScreenName;
  screen: ComponentType;
  label: string;
  Icon: typeof Map;
  badge?: 'friendBadge' | 'messageBadge' | 'notificationBadge';
}

const tabs: MainTab[] = [
  {
    name: ScreenConstant.FRIEND_SEARCH_SCREEN,
    screen: FriendSearchScreen,
    label: 'menu_bottom_tab_contact',
    Icon: UsersRound,
    badge: 'friendBadge',
  },
  {
    name: ScreenConstant.CHAT_TAB_SCREEN,
    screen: ChatListScreen,
    label: 'menu_bottom_tab_message',
    Icon: MessageCircle,
    badge: 'messageBadge',
  },
  { name: ScreenConstant.MAP_NEAR_BY_SCREEN, screen: DevelopingScreen, label: 'menu_bottom_tab_map', Icon: Map },
  {
    name: ScreenConstant.OPEN_CHAT_TAB_SCREEN,
    screen: DevelopingScreen,
    label: 'title_folder_open_chat',
    Icon: MessagesSquare,
  },
  {
    name: ScreenConstant.MORE_SCREEN,
    screen: MoreScreen,
    label: 'menu_bottom_tab_more',
    Icon: Ellipsis,
    badge: 'notificationBadge',
  },
];

function rememberTab({ data }: EventArg<'state', false, { state: NavigationState }>) {
  const { index } = data.state;
  if (index !== getLastTabIndex()) saveLastTabIndex(index);
}

/** The body of the main screen: five tabs, and the work that belongs to being in the app at all. */
export function MainComponent() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const badges = useMainBadge();
  const pressFriendsTab = useFriendsTabPress();
  useMainWork(badges.totalBadge);

  const presses: Partial<Record<ScreenName, () => void>> = {
    [ScreenConstant.FRIEND_SEARCH_SCREEN]: pressFriendsTab,
    [ScreenConstant.MAP_NEAR_BY_SCREEN]: () => navigate(ScreenConstant.MAP_NEAR_BY_SCREEN),
  };

  const optionsOf = ({ label, Icon, badge }: MainTab): BottomTabNavigationOptions => ({
    tabBarLabel: t(label),
    tabBarAccessibilityLabel: t(label),
    tabBarIcon: ({ focused, color: tint }) => (
      <Icon size={ICON_SIZE} color={tint} strokeWidth={focused ? 2.4 : 1.8} fill={focused ? color.primaryLight : 'none'} />
    ),
    tabBarBadge: badge && badges[badge] > 0 ? formatMaxNumber(badges[badge]) : undefined,
  });

  return (
    <Tab.Navigator
      initialRouteName={getTabNameByIndex(getLastTabIndex())}
      screenListeners={{ state: rememberTab }}
      screenOptions={{
        headerShown: false,
        tabBarHideOnKeyboard: true,
        tabBarStyle: { height: BAR_HEIGHT + bottom, borderTopColor: color.interface[30] },
        tabBarItemStyle: { paddingHorizontal: 0 },
        tabBarActiveTintColor: color.tab.active,
        tabBarInactiveTintColor: color.tab.inactive,
        tabBarLabelStyle: { ...globalStyles.fontWeightDefault, fontSize: FontSizes.xs },
        tabBarBadgeStyle: { fontSize: FontSizes.xs, backgroundColor: color.accents.primary, color: color.text[0] },
      }}
    >
      {tabs.map(tab => (
        <Tab.Screen
          key={tab.name}
          name={tab.name}
          component={tab.screen}
          options={optionsOf(tab)}
          listeners={{
            tabPress: event => {
              const press = presses[tab.name];
              if (!press) return;
              event.preventDefault();
              press();
            },
          }}
        />
      ))}
    </Tab.Navigator>
  );
}
