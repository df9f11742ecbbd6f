import { useEffect, useRef, useState } from 'react';
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { Provider } from 'react-redux';
import type { ProductModel } from '@/core/network/answers/products';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal, registerModals } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { fetchBusinessCategoriesSuccess } from '@/features/shops/business/data/businessSlice';
import { MyBusinessRateItem, PointItemType, PointItemView } from '@/features/shops/storefront/components/bookingParts';
import {
  ApplyButton,
  FilterHeader,
  FilterSearchTypeBar,
  getFilterSearchData,
  type FilterSearchTypeBarHandle,
} from '@/features/shops/storefront/components/filterScreenParts';
import { HomeHeader } from '@/features/shops/storefront/components/HomeHeader';
import { CategoryFilterSearchModal } from '@/features/shops/storefront/components/listFilters';
import { MyBusinessItem } from '@/features/shops/storefront/components/MyBusinessItem';
import { MyDistrictSelection } from '@/features/shops/storefront/components/MyDistrictSelection';
import { NewFeedItem } from '@/features/shops/storefront/components/NewFeedItem';
import {
  DescView,
  MyProductAddress,
  MyProductDescription,
  MyProductFavorite,
  MyProductName,
  MyProductOpenTime,
  MyProductRate,
} from '@/features/shops/storefront/components/productParts';
import { MyRatingView } from '@/features/shops/storefront/components/reviewParts';
import { FilterSearchType } from '@/features/shops/storefront/constants/filterSearch';
import { getDesFilterItem, type FilterSearchOption } from '@/features/shops/storefront/functions/filterSearch';
import type { ReviewItem } from '@/features/shops/storefront/functions/reviews';
import { createAppStore } from '../store';
import { Example, tell } from './Example';

const { store } = createAppStore();
const categories = [
  { type: '001', name: 'Coffee and cakes' },
  { type: '002', name: 'Restaurants' },
  { type: '999', name: 'Other' },
];
store.dispatch(fetchBusinessCategoriesSuccess(categories));

/** Modals are rendered outside the section, where there is no store. */
const modals = {
  [ModalName.CATEGORY_FILTER_SEARCH]: (props: ComponentProps<typeof CategoryFilterSearchModal>) => (
    <Provider store={store}>
      <CategoryFilterSearchModal {...props} />
    </Provider>
  ),
};

const address = { short_address: 'Brunswick', display_address: '214 Sydney Road, Brunswick VIC 3056' };
const bakery = {
  id: 'shop-okafor-bakery',
  name: 'Okafor’s Bakery',
  avatar: 'shop-bread.svg',
  business_areas: ['001'],
  address,
  reviews: { avg_star: 4.25, total: 12 },
};
const table: ProductModel = {
  id: 'table',
  name: ' Table by the window ',
  description: 'Seats four. The cat comes with it.',
  is_new: true,
  info: { open_time: { start_time: '08:00', end_time: '17:00' } },
};
const firstReview: ReviewItem = {
  id: 'review',
  user: { id: 'emma', name: 'Emma Clarke', avatar: 'emma.svg' },
  business: { ...bakery, avatar: getPhotoUrl(bakery.avatar) },
  product: { name: 'Table by the window', avatar: 'cake.svg' },
  star_number: 4.5,
  message: 'The sourdough sells out by nine. Come early, or make friends with Daniel.',
  images: ['cake.svg', 'market.svg', 'latte.svg'].map(url => ({ url, file_type: 'photo' })),
  reply_message: 'We will bake two more on Saturdays.',
  like_data: { like: 2, include_my_like: false },
  created_at: new Date().toISOString(),
};

const ALL = { type: FilterSearchType.FILTER, title: 'Filters' };

