/*
 * Lists what a tapped cluster holds and opens whatever is tapped in it. The selection is read from
 * a hook and, together with the chosen order and the "view more" state, turned into tiles on each
 * render. A tapped business opens in a second card within this panel, while communities and
 * pictures lead to other screens. The list card stays mounted but hidden behind an open business.
 * A parent steps back through the `ref` handle, which closes the business before the panel itself.
 */
import { useImperativeHandle, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { MapImage } from '@/core/network/answers/map';
import type { NearbyBusiness } from '@/core/network/answers/nearby';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextMediumXs } from '@/core/ui/text/textVariants';
import { formatNumber } from '@/core/utils/number';
import { navigationToOverviewOpenChat } from '@/features/chat/data/opening/openChat';
import type { MapDisplayType, MarkerRecords } from '@/features/mapView/constants/markers';
import { MapPostSortType } from '../../constants/posts';
import { clusterTiles } from '../../functions/clusterRows';
import { kindOfItem, type GridItem } from '../../functions/gridItem';
import { useMapDataListSelected } from '../../hooks/useMapMarkersInfo';
import { AlbumNewsHeader } from '../AlbumNewsHeader';
import { ImageLikeView } from '../ImageLikeView';
import { MapImageList } from '../MapImageList';
import { PostStickerTag } from '../PostStickerTag';
import { GridArea } from './GridArea';
import { MapBusinessInfoComponent } from './MapBusinessInfoComponent';
import { CloseButton, MapCard } from './MapCard';

/** What lies over a post's picture: its tags, the like button, and how many pictures it stands for. */
function PictureMarks({ image }: { image: MarkerRecords['ALBUM'] }) {
  // A missing `total` counts as 1 and shows no badge. The badge carries the total itself: 12
  // pictures give "+12".
  const { total = 1, stickers } = image;
  return (
    <>
      {image.enable_type_tag && !!stickers?.length && (
        <View pointerEvents="none" style={styles.tags}>
          {stickers.map(({ id, sticker_key }) => (
            <PostStickerTag key={id} stickerType={sticker_key ?? ''} stickerSize="SMALL" />
          ))}
        </View>
      )}
      <ImageLikeView imageId={image.id} isLiked={image.is_like} />
      {total > 1 && (
        <View pointerEvents="none" style={styles.total}>
          <MyTextMediumXs style={styles.white}>{`+${formatNumber(total)}`}</MyTextMediumXs>
        </View>
      )}
    </>
  );
}

/**
 * Reaches the parent through `ref`. Asking has an effect: a call that returns false has closed the
 * business, so after the next render the same call returns true.
 */
export interface ClusterPanelHandle {
  /** Closes an open business. True if there was none, so that the panel itself may close. */
  canGoBack(): boolean;
}

interface ClusterPanelProps {
  /**
   * Decides which selection `useMapDataListSelected` reads.
   */
  displayType: MapDisplayType;
  /**
   * Closes the whole panel. An open business gets a callback of its own, which leads back to the
   * list.
   */
  onHidden: () => void;
  ref?: Ref<ClusterPanelHandle>;
}

/** Everything that a tapped cluster holds. */
export function MapImageListInfoComponent({ displayType, onHidden, ref }: ClusterPanelProps) {
  const { t } = useTranslation();
  const selection = useMapDataListSelected(displayType);
  const [sort, setSort] = useState<MapPostSortType>(MapPostSortType.CREATED_AT);
  // Only "view more" changes this, and nothing here sets it back. A new sort order therefore keeps
  // the whole list open.
  const [isWhole, setIsWhole] = useState(false);
  // While this is set, the list card is hidden instead of removed, so that its content is still
  // mounted on the way back.
  const [business, setBusiness] = useState<NearbyBusiness>();
  // `total` goes into the title, while `remaining` decides whether the grid has a footer.
  const { total, tiles, remaining } = clusterTiles(selection, sort, isWhole);

  // There is no dependency list, so the handle is made anew after each render and sees the current
  // `business`. A handle made once would keep answering with the value of the first render.
  useImperativeHandle(ref, () => ({
    canGoBack() {
      // The setter only schedules a render. `business` in the next line still has its value from
      // before the call, which is the one to report.
      setBusiness(undefined);
      return !business;
    },
  }));

  // `kindOfItem` has to be asked first, because the casts below check nothing at run time.
  // Whatever is neither a business nor a community is handled as a picture.
  function open(item: GridItem) {
    const kind = kindOfItem(item);
    if (kind === 'business') setBusiness(item as NearbyBusiness);
    else if (kind === 'community') navigationToOverviewOpenChat(String(item.id));
    else {
      const { id, post_id } = item as MapImage;
      push(ScreenConstant.MAP_POST_DETAIL_SCREEN, { postId: post_id ?? '', currentId: id });
    }
  }

  return (
    <>
      <MapCard isHidden={!!business}>
        <View style={styles.header}>
          <MyTextMedium style={styles.title}>{t('title_image_list_total').format(formatNumber(total))}</MyTextMedium>
          <AlbumNewsHeader sort={sort} onSorted={setSort} height={normalize(32)} />
          <CloseButton onPress={onHidden} />
        </View>
        <GridArea count={tiles.length} hasFooter={remaining > 0} maxHeight={normalize(300)}>
          <MapImageList
            images={tiles as GridItem[]}
            remainingTotal={remaining}
            onViewMore={() => setIsWhole(true)}
            onItemPressed={open}
            renderOtherViewItem={({ item }) => <PictureMarks image={item as MapImage} />}
          />
        </GridArea>
      </MapCard>
      {business && <MapBusinessInfoComponent canGoBack info={business} hideDetailInfo={() => setBusiness(undefined)} />}
    </>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, padding: Spacing.sm },
  title: { flex: 1 },
  tags: { position: 'absolute', top: Spacing.xxs, start: Spacing.xxs, end: Spacing.xxs, gap: Spacing.xxxs },
  total: {
    position: 'absolute',
    end: Spacing.xxs,
    bottom: Spacing.xxs,
    minWidth: normalize(24),
    alignItems: 'center',
    paddingHorizontal: Spacing.xls,
    paddingVertical: Spacing.xxxs,
    borderRadius: normalize(12),
    backgroundColor: '#0A0A0A99',
  },
  white: { color: 'white' },
});
