import { mapApi } from '@/core/network/services/registry';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { ImageLikeView } from '@/features/map/components/ImageLikeView';
import { MapImageList } from '@/features/map/components/MapImageList';
import { askForImages, storeImages } from '@/features/map/data/imageLikes';
import { useWholeList } from '../hooks/useWholeList';

async function fetchLikedImages() {
  const askedAt = askForImages();
  const { images } = await mapApi.fetchImagesMapUserLiked();
  storeImages(images, askedAt);
  return images;
}

/** The map pictures that the person likes. One that is no longer liked stays until the next load. */
export function GroupImagesLikedComponent() {
  const { items: images, screenState, refresh } = useWholeList(fetchLikedImages);
  const screen = useMultipleStateHook(() => void refresh());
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
