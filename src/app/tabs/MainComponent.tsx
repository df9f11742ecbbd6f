/*
 * Draws the bottom tab bar and decides what a press on a tab does. One list describes the tabs;
 * each entry is turned into a screen, its options and a press listener. The badge counts are read
 * once per render and go both to the background work and to the icons. The open tab's index is
 * stored on each change and picks the first tab at the next mount.
 */
import { createBottomTabNavigator, type BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import type { EventArg, NavigationState } from '@react-navigation/native';
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import Map from 'lucide-react-native/icons/map';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import UsersRound from 'lucide-react-native/icons/users-round';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getTabNameByIndex, navigate } from '@/core/navigation/navigation';
import type { RouteName } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getLastTabIndex, saveLastTabIndex } from '@/core/storage/settings';
import { globalStyles } from '@/core/ui/globalStyles';
import { FontSizes, normalize } from '@/core/ui/sizes';
import type { Palette } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatMaxNumber } from '@/core/utils/number';
import { useMainBadge, type Badges } from '@/features/chat/hooks/useMainBadge';
import { screenOf } from '../routes/screenOf';
import { forOnePerson } from './forOnePerson';
import { useFriendsTabPress } from './useFriendsTabPress';
import { useMainWork } from './useMainWork';

const Tab = createBottomTabNavigator();

const ICON_SIZE = normalize(22);
const ICON_HEIGHT = normalize(28);
/**
 * Used as a top margin, and only while a badge is showing, so a flat icon sits at its normal
 * height otherwise.
 */
const BELOW_BADGE = normalize(18);
const LABEL_HEIGHT = normalize(18);
/** The longest label of all languages stays clear of the screen's edge. */
const LABEL_SIZE = normalize(11);
/** The tab bar's built-in padding around icon and label. */
const PADDING = 5;
/**
 * Set explicitly, because the bar's height must fit the icon and label sizes above. If normalize
 * left the numbers as they are, this would be 28 + 18 + 2 * 5 = 56. The bottom safe area isn't
 * included; the navigator's style adds it.
 */
const BAR_HEIGHT = ICON_HEIGHT + LABEL_HEIGHT + 2 * PADDING;

/**
 * One entry of the tab bar. The name is both the route and the key under which a special press
 * action is looked up.
 */
interface MainTab {
  name: RouteName;
  label: TextKey;
  Icon: typeof Map;
  /**
   * Names the field of Badges that holds this tab's count. Tabs without it never show a badge.
   */
  badge?: 'friendBadge' | 'messageBadge' | 'notificationBadge';
  /** So low that a badge would cover a part of it: it then moves below the badge. */
  isFlat?: boolean;
}

/**
 * The order matters beyond the layout: the navigator's state counts tabs by their position here,
 * and that index is what gets stored. Moving an entry changes which tab an already stored index
 * means.
 */
const tabs: MainTab[] = [
  {
    name: ScreenConstant.FRIEND_SEARCH_SCREEN,
    label: 'menu_bottom_tab_contact',
    Icon: UsersRound,
    badge: 'friendBadge',
  },
  {
    name: ScreenConstant.CHAT_TAB_SCREEN,
    label: 'menu_bottom_tab_message',
    Icon: MessageCircle,
    badge: 'messageBadge',
  },
  { name: ScreenConstant.MAP_NEAR_BY_SCREEN, label: 'menu_bottom_tab_map', Icon: Map },
  {
    name: ScreenConstant.OPEN_CHAT_TAB_SCREEN,
    label: 'title_folder_open_chat',
    Icon: MessagesSquare,
  },
  {
    name: ScreenConstant.MORE_SCREEN,
    label: 'menu_bottom_tab_more',
    Icon: Ellipsis,
    badge: 'notificationBadge',
    isFlat: true,
  },
];

/** The active tab's icon matches the app's illustrations: a dark outline filled with the brand colour. */
function TabIcon({ Icon, isOpen }: { Icon: typeof Map; isOpen: boolean }) {
  const { color } = useTheme();
  if (isOpen) return <Icon size={ICON_SIZE} color={color.text[100]} fill={color.primary} strokeWidth={2} />;
  return <Icon size={ICON_SIZE} color={color.tab.inactive} strokeWidth={1.8} />;
}

