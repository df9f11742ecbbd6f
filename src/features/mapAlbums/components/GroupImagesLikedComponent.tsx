/*
 * Lists the liked map pictures, each with a like control laid over it, and reloads them on
 * request.
 */
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { ImageLikeView } from '@/features/map/components/ImageLikeView';
import { MapImageList } from '@/features/map/components/MapImageList';
import { useFetchImagesMapUserLiked } from '../hooks/ownMapMedia';

/** The map pictures that the person likes. */
export function GroupImagesLikedComponent() {
  const { items: images, screenState, refresh } = useFetchImagesMapUserLiked();
  const screen = useMultipleStateHook(() => void refresh());
  // Before the first answer images is empty too, so the empty view is passed along then as well;
  // screenState is what tells loading from a loaded list without pictures.
  return screen.renderByState(
    screenState,
    images.length === 0 ? (
      <EmptyScreen type={EmptyScreenType.IMAGES} />
    ) : (
      <MapImageList
        images={images}
        onRefresh={() => void refresh()}
        renderOtherViewItem={({ item }) => <ImageLikeView imageId={item.id} isLiked={item.is_like} />}
      />
    ),
  );
}
