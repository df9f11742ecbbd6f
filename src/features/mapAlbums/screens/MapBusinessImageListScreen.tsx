/*
 * Shows a business with a button for adding pictures, and below it the pictures posted there. The
 * screen reads the business from the route and mounts BusinessImages, which loads by the business
 * id. Its hook supplies the pictures so far, the number still to come and the two ways to ask for
 * more, and the rest of the component decides when to ask and what to show without pictures.
 */
import ImagePlus from 'lucide-react-native/icons/image-plus';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { BusinessModel } from '@/core/network/answers/business';
import type { MapPostBusiness } from '@/core/network/answers/map';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { DEFAULT_PAGE_COUNT } from '@/core/utils/globalVariable';
import { MapImageList } from '@/features/map/components/MapImageList';
import { createMapAlbum } from '@/features/map/data/createMapAlbum';
import { useFetchBusinessImages } from '@/features/map/hooks/useFetchBusinessImages';
import { MapBusinessHeader } from '@/features/mapPosts/components/MapBusinessHeader';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_BUSINESS_IMAGE_LIST_SCREEN]: { business: BusinessModel & MapPostBusiness };
  }
}

/**
 * Leaves the pictures without a mark. Defined out here, it is the same function on every render of
 * the list.
 */
const NO_OVERLAY = () => null;

function BusinessImages({ business }: { business: BusinessModel & MapPostBusiness }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { imageList, error, remainingTotal, onRefresh, onViewMore } = useFetchBusinessImages(business.id);
  const refresh = () => void onRefresh();
  // Both the end of the list and the effect below call this, so the check on remainingTotal stops
  // requests from either once everything is loaded.
  const loadMore = () => remainingTotal > 0 && void onViewMore();
  // The first rows are few, for a panel on the map, and don't fill this screen. A refresh starts with them again.
  const count = imageList?.length;
  // Lets the effect use the newest loadMore without depending on it. As loadMore is created on
  // every render, listing it would run the effect each time.
  const fillScreen = useEffectEvent(loadMore);
  // Runs when the number of pictures changes, and asks again while there are too few. If
  // DEFAULT_PAGE_COUNT were 20, 6 pictures would ask for more and 26 wouldn't. A load that adds
  // nothing leaves count as it is, so the effect doesn't repeat itself.
  useEffect(() => {
    if (count !== undefined && count < DEFAULT_PAGE_COUNT) fillScreen();
  }, [count]);

  // Stands in for the list when it has no pictures. A list that is loaded but empty shows the
  // empty view; without a list, a missing error means that the load is still running.
  const instead = () => {
    if (imageList) return <EmptyScreen type={EmptyScreenType.IMAGES} />;
    return error === undefined ? <HomeLoading /> : <FailedRequest message={error} onRetry={refresh} />;
  };
  return (
    <>
      <View style={styles.top}>
        <MapBusinessHeader business={business} style={styles.business} />
        <MyTouchableOpacity
          accessibilityRole="button"
          style={[styles.add, { backgroundColor: color.primaryLight }]}
          onPress={() => createMapAlbum({ business })}
        >
          <ImagePlus size={normalize(18)} color={color.primary} />
          <MyTextMediumSm style={{ color: color.primary }}>{t('btn_business_image_list_add')}</MyTextMediumSm>
        </MyTouchableOpacity>
      </View>
      {imageList?.length ? (
        <MapImageList images={imageList} renderOtherViewItem={NO_OVERLAY} onRefresh={refresh} onEndReached={loadMore} />
      ) : (
        instead()
      )}
    </>
  );
}

/** The pictures that were posted at a business. */
export function MapBusinessImageListScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.MAP_BUSINESS_IMAGE_LIST_SCREEN, 'business');
  // The header stays even without params. BusinessImages is a component of its own because its
  // hook needs a business id from the first render.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_business_image_list')} />
      {params && <BusinessImages business={params.business} />}
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'center', paddingEnd: Spacing.md },
  business: { flex: 1, borderBottomWidth: 0 },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    height: normalize(36),
    paddingHorizontal: Spacing.sm,
    borderRadius: normalize(18),
  },
});