/** The library limits a badge to the icon's width, which is too narrow for three characters. */
const wideBadge = { minWidth: 3 * FontSizes.xs, end: -1.5 * FontSizes.xs };

/**
 * Depends on the language, the counts and the palette, so it is called again for every tab on each
 * render of the main component.
 */
function optionsOf(
  { label, Icon, badge, isFlat }: MainTab,
  t: Translate,
  badges: Badges,
  color: Palette,
): BottomTabNavigationOptions {
  // Undefined hides the badge, so a count of 0 shows nothing instead of a zero. The same value
  // decides below whether a flat icon moves down and whether the badge needs the wide style: a
  // text of three characters does, one of two doesn't.
  const count = badge && badges[badge] > 0 ? formatMaxNumber(badges[badge]) : undefined;
  return {
    tabBarLabel: t(label),
    // The margin goes on a wrapper, so TabIcon needs to know nothing of badges.
    tabBarIcon: ({ focused }) => (
      <View style={isFlat && count ? { marginTop: BELOW_BADGE } : undefined}>
        <TabIcon Icon={Icon} isOpen={focused} />
      </View>
    ),
    tabBarBadge: count,
    tabBarBadgeStyle: {
      ...globalStyles.defaultFontFamily,
      fontSize: FontSizes.xs,
      backgroundColor: color.accents.primary,
      color: color.text[0],
      ...(count && count.length > 2 ? wideBadge : {}),
    },
  };
}

/**
 * Listens to the navigator's state event, which can also fire when the index is the same, for
 * example when only a route's params change. Comparing first avoids a needless write to storage.
 */
function rememberTab({ data }: EventArg<'state', false, { state: NavigationState }>) {
  const { index } = data.state;
  if (index !== getLastTabIndex()) saveLastTabIndex(index);
}

/** The main screen's body: the five tabs and the app-wide background work. */
export function MainComponent() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { bottom } = useSafeAreaInsets();
  // Read here and not in each tab, so that useMainWork and the icons work with the same counts.
  const badges = useMainBadge();
  const pressFriendsTab = useFriendsTabPress();
  useMainWork(badges);

  // Actions that replace the navigator's own reaction to a press. An action listed here has to
  // open the tab itself, now or later, because the listener below cancels the default switch.
  const presses: Partial<Record<RouteName, () => void>> = {
    [ScreenConstant.FRIEND_SEARCH_SCREEN]: pressFriendsTab,
    // Goes through the app's navigate function in place of the navigator's built-in tab switch.
    [ScreenConstant.MAP_NEAR_BY_SCREEN]: () => navigate(ScreenConstant.MAP_NEAR_BY_SCREEN),
  };

  return (
    <Tab.Navigator
      initialRouteName={getTabNameByIndex(getLastTabIndex())}
      // The back button leaves the app from every tab.
      backBehavior="none"
      screenLayout={forOnePerson}
      screenListeners={{ state: rememberTab }}
      screenOptions={{
        headerShown: false,
        tabBarHideOnKeyboard: true,
        tabBarStyle: { height: BAR_HEIGHT + bottom, borderTopColor: color.interface[30] },
        tabBarLabelPosition: 'below-icon',
        tabBarIconStyle: { height: ICON_HEIGHT },
        tabBarActiveTintColor: color.tab.active,
        tabBarInactiveTintColor: color.tab.inactive,
        // Labels may use the whole width of their tab: in some languages they need it.
        tabBarLabelStyle: {
          ...globalStyles.fontWeightDefault,
          fontSize: LABEL_SIZE,
          lineHeight: LABEL_HEIGHT,
          marginHorizontal: -PADDING,
          maxWidth: '120%',
        },
      }}
    >
      {tabs.map(tab => (
        <Tab.Screen
          key={tab.name}
          name={tab.name}
          getComponent={() => screenOf(tab.name)}
          options={optionsOf(tab, t, badges, color)}
          listeners={{
            // Tabs without an action return before preventDefault, so the navigator switches to
            // them as usual. For the others the switch is cancelled first: otherwise the friends
            // tab would open behind its question about contacts, before the user has answered.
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
