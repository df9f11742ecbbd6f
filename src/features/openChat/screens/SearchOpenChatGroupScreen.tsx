/*
 * Keeps the three parts of a search in its state and passes them to `PopularOpenChatList` on each
 * render. The search field sets the keyword, the row of topics the topic, and the country button
 * the countries. The last two controls appear only with a keyword, though their values are passed
 * on without one. The filter button leads to the account's settings, which aren't part of this
 * state.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SupportedCountries } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { CountryCodes } from '@/features/addresses/functions/countryList';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { TitleButton } from '@/features/groups/components/TabTitle';
import { GroupTopicList } from '../components/GroupTopicList';
import { PopularOpenChatList } from '../components/PopularOpenChatList';
import type { GroupTopicType } from '../constants/groupTopicType';
import { chooseCountries } from '../data/openChatRoutes';
import { getCountriesLabel } from '../functions/getCountriesLabel';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** `textSearch` is ignored: the field starts empty. */
    [ScreenConstant.SEARCH_OPEN_CHAT_GROUP_SCREEN]: { topicSearch?: GroupTopicType; textSearch?: string };
  }
}

/** Finds open chats by keyword, topic and country. */
export function SearchOpenChatGroupScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { topicSearch } = useRouteParams(ScreenConstant.SEARCH_OPEN_CHAT_GROUP_SCREEN);
  // Emptying the field hides the filters but doesn't reset them: a topic chosen for one keyword
  // still applies to the next.
  const [keyword, setKeyword] = useState('');
  // The route gives just the starting value, so a later change of the parameter doesn't reach the
  // state. With a topic from the route, there is something to search for before a letter is typed.
  const [topic, setTopic] = useState(topicSearch);
  // Starts with all supported countries, for which `getCountriesLabel` returns the label for all.
  // A single country shows its name, and a number between one and all shows the count. An empty
  // choice also reads as all. The button passes the current choice along with the setter, so that
  // choosing can begin from it.
  const [countries, setCountries] = useState<CountryCodes>(SupportedCountries);
  // Refreshes the stored setting that decides whether a search carries the device's position.
  useProfile();

  // The `search` object is new on each render. `usePopularOpenChat` therefore watches the keyword,
  // the topic and the joined country codes, so that a render alone doesn't start its list over. A
  // new part of the search has to be added to that list of watched values as well.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <View style={styles.top}>
        <TitleButton Icon={X} label={t('label_app_back')} onPress={goBack} />
        <MySearch autoFocus placeholder={t('hint_combine_search')} onTextChange={setKeyword} style={styles.field} />
      </View>
      {keyword !== '' && (
        <View style={styles.filters}>
          <View style={styles.results}>
            <MyTextBold numberOfLines={1} style={styles.title}>
              {t('title_chat_search_header_search_result')}
            </MyTextBold>
            <MyTouchableOpacity onPress={() => chooseCountries(countries, setCountries)} style={styles.countries}>
              <MyTextSm autolink={false}>
                {getCountriesLabel(countries, t('title_open_chat_filter_all_country'))}
              </MyTextSm>
              <ChevronDown size={normalize(16)} color={color.text[60]} />
            </MyTouchableOpacity>
            <TitleButton
              Icon={SlidersHorizontal}
              label={t('title_filter_search')}
              onPress={() => navigate(ScreenConstant.SEARCH_OPEN_CHAT_FILTER_SCREEN)}
            />
          </View>
          <GroupTopicList isHorizontal selected={topic} onSelected={setTopic} />
        </View>
      )}
      <PopularOpenChatList search={{ keyword, topic, countries }} />
    </MySafeAreaView>
  );
}

/**
 * `title` takes the width that is left over, which pushes the countries and the filter button to
 * the end of the row; with its single line, a long translation is cut instead of pushing them out.
 */
const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'center', paddingStart: Spacing.xs },
  field: { flex: 1, marginStart: Spacing.xxs },
  filters: { paddingBottom: Spacing.xs },
  results: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: Spacing.md,
    paddingEnd: Spacing.xs,
    marginBottom: Spacing.xxs,
  },
  title: { flex: 1 },
  countries: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxxs, padding: Spacing.xs },
});