/** A search that keeps what its filters report. */
function Filters() {
  const [option, setOption] = useState<FilterSearchOption>({});
  const bar = useRef<FilterSearchTypeBarHandle>(null);
  const change = (changed: FilterSearchOption) => {
    setOption({ ...option, ...changed });
    bar.current?.setOptionSearch({ ...option, ...changed });
  };
  const openers = {
    [FilterSearchType.FILTER]: () => tell(option),
    [FilterSearchType.AREA]: () =>
      openModal(ModalName.AREA_FILTER_SEARCH, {
        data: option.districts,
        onApply: districts => change({ districts }),
      }),
    [FilterSearchType.CATEGORY]: () =>
      openModal(ModalName.CATEGORY_FILTER_SEARCH, {
        data: option.business_areas,
        onApply: business_areas => change({ business_areas }),
      }),
    [FilterSearchType.STAR]: () =>
      openModal(ModalName.REVIEW_STAR_FILTER_SEARCH, {
        data: option.number_of_stars,
        onApply: number_of_stars => change({ number_of_stars }),
      }),
    [FilterSearchType.TIME]: () =>
      openModal(ModalName.TIME_FILTER_SEARCH, {
        data: option.time_areas,
        onApply: time_areas => change({ time_areas }),
      }),
  };
  return (
    <>
      <FilterSearchTypeBar ref={bar} data={[ALL, ...getFilterSearchData()]} onPress={type => openers[type]()} />
      <View style={{ paddingHorizontal: Spacing.md }}>
        {getFilterSearchData().map(({ type, title }) => (
          <FilterHeader key={type} title={title} value={getDesFilterItem(type, option, categories)} />
        ))}
      </View>
      <ApplyButton title="Show shops" onPress={() => tell(option)} />
    </>
  );
}

function Home() {
  const scrollValue = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollValue.set(contentOffset.y), [scrollValue]);
  return (
    <View style={{ height: normalize(300), overflow: 'hidden' }}>
      <HomeHeader scrollValue={scrollValue} country="AU" />
      <Animated.ScrollView scrollEventThrottle={16} onScroll={onScroll}>
        <View style={{ height: normalize(700) }} />
      </Animated.ScrollView>
    </View>
  );
}

function Feed() {
  const [review, setReview] = useState(firstReview);
  useEmitter('ACTION_POST_FEED', ({ item }) => setReview(item));
  return <NewFeedItem item={review} />;
}

/** What customers see of shops. They are parts of the shops' own screens. */
export function StorefrontSection() {
  useEffect(() => registerModals(modals), []);
  return (
    <Provider store={store}>
      <Example name="Filters of a search">
        <Filters />
      </Example>
      <Example name="One district">
        <View style={{ height: normalize(220) }}>
          <MyDistrictSelection
            onSelected={(province, districts) =>
              tell(
                province?.en,
                districts?.map(({ en }) => en),
              )
            }
          />
        </View>
      </Example>
      <Example name="Head of the home page">
        <Home />
      </Example>
      <Example name="A business and a product">
        <View style={{ gap: Spacing.xs, paddingHorizontal: Spacing.md }}>
          <MyBusinessItem item={{ ...bakery, distance: 1.2 }} area="Bakery" onPress={() => tell(bakery.id)} />
          <MyProductName isShowNew item={table} />
          <MyProductRate reviews={bakery.reviews} />
          <MyProductDescription item={table} />
          <MyProductOpenTime item={table} />
          <MyProductAddress isShowIcon address={address} distance={1.2} />
          <DescView />
          <View style={{ alignSelf: 'flex-start', padding: Spacing.xs, backgroundColor: '#858585' }}>
            <MyProductFavorite item={table} />
          </View>
        </View>
      </Example>
      <Example name="A review in the feed">
        <Feed />
      </Example>
      <Example name="A review with its product">
        <MyRatingView item={firstReview} onPress={() => tell('review')} style={{ paddingHorizontal: Spacing.md }} />
      </Example>
      <Example name="Points and bookings">
        <PointItemView item={{ ...bakery, accumulated_points: 1200 }} />
        <PointItemView item={bakery} type={PointItemType.TEM} />
        <MyBusinessRateItem item={{ business: bakery, paid_at: '2026-03-14T12:30:00Z' }} />
      </Example>
    </Provider>
  );
}
