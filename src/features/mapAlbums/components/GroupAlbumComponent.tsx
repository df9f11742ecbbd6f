/*
 * Shows the person's map albums in two columns and opens an album's detail screen when its tile is
 * tapped. The hook supplies the albums, the state and one reload, which serves pull-to-refresh as
 * well as the state view. The tile belongs to another feature, so each album is reshaped to fit
 * its props, while the tap hands on the album as it was loaded.
 */
import { StyleSheet } from 'react-native';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { GroupAlbumComponent as AlbumTile } from '@/features/albums/components/GroupAlbumComponent';
import { useFetchAlbumsMapUser } from '../hooks/ownMapMedia';

/** The person's map pictures, an album for each place. */
export function GroupAlbumComponent() {
  const { items: albums, screenState, refresh } = useFetchAlbumsMapUser();
  const screen = useMultipleStateHook(() => void refresh());
  // The list element is built in every state, so albums has to be an array even before the first
  // answer.
  return screen.renderByState(
    screenState,
    <MyList
      data={albums}
      numColumns={2}
      keyExtractor={({ uri }, index) => uri ?? String(index)}
      contentContainerStyle={styles.list}
      refreshControl={<Refresher refreshing={false} onRefresh={() => void refresh()} />}
      empty={<EmptyScreen />}
      renderItem={({ item: album }) => (
        <AlbumTile
          groupId=""
          item=""
          album={{ id: '', name: album.name, images: album.images ?? [] }}
          style={styles.tile}
          onItemPress={() => navigate(ScreenConstant.MAP_ALBUM_DETAIL_SCREEN, { album })}
        />
      )}
    />,
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, paddingHorizontal: Spacing.xs, paddingBottom: Spacing.md },
  tile: { margin: Spacing.xs },
});
