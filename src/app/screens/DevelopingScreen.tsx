/*
 * Renders one placeholder page for whichever route it is opened under, taking everything that
 * varies from the current route's name. The name picks a translated title from a small table or,
 * failing that, is turned into readable words, and it also decides how the header looks. The
 * component takes no props and keeps no state of its own.
 */
import { useRoute } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { mainTabs, ScreenConstant, type ScreenName } from '@/core/navigation/screenConstant';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyContainerCenter, MySafeAreaView } from '@/core/ui/layout/containers';
import { Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { RepairPicture } from '../pictures/MaintenancePictures';

/** The titles of unbuilt screens, matching the labels of the buttons that open them. */
const titles: Partial<Record<ScreenName, TextKey>> = {
  [ScreenConstant.MAP_NEAR_BY_SCREEN]: 'menu_bottom_tab_map',
  [ScreenConstant.OPEN_CHAT_TAB_SCREEN]: 'title_folder_open_chat',
  [ScreenConstant.TOVIK_ORDER_HISTORY_SCREEN]: 'title_more_feature_shopping',
  [ScreenConstant.SEARCH_FRIEND_SCREEN]: 'title_add_friend',
};

/** "MAP_POST_DETAIL_SCREEN" is shown as "Map post detail". */
function wordsOf(routeName: string) {
  // Goes back from the route's value to its key in `ScreenConstant`, since the words are taken
  // from the key. A name that matches no value is used as it is.
  const key = Object.entries(ScreenConstant).find(([, name]) => name === routeName)?.[0] ?? routeName;
  // Only a `_SCREEN` at the very end is dropped. SEARCH_FRIEND_SCREEN, if it had no title, would
  // become "search friend" here and "Search friend" below.
  const words = key
    .replace(/_SCREEN$/, '')
    .replaceAll('_', ' ')
    .toLowerCase();
  return words.charAt(0).toUpperCase() + words.slice(1);
}

/** Stands in for the screens of features that aren't built yet. */
export function DevelopingScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const name = useRoute().name as ScreenName;
  const title = titles[name];
  // Tabs hide the header's left component and title icon, while other screens show both.
  const isTab = mainTabs.includes(name);
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={title ? t(title) : wordsOf(name)} hideLeftComponent={isTab} showTitleIcon={!isTab} />
      <MyContainerCenter style={styles.body}>
        <RepairPicture />
        <MyText style={[styles.text, { color: color.text[60] }]}>{t('msg_app_feature_developing')}</MyText>
      </MyContainerCenter>
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  body: { padding: Spacing.xsl, gap: Spacing.md },
  text: { textAlign: 'center' },
});
