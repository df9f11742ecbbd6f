/*
 * Builds the panel of a business: a header to add pictures or leave, the grid of pictures posted
 * there, and the business's details. The grid needs only a business id and can be used without the
 * panel. Its list comes from a hook, and the events of posts that are created, changed or deleted
 * are passed to that same hook, so there is one owner of what is shown.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import ImagePlus from 'lucide-react-native/icons/image-plus';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { NearbyBusiness } from '@/core/network/answers/nearby';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { createMapAlbum } from '../../data/createMapAlbum';
import { useFetchBusinessImages } from '../../hooks/useFetchBusinessImages';
import { ImageLikeView } from '../ImageLikeView';
import { MapImageList } from '../MapImageList';
import { GridArea } from './GridArea';
import { MapBusinessView } from './MapBusinessView';
import { CardButton, CloseButton, MapCard } from './MapCard';

/** The pictures that were posted at a business. They follow posts that change while they are shown. */
export function MapBusinessImagesComponents({ businessId }: { businessId: string }) {
  const { imageList, remainingTotal, onRefresh, onViewMore, onAddImageFile } = useFetchBusinessImages(businessId);

  useEmitter(EmitEventConstant.MAP_POST_CREATE_UPDATE, ({ post }) => {
    // The event is sent for posts anywhere, so the business is compared first. A post without an
    // id or files is passed over.
    if (post.id && post.files && post.business_id === businessId) onAddImageFile(post.id, post.files);
  });
  // Only the id is handed on, as a deleted post has no files to give. The business isn't compared
  // here, so the hook may get the id of a post that it doesn't hold.
  useEmitter(EmitEventConstant.MAP_POST_DELETED, ({ postId }) => postId && onAddImageFile(postId));

  // This covers a list that isn't there yet as well as an empty one. It stands after the
  // listeners, so the first post at a business still reaches the hook while no grid is shown.
  if (!imageList?.length) return null;
  // The grid's height follows its rows up to `maxHeight`. For example, 7 pictures in a width of
  // 360 make 3 rows of 120, so 360 in all, which a limit of 330 would cut, leaving the rest to
  // scrolling.
  return (
    <GridArea
      count={imageList.length}
      hasFooter={remainingTotal > 0}
      maxHeight={Math.min(SCREEN_WIDTH, normalize(330))}
    >
      <MapImageList
        images={imageList}
        remainingTotal={remainingTotal}
        onRefresh={() => void onRefresh()}
        onViewMore={() => void onViewMore()}
        onItemPressed={({ post_id }) => push(ScreenConstant.MAP_POST_DETAIL_SCREEN, { postId: post_id ?? '' })}
        renderOtherViewItem={({ item }) => <ImageLikeView imageId={item.id} isLiked={item.is_like} />}
      />
    </GridArea>
  );
}

interface MapBusinessInfoProps {
  info: NearbyBusiness;
  businessArea?: readonly string[];
  /** The panel goes back to what was there before, in place of closing. */
  canGoBack?: boolean;
  /**
   * Both forms of the header's second button call this. `canGoBack` changes only the icon and the
   * label, so the owner has to do what they promise.
   */
  hideDetailInfo: () => void;
}

/** A business's panel. */
export function MapBusinessInfoComponent({ info, businessArea, canGoBack, hideDetailInfo }: MapBusinessInfoProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The key mounts a new grid when the panel turns to another business, so no component state of
  // the one before is carried over.
  return (
    <MapCard>
      <View style={styles.header}>
        <MyTouchableOpacity
          onPress={() => createMapAlbum({ business: info })}
          style={[styles.add, { backgroundColor: color.primaryLight }]}
        >
          <ImagePlus size={normalize(18)} color={color.primary} />
          <MyTextMediumSm style={{ color: color.primary }}>{t('btn_business_image_list_add')}</MyTextMediumSm>
        </MyTouchableOpacity>
        {canGoBack ? (
          <CardButton label={t('label_app_back')} Icon={ArrowLeft} onPress={hideDetailInfo} />
        ) : (
          <CloseButton onPress={hideDetailInfo} />
        )}
      </View>
      <MapBusinessImagesComponents key={info.id} businessId={info.id} />
      <MyDivider />
      <MapBusinessView info={info} businessArea={businessArea} style={styles.business} />
    </MapCard>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: Spacing.sm },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    height: normalize(34),
    paddingHorizontal: Spacing.sm,
    borderRadius: normalize(17),
  },
  business: { padding: Spacing.sm },
});
