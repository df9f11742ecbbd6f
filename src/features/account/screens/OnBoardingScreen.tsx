/*
 * Shows the introductory pages side by side, with dots and buttons below. The list decides which
 * page is current: a swipe or the next button scrolls it, and onViewableItemsChanged then writes
 * the index to a shared value, which the dots and buttons get, and to the route's params, where a
 * new mount starts. Skipping and starting both lead on to the permission screen.
 */
import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { FlatList, ViewToken } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { replaceWith } from '@/core/navigation/navigation';
import type { OwnNavigation } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyRow, MySafeAreaView } from '@/core/ui/layout/containers';
import { MyFlatList } from '@/core/ui/lists/MyFlatList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useConst } from '@/core/utils/hooks/useConst';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { ChangeLanguageComponent } from '../components/ChangeLanguageComponent';
import { FontSizeButton } from '../components/FramedButton';
import { ExpandingDot, NextButton, SkipButton, StartButton } from '../components/onBoardingControls';
import { OnBoardingPage } from '../components/OnBoardingPage';
import { onBoardingData, type OnBoardingPageData } from '../constants/onBoardingPages';

/**
 * A page counts as visible once it covers half of the list, so the index changes about midway
 * through a swipe. FlatList doesn't support changing this config later, and a constant outside the
 * component can't change.
 */
const viewabilityConfig = { viewAreaCoveragePercentThreshold: 50 };
/**
 * The image serves as the key, so no two pages may share one; React needs distinct keys to tell
 * the items apart.
 */
const keyOf = ({ image }: OnBoardingPageData) => image;
/**
 * Being outside the component, it stays the same function from render to render, and the list sees
 * no new renderItem.
 */
const drawPage = ({ item }: { item: OnBoardingPageData }) => <OnBoardingPage item={item} />;

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ON_BOARDING]: { page?: number };
  }
}

/** The first thing that anybody sees: what the app is good for. */
export function OnBoardingScreen() {
  const { color } = useTheme();
  // Each page is taken to be exactly this wide in getItemLayout: at a width of 400, page 2 starts
  // at 800. Knowing this, the list can open at initialScrollIndex and scroll to a page that it
  // hasn't drawn yet.
  const { width } = useWindowInfo();
  // The bar adds this inset to both its height and its padding, as the safe area's own bottom
  // padding is set to 0. The room for the controls thus stays the same with any inset.
  const { bottom } = useSafeAreaInsets();
  const navigation = useNavigation<OwnNavigation<typeof ScreenConstant.ON_BOARDING>>();
  // A new language draws the screen anew, and it goes on where it was.
  const { page = 0 } = useRouteParams(ScreenConstant.ON_BOARDING);
  // Starts at the page from the params, as initialScrollIndex does, so that dots and list agree
  // from the beginning.
  const scrollValue = useSharedValue(page);
  const pager = useRef<FlatList<OnBoardingPageData>>(null);

  // The list takes this once and for all.
  const onViewableItemsChanged = useConst(() => ({ viewableItems }: { viewableItems: ViewToken[] }) => {
    // When two pages are visible enough at once, the first one counts. With no visible item or no
    // index the handler stops below, and the last known page stays.
    const index = viewableItems[0]?.index;
    if (typeof index !== 'number') return;
    scrollValue.set(index);
    // The shared value is lost when the screen is mounted anew; the route's params are what brings
    // the page back.
    navigation.setParams({ page: index });
  });

  const onSkip = () => navigation.dispatch(replaceWith(ScreenConstant.PERMISSION));
  // The limit matters because scrollToIndex throws beyond the end. With 4 pages, page 2 gives
  // min(3, 3) = 3, and page 3 gives min(4, 3) = 3 again. The shared value isn't set here; it
  // follows when the new page comes into view.
  const gotoNextPage = () =>
    pager.current?.scrollToIndex({ index: Math.min(scrollValue.get() + 1, onBoardingData.length - 1), animated: true });

  return (
    <MySafeAreaView style={{ backgroundColor: color.primary, paddingBottom: 0 }}>
      <MyRow style={styles.header}>
        <FontSizeButton />
        <ChangeLanguageComponent />
      </MyRow>
      <MyFlatList
        ref={pager}
        // So that the arrow keys can turn the pages.
        tabIndex={0}
        horizontal
        pagingEnabled
        bounces={false}
        decelerationRate="normal"
        showsHorizontalScrollIndicator={false}
        data={onBoardingData}
        keyExtractor={keyOf}
        renderItem={drawPage}
        getItemLayout={(_, index) => ({ length: width, offset: width * index, index })}
        initialScrollIndex={page}
        viewabilityConfig={viewabilityConfig}
        onViewableItemsChanged={onViewableItemsChanged}
        style={styles.pager}
      />
      <View style={{ height: normalize(60) + bottom, paddingBottom: bottom + normalize(12) }}>
        <View style={styles.bar}>
          <ExpandingDot scrollValue={scrollValue} dotCount={onBoardingData.length} />
          <SkipButton onPress={onSkip} scrollValue={scrollValue} />
          <NextButton onPress={gotoNextPage} scrollValue={scrollValue} />
          <StartButton onPress={onSkip} scrollValue={scrollValue} />
        </View>
      </View>
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  header: { justifyContent: 'flex-end', gap: Spacing.sm, padding: Spacing.md },
  pager: { flex: 1, marginTop: normalize(20) },
  bar: { flex: 1 },
});
