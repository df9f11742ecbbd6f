/*
 * Lays out the person's map pictures in rows of three, grouped by day, with a mark on those that
 * have a location. The hook's flat list is cut into sections on each render, and a tap on a
 * picture leads to the post it belongs to.
 */
import { StyleSheet, View } from 'react-native';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { MapImage } from '@/core/network/answers/map';
import { MyRow } from '@/core/ui/layout/containers';
import { useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { SectionedList } from '@/features/albums/components/SectionedList';
import { inDaySections } from '@/features/albums/functions/daySections';
import { MapImageView } from '@/features/map/components/MapImageView';
import { useFetchImagesMapUser } from '../hooks/ownMapMedia';
import { LocationMark } from './LocationMark';

/**
 * Cuts the days into rows and also sets the tile width, so both change together.
 */
const COLUMNS = 3;

function openPost({ post_id }: MapImage) {
  // A picture without a post id has nothing to open, so its tap does nothing.
  if (post_id) navigate(ScreenConstant.MAP_POST_DETAIL_SCREEN, { postId: post_id });
}

/** The person's map pictures, day by day. */
export function GroupImagesUserComponent() {
  const { items: images, screenState, refresh } = useFetchImagesMapUser();
  const screen = useMultipleStateHook(() => void refresh());
  return screen.renderByState(
    screenState,
    <SectionedList
      rows={inDaySections(images, COLUMNS)}
      onRefresh={() => void refresh()}
      emptyIcon="photo"
      emptyText="title_chat_option_group_empty_images"
      renderItems={row => (
        <MyRow>
          {row.map((image, column) => (
            // oxlint-disable-next-line react/no-array-index-key -- a recycled row keeps its three tiles
            <View key={column} style={styles.third}>
              <MapImageView
                item={image}
                index={column}
                onItemPressed={openPost}
                renderOtherViewItem={({ item }) => <LocationMark image={item} />}
              />
            </View>
          ))}
        </MyRow>
      )}
    />,
  );
}

/**
 * With 3 columns a tile takes about 33.33% of the row, so a row of one or two pictures keeps the
 * tile size instead of stretching.
 */
const styles = StyleSheet.create({ third: { width: `${100 / COLUMNS}%` } });
