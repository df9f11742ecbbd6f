/*
 * Draws the open chat page: the joined rooms and the filter controls form the header of the
 * popular list, so they scroll with it. The chosen topic and countries are state of
 * PagerViewOpenChat. The controls in the header write that state, and it goes down to
 * PopularOpenChatList as one search object, so a new choice leads to a new search. The body is
 * used both as a page inside another screen and, wrapped in a safe area, as a screen of its own.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Search from 'lucide-react-native/icons/search';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SupportedCountries } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider, MyVerticalDivider } from '@/core/ui/layout/dividers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { CountryCodes } from '@/features/addresses/functions/countryList';
import { TabTitle, TitleButton } from '@/features/groups/components/TabTitle';
import { GroupTopicType } from '../constants/groupTopicType';
import { chooseCountries } from '../data/openChatRoutes';
import { getCountriesLabel } from '../functions/getCountriesLabel';
import { GroupTopicList } from './GroupTopicList';
import { MyOpenChats } from './MyOpenChats';
import { PopularOpenChatList } from './PopularOpenChatList';

/**
 * Merges this screen's entry into the shared route parameter map. It exists for the type checker
 * only; what makes the route open the screen is its entry in feature.ts.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.OPEN_CHAT_TAB_SCREEN]: NoParams;
  }
}

/**
 * The navigation is handed to the login gate as a function, so it is the gate that runs it.
 * Calling navigate here directly would skip the gate, as the plain search below does.
 */
const openFilter = () => requireLoginAndRun(() => navigate(ScreenConstant.SEARCH_OPEN_CHAT_FILTER_SCREEN));
const openSearch = () => navigate(ScreenConstant.SEARCH_OPEN_CHAT_GROUP_SCREEN);

/** The person's open chats above the popular ones. It is also a page of the chat tab. */
export function PagerViewOpenChat() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // ALL is a filter value and not a missing one. The request leaves the topic out for it, while
  // PopularOpenChatList still counts it as a chosen topic and can therefore show its empty state.
  const [topic, setTopic] = useState<GroupTopicType>(GroupTopicType.ALL);
  // Starts as the full list of supported countries and is replaced as a whole: setCountries itself
  // is the callback that the country screen gets.
  const [countries, setCountries] = useState<CountryCodes>(SupportedCountries);

  // An element and not a component defined in here. A component function created during render
  // would be a new type to React each time, so MyOpenChats and the topic list would be unmounted
  // and lose their state on every change of topic.
  const header = (
    <>
      <MyOpenChats />
      <MyDivider type={8} />
      <View style={styles.popular}>
        <MyTextBold numberOfLines={1} style={globalStyles.fill}>
          {t('title_open_chat_popular_topic')}
        </MyTextBold>
        <MyTouchableOpacity
          onPress={() => chooseCountries(countries, setCountries)}
          style={[styles.countries, { backgroundColor: color.interface[20] }]}
        >
          <MyTextSm autolink={false} numberOfLines={1} style={styles.countriesText}>
            {getCountriesLabel(countries, `🌍 ${t('title_open_chat_all_topic')}`)}
          </MyTextSm>
          <ChevronDown size={normalize(16)} color={color.text[60]} />
        </MyTouchableOpacity>
        <TitleButton Icon={SlidersHorizontal} label={t('title_filter_search')} onPress={openFilter} />
      </View>
      <View style={styles.topics}>
        <TitleButton Icon={Search} label={t('title_app_search')} onPress={openSearch} />
        <MyVerticalDivider isDark style={styles.divider} />
        <View style={globalStyles.fill}>
          <GroupTopicList isHorizontal selected={topic} onSelected={setTopic} />
        </View>
      </View>
    </>
  );

  // The search object is a new one in each render, even when the topic and the countries are the
  // same. Its identity says nothing about whether the search has changed; only its fields do.
  return (
    <View style={globalStyles.fill}>
      <TabTitle title={t('title_folder_open_chat')} />
      <PopularOpenChatList search={{ keyword: '', topic, countries }} header={header} hasDividers />
    </View>
  );
}

/** The same page as a main tab. */
export function OpenChatTabScreen() {
  const { color } = useTheme();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary, paddingBottom: 0 }}>
      <PagerViewOpenChat />
    </MySafeAreaView>
  );
}

/**
 * The countries chip has a radius of half its height, 15 to 30, which makes its ends round, so
 * change both together. Its maxWidth and the flexShrink of its text belong together too: a long
 * label is cut to fit, and the chevron keeps its place.
 */
const styles = StyleSheet.create({
  popular: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    paddingStart: Spacing.md,
    paddingEnd: Spacing.xs,
    paddingTop: Spacing.xs,
  },
  countries: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxxs,
    maxWidth: normalize(130),
    height: normalize(30),
    paddingStart: Spacing.xsm,
    paddingEnd: Spacing.xls,
    borderRadius: normalize(15),
  },
  countriesText: { flexShrink: 1 },
  topics: { flexDirection: 'row', alignItems: 'center', paddingStart: Spacing.xs, paddingVertical: Spacing.xxs },
  divider: { height: normalize(24), marginStart: Spacing.xxs },
});
