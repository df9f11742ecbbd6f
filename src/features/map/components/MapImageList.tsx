import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPagedList, type MyPagedListProps } from '@/core/ui/lists/MyPagedList';
import { showNeedShareMediaAlert } from '@/core/ui/modals/showNeedShareMediaAlert';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { formatNumber } from '@/core/utils/number';
import { kindOfItem, type GridItem } from '../functions/gridItem';
import { useMapBadgeData } from '../hooks/useMapBadge';
import { MapImageView } from './MapImageView';
import { ViewMore } from './ViewMore';

interface MapImageListProps<Item> extends Omit<MyPagedListProps<Item>, 'data' | 'renderItem' | 'numColumns'> {
  images?: readonly Item[] | null;
  imageStyle?: StyleProp<ViewStyle>;
  /** What lies over each picture. */
  renderOtherViewItem?: (info: { item: Item; index: number }) => ReactNode;
  /** By default a tap opens the picture large. */
  onItemPressed?: (item: Item) => void;
  onViewMore?: () => void;
  /** How many more there are than `images` has. */
  remainingTotal?: number;
}

/** A shop and a picture may have the same id. */
const keyOf = (item: GridItem, index: number) => `${kindOfItem(item)}-${item.id ?? index}`;

/** Pictures, businesses and open chats in three columns. With `scrollEnabled={false}` it is as high as its rows. */
export function MapImageList<Item extends GridItem>(props: MapImageListProps<Item>) {
  const {
    images,
    imageStyle,
    renderOtherViewItem,
    onItemPressed,
    onViewMore,
    remainingTotal = 0,
    ...listProps
  } = props;
  const { t } = useTranslation();
  const { hasNotCreatedPost } = useMapBadgeData();
  // Read at the press, so that the tiles need not be drawn again when the list grows.
  const current = useShadowValue({ images, onItemPressed });
  if (!images?.length) return null;

  const open = (item: Item) => {
    if (current.current.onItemPressed) return current.current.onItemPressed(item);
    const shown = current.current.images ?? [];
    const index = shown.findIndex(other => other === item || (item.id !== undefined && other.id === item.id));
    navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: shown, index });
  };
  const renderItem = ({ item, index }: { item: Item; index: number }) => (
    <MapImageView
      item={item}
      index={index}
      imageStyle={imageStyle}
      renderOtherViewItem={renderOtherViewItem}
      onItemPressed={open}
    />
  );
  // Whoever has posted nothing yet is shown how to do that.
  const showMore = () => (hasNotCreatedPost ? showNeedShareMediaAlert() : onViewMore?.());
  const footer =
    remainingTotal > 0 ? (
      <ViewMore title={t('btn_image_view_more').format(formatNumber(remainingTotal))} onPress={showMore} />
    ) : null;

  if (listProps.scrollEnabled === false) {
    return (
      <View>
        <View style={styles.rows}>
          {images.map((item, index) => (
            <View key={keyOf(item, index)} style={styles.third}>
              {renderItem({ item, index })}
            </View>
          ))}
        </View>
        {footer}
      </View>
    );
  }
  return (
    <MyPagedList
      keyExtractor={keyOf}
      {...listProps}
      data={images}
      numColumns={3}
      renderItem={renderItem}
      ListFooterComponent={footer}
    />
  );
}

const styles = StyleSheet.create({
  rows: { flexDirection: 'row', flexWrap: 'wrap' },
  third: { width: `${100 / 3}%` },
});
