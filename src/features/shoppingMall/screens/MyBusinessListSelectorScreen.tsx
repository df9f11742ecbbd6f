/*
 * Lists the person's businesses with a search and lets one available business be ticked. A tap
 * only changes local state; the button hands the ticked business to the callback from the route
 * parameters and goes back. The tick starts from the id that the opener passed, and a tap takes
 * precedence over it. Since that id alone is not enough for the callback, applying without a tap
 * looks the business up in the loaded list.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { BusinessSummary } from '@/core/network/answers/shoppingMall';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { EmptyCircle, FilledCircle } from '@/core/ui/controls/boxes';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { SearchType } from '@/core/ui/inputs/searchTypes';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MyKeyboardAvoidingViewWithoutScroll } from '@/core/ui/layout/formBodies';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { MyPrimaryCell } from '@/core/ui/lists/MyPrimaryCell';
import { FontSizes, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError } from '@/core/utils/feedback';
import { includeText } from '@/core/utils/text';
import { useMyBusinessList } from '../hooks/useMyBusinessList';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MY_BUSINESS_LIST_SELECTOR_SCREEN]: {
      /**
       * Gets the whole business, not just its id, and is called only when the choice is applied,
       * not when the person leaves in another way.
       */
      callback?: (business: BusinessSummary) => void;
      /** Ticked when the screen opens. */
      businessIdSelected?: string;
      /**
       * These are left out of the list altogether, unlike unavailable businesses, which stay
       * visible but can't be ticked.
       */
      ignoreBusinessIds?: readonly string[];
    };
  }
}

function Availability({ isAvailable }: { isAvailable: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const text = t(
    isAvailable ? 'title_setting_advertise_business_available' : 'title_setting_advertise_business_not_available',
  );
  const look = isAvailable
    ? { backgroundColor: color.secondaryGreenLight, color: color.text[100] }
    : { backgroundColor: color.interface[30], color: color.text[100] };
  return <MyText style={[styles.badge, look]}>{text.toUpperCase()}</MyText>;
}

interface BusinessRowProps {
  business: BusinessSummary;
  isTicked: boolean;
  onTick: (business: BusinessSummary) => void;
}

function BusinessRow({ business, isTicked, onTick }: BusinessRowProps) {
  const { color } = useTheme();
  // A missing or null value counts as not available.
  const isAvailable = !!business.is_available;
  // False for an available business, which React Native ignores as a style.
  const dimmed = !isAvailable && styles.dimmed;
  // Disabling the row is what keeps an unavailable business from becoming `chosen`; apply relies
  // on this and checks availability only for a business ticked beforehand.
  return (
    <MyTouchableOpacity role="radio" aria-checked={isTicked} disabled={!isAvailable} onPress={() => onTick(business)}>
      <MyPrimaryCell
        avatar={business.avatar}
        title={business.name ?? ''}
        descriptionComponent={<Availability isAvailable={isAvailable} />}
        titleStyle={dimmed}
        avatarStyle={dimmed}
        rightComponent={
          isTicked ? (
            <FilledCircle fill={color.primary} contrast={color.primaryContrast} />
          ) : (
            <EmptyCircle isDisabled={!isAvailable} />
          )
        }
      />
    </MyTouchableOpacity>
  );
}

/** Lets the person choose one of their own businesses. */
export function MyBusinessListSelectorScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.MY_BUSINESS_LIST_SELECTOR_SCREEN);
  const { businessList, error, fetchBusinesses } = useMyBusinessList();
  const [search, setSearch] = useState('');
  // Holds only what was tapped on this screen, so it is undefined until the first tap even if a
  // row is already ticked.
  const [chosen, setChosen] = useState<BusinessSummary>();
  // Opened with "a" and then tapped on "b", this gives "b"; without a tap it stays "a".
  const tickedId = chosen?.id ?? params.businessIdSelected;
  // Stays undefined until the list is known, which keeps loading distinct from a search without
  // results. The search hides rows but doesn't untick: a chosen business that no longer matches
  // can still be applied.
  const shown = businessList?.filter(
    ({ id, name }) => !params.ignoreBusinessIds?.includes(id) && (!search || includeText(name, search)),
  );
  useAnnouncedResults(search, shown?.length);

  function apply() {
    // The business that was ticked before counts as chosen, as soon as the list tells what it is like now.
    const business = chosen ?? businessList?.find(({ id, is_available }) => id === tickedId && is_available);
    // Reached when nothing is ticked, when the list has not loaded yet, or when the business
    // ticked beforehand is gone or no longer available. The screen stays open, so the person can
    // pick another.
    if (!business) return showError(t('invalid_business_selector_empty'));
    // The opener gets the business before this screen closes.
    params.callback?.(business);
    goBack();
  }

  return (
    <TitledScreen title={t('title_business_list_selector')}>
      <MyKeyboardAvoidingViewWithoutScroll>
        <MySearch
          searchType={SearchType.COMPONENT}
          placeholder={t('hint_business_selector_search')}
          onTextChange={setSearch}
        />
        {error === undefined ? (
          <MyPagedList
            data={shown}
            extraData={tickedId}
            renderItem={({ item }) => (
              <BusinessRow business={item} isTicked={item.id === tickedId} onTick={setChosen} />
            )}
          />
        ) : (
          <FailedRequest message={error} onRetry={() => void fetchBusinesses()} />
        )}
        <MyPrimaryBottomButton title={t('btn_business_selector_apply')} onPress={apply} />
      </MyKeyboardAvoidingViewWithoutScroll>
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  dimmed: { opacity: 0.5 },
  badge: {
    alignSelf: 'flex-start',
    marginTop: Spacing.xxs,
    paddingHorizontal: Spacing.xxs,
    paddingBottom: 0,
    borderRadius: RadiusSizes.xs,
    fontSize: FontSizes.xxs,
  },
});
